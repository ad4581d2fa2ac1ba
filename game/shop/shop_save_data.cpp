/*
 * Reaches the shop's part of the saved game through the StorageManager, for reading or for a
 * change, and finds records in it by walking through short lists. Two registrations tie it to the
 * rest of saving: one settles whether the shop is open in an older save, the other reports the
 * start times of items.
 */
#include "game/shop/shop_save_data.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_fixes.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"

REGISTER_TYPE(ShopItemSaveData)
REGISTER_TYPE(HistoryItem)
REGISTER_TYPE(IAPPurchaseHistoryData)
REGISTER_TYPE(GemConditionalHistory)
REGISTER_TYPE(ShopSaveData)

// Players from before the shop had to be opened by the guide.
STORAGE_FIX(FixShopUnlock, [](StorageData& document) {
  if (document.shopSaveData->mainShopUnlocked) return false;
  // A save without any record of the guide counts as open; with one, the stage that shows the
  // shop's icon decides.
  document.shopSaveData->mainShopUnlocked =
      !document.NewFtueSaveData ||
      document.NewFtueSaveData->GetStageData(EFtueStageType::Home_ShopIconDisplay, true);
  return true;
})

// The free gift, the videos, and offers that take turns.
static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  for (ShopItemSaveData& item : document.shopSaveData->_items) moments.Began(item._startDate);
}});

const ShopSaveData& ShopSaveData::Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().shopSaveData;
}
ShopSaveData& ShopSaveData::Edit() { return *GameEntry::GetModule<StorageManager>().Edit().shopSaveData; }

const ShopItemSaveData* ShopSaveData::Find(std::string_view id) const {
  const auto found = std::ranges::find(_items, id, &ShopItemSaveData::_id);
  return found == _items.end() ? nullptr : &*found;
}

// The result points into _items, and making another record can move them all, so don't keep it
// across a second call.
ShopItemSaveData& ShopSaveData::Record(std::string_view id) {
  const auto found = std::ranges::find(_items, id, &ShopItemSaveData::_id);
  if (found != _items.end()) return *found;
  _items.push_back({._id = std::string(id)});
  return _items.back();
}

void ShopSaveData::CountStorePurchase(std::string_view product) {
  auto& list = iapHistoryData.list;
  const auto found = std::ranges::find(list, product, &HistoryItem::id);
  // The first purchase of a product is entered with 1, the next makes it 2. hasAnyPaid is set
  // either way, and IsPaidUser answers from it.
  if (found == list.end())
    list.push_back({std::string(product), 1});
  else
    ++found->count;
  hasAnyPaid = true;
}
