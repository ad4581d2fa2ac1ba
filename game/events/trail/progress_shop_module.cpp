/*
 * Sells a trail of shop items one step after another and keeps her progress in the save. The last
 * entry of currentList is the running trail; Load rebuilds the steps and the dress pieces in
 * memory from it. CreateEvent starts the next trail, OnBought moves it on by one step, and Finish
 * puts it into the history.
 */
#include "game/events/trail/progress_shop_module.h"

#include <algorithm>

#include "engine/base/random.h"
#include "engine/base/type_info.h"
#include "game/common/dress_shops.h"
#include "game/common/features.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/game_config_manager.h"
#include "game/items/inventory/game_prop_manager.h"

REGISTER_TYPE(ProgressShopItemConfig)
REGISTER_TYPE(ProgressShopStatusData)
REGISTER_TYPE(ProgressShopSaveData)
TABLE_HOLDER(ProgressShopJson)
GAME_MODULE(ProgressShopModule)

static constexpr int trails = 1;

static const Dict<std::string, ProgressShopItemConfig>& Rows() {
  return StaticDataService<ProgressShopJson>::Instance().GameData.shopProgressConfig;
}
static const ProgressShopSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().progressShopData_Obsolete;
}
static ProgressShopSaveData& Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().progressShopData_Obsolete;
}

const ProgressShopStatusData* ProgressShopModule::Status() const {
  return Read().currentList.empty() ? nullptr : &Read().currentList.back();
}
// Only for a running trail: on an empty list there is no last entry, so callers check Status
// first.
ProgressShopStatusData& ProgressShopModule::EditStatus() { return Edit().currentList.back(); }

// The trail asks this for its progress, so it always reads the saved step and keeps no count of
// its own.
static int Taken() {
  const ProgressShopStatusData* status = GameEntry::GetModule<ProgressShopModule>().Status();
  return status ? status->step : Features::never;
}

void ProgressShopModule::InitModule() { GameEntry::GetModule<GameConfigManager>().AddConfigDict(Rows()); }

void ProgressShopModule::LaterInit() {
  trail_.taken = &Taken;
  trail_.video = {"RV pack on progressive offer", "ProgressiveOffer", "rvProgressiveOffer"};
  trail_.report = "progressive_offer";
  // Before CreateEvent, so that a trail already in the save has its steps back; CreateEvent does
  // nothing then.
  Load();
  CreateEvent();
  // Listens to the steps of all rows, not just the running ones, so a trail that starts later is
  // heard as well.
  for (const auto& [id, row] : Rows())
    for (const Ref<ShopItem>& step : OfferTrail::StepsOf(row.shopGroupId))
      step->OnPurchaseResultAction.Add<&ProgressShopModule::OnBought>(this);
}

void ProgressShopModule::Load() {
  // A saved shop id that the tables don't know leaves the trail without steps.
  const ProgressShopItemConfig* row = Status() ? Rows().Find(Status()->shopID) : nullptr;
  trail_.steps = row ? OfferTrail::StepsOf(row->shopGroupId) : std::vector<Ref<ShopItem>>();
  pieces_.clear();
  for (const Ref<ShopItem>& step : trail_.steps)
    for (const Ref<GameReward>& reward : step->Rewards())
      if (IsDressAsset(reward->GetCategory())) pieces_.push_back(reward->ID());
  // The step serves as an index into the steps, so it must not be negative.
  if (Status() && Status()->step < 0) EditStatus().step = 0;  // a damaged one
}

bool ProgressShopModule::IsActive() const { return Status() && !trail_.IsComplete(); }

void ProgressShopModule::CreateEvent() {
  // One trail at a time, and none after the last: with lastIndex 0 the row of index 1 is sought,
  // and once that is saved, 1 >= trails stops here.
  if (Status() || Read().lastIndex >= trails || !Features::IsOpen(FeatureID::ProgressiveOffer)) return;
  for (const auto& [id, row] : Rows()) {
    if (row.index != Read().lastIndex + 1) continue;
    ProgressShopSaveData& saved = Edit();
    saved.lastIndex = row.index;
    saved.currentList.push_back({.guid = NewUniqueId(), .shopID = id});
    // Only after the entry is saved, because Load finds the trail through Status; the loop below
    // needs its steps.
    Load();
    for (const Ref<ShopItem>& step : trail_.steps)
      for (const std::string& collection : DressShops::CollectionsOf(step->Rewards()))
        GameEntry::GetModule<GamePropManager>().AddItem(collection, 1);
    return;
  }
}

bool ProgressShopModule::IsSelling(std::string_view dressId) const {
  // The pieces come from all steps, those already bought too, and count for as long as the trail
  // is active.
  return std::ranges::find(pieces_, dressId) != pieces_.end() && IsActive();
}

bool ProgressShopModule::IsNextFree() const {
  // IsActive must come first: it makes sure that there is a status and a step left to index.
  return IsActive() && trail_.steps[std::size_t(Status()->step)]->PurchaseType() == EPurchaseType::Free;
}

void ProgressShopModule::CompleteGuide() {
  inGuide = false;
  Edit().guideComplete = true;
  if (Status()) EditStatus().guideComplete = true;
}

// The price, the goods and the step are one change.
void ProgressShopModule::OnBought(const ShopPurchaseResult& result) {
  // The handler hangs on every step, so a purchase counts only if it is the item of the current
  // step.
  if (!result.success || !IsActive() || trail_.steps[std::size_t(Status()->step)] != result.shopItem) return;
  ++EditStatus().step;
  OfferTrail::Remember(*result.shopItem);
  // Asked after the step was raised, so that the last purchase completes the trail.
  if (trail_.IsComplete()) Finish();
}

void ProgressShopModule::Finish() {
  if (!Status()) return;
  ProgressShopSaveData& saved = Edit();
  // Copied into the history before it is removed. Afterwards Status is null, and the trail is no
  // longer active.
  saved.historyList.push_back(saved.currentList.back());
  saved.currentList.pop_back();
}
