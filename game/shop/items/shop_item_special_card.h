// ShopItemSpecialCard: a pack of an event. It can be bought once, as long as it holds something to wear that she lacks.
#pragma once
#include "game/shop/items/shop_item_once.h"

class ShopItemSpecialCard : public ShopItemOnce {
 public:
  using ShopItemOnce::ShopItemOnce;
  RewardList GetRealRewards() const;  // without the pieces that she has
  bool IsAllItemReward() const;       // she has them all
  bool CanBuy() const override { return ShopItemOnce::CanBuy() && !IsAllItemReward(); }

 protected:
  bool Grant() override;
};
