/*
 * Keeps the one-time rule in the save: Grant marks the pack's record, and IsPurchased reads it
 * back.
 */
#include "game/shop/items/shop_item_once.h"

#include "game/shop/shop_save_data.h"

bool ShopItemOnce::IsPurchased() const {
  const ShopItemSaveData* saved = ShopSaveData::Read().Find(PackID());
  return saved && saved->_purchased;
}

bool ShopItemOnce::Grant() {
  ShopSaveData::Edit().Record(PackID())._purchased = true;
  return ShopItem::Grant();
}
