/*
 * Decides when a daily offer can be sold, and records that it was. One saved start date for each
 * pack drives its time: the window runs from there to EndDate, and StartTimerIfNeed writes a new
 * start when the old window is over. A locked offer counts as expired, yet can't be started.
 */
#include "game/shop/items/shop_item_big_card.h"

#include <algorithm>

#include "game/common/dress_shops.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/shop_events.h"
#include "game/shop/shop_save_data.h"

bool ShopItemBigCard::IsLocked() const {
  return !ShopSaveData::Read().mainShopUnlocked || ShopItem::IsLocked();
}

bool ShopItemBigCard::IsDressGained() const {
  return std::ranges::any_of(Rewards(), [](const Ref<GameReward>& reward) {
    const PropCategory category = reward->GetCategory();
    return (category == PropCategory::Clothes || category == PropCategory::Accessories) &&
           GameEntry::GetModule<GamePropManager>().GetItemCount(reward->ID()) > 0;
  });
}

DateTime ShopItemBigCard::StartDate() const {
  const ShopItemSaveData* saved = ShopSaveData::Read().Find(PackID());
  return saved ? DateTime(saved->_startDate) : GameGlobalUtil::DATE_MIN_VALUE;
}

bool ShopItemBigCard::IsExpired() const {
  if (IsLocked()) return true;
  if (_ignoreTimeExpired) return false;
  const DateTime now = GameGlobalUtil::Now();
  // Both ends lie outside the window: started at 12:00:00 with an expiration of 3600, it is open
  // after 12:00:00 and before 13:00:00.
  return now <= StartDate() || now >= EndDate();
}

void ShopItemBigCard::StartTimerIfNeed() {
  // While _ignoreTimeExpired is set, an unlocked offer isn't expired, so no new window is opened.
  if (IsLocked() || !IsExpired() || IsPurchased()) return;
  ShopSaveData::Edit().Record(PackID())._startDate = GameGlobalUtil::Now();
  for (const std::string& collection : DressShops::CollectionsOf(Rewards()))
    GameEntry::GetModule<GamePropManager>().AddItem(collection, 1);
}

bool ShopItemBigCard::Grant() {
  ShopItemOnce::Grant();
  GlobalEvent::DispatchEvent(EShopEventType::ShopItemPurchased, PackID());
  return true;
}
