// ShopItemOnce: a pack that each player can buy once, wherever it is shown.
#pragma once
#include "game/shop/items/shop_item.h"

class ShopItemOnce : public ShopItem {
 public:
  using ShopItem::ShopItem;
  bool IsPurchased() const;
  bool CanBuy() const override { return ShopItem::CanBuy() && !IsPurchased(); }

 protected:
  bool Grant() override;
};
