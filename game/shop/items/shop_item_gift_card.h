// ShopItemGiftCard: a gift that comes again after some hours. A free one is drawn from a table when it is taken.
#pragma once
#include "game/core/saving/offer_timer.h"
#include "game/shop/items/shop_item.h"

class ShopItemGiftCard : public ShopItem {
 public:
  using ShopItem::ShopItem;
  DateTime NextTime() const;  // when it can be taken again
  bool IsReady() const;       // it waits for the player
  bool CanBuy() const override { return ShopItem::CanBuy() && IsReady(); }

 protected:
  bool Grant() override;

 private:
  Timer CoolDown() const;
};
