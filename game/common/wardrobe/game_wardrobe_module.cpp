/*
 * Connects the player's inventory, the saved marks for new things and the collections of timed
 * events. Gains arrive through OnPropChanged, which marks them as new and brings a piece's
 * collection along. Events arrive through UpdateEvents, which runs at start, on focus, when an
 * event asks for it and when a date is reached; it refreshes collections_, applies the phases and
 * starts the next wait. Marks live in the save data, while newAtVisit_ holds a copy for the time
 * the wardrobe is open.
 */
#include "game/common/wardrobe/game_wardrobe_module.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/items/inventory/wardrobe_save_data.h"

GAME_MODULE(GameWardrobeModule)

static const WardrobeSaveData& Record() {
  return *GameEntry::GetModule<StorageManager>().StorageData().wardrobe;
}
static WardrobeSaveData& Edit() { return *GameEntry::GetModule<StorageManager>().Edit().wardrobe; }

// The tab that shows it; None for what the wardrobe doesn't hold.
static WardrobeCollectionType TabOf(const IPropItemConfig* config) {
  // A collection answers for itself, a dress through the collection it belongs to. Other configs,
  // and null, fail both casts and end as None.
  const auto* collection = dynamic_cast<const WardrobeCollectionConfig*>(config);
  if (const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(config))
    collection = GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(dress->collectionId);
  return collection ? collection->Tab() : WardrobeCollectionType::None;
}

START_UP_STEP("GameWardrobeModule.OnModuleStart",
              [] { GameEntry::GetModule<GameWardrobeModule>().UpdateEvents(); })

// What is missing of an event's collection is sold when the event is over, and for less on its last day.
static float SaleFactorOf(const PropItemConfig_Dress& dress) {
  const WardrobeCollection* collection =
      GameEntry::GetModule<GameWardrobeModule>().Collections().Find(dress.collectionId);
  // The event stays on the collection after it has ended, so this also covers pieces of past
  // events. Pieces without one keep their full price.
  if (!collection || !collection->event) return 1;
  const EventCollection& event = *collection->event;
  const CollectionEventStatus status = event.Status();
  // Relies on the order of the enum: None, ComingSoon and Active lie below Sale. With a discount
  // of 0.7 a piece gets 0 while the event is active, 0.7 during the sale and 1 after it; one in
  // neverSold stays at 0.
  if (status < CollectionEventStatus::Sale ||
      std::ranges::find(event.neverSold, dress.id) != event.neverSold.end())
    return 0;
  return status == CollectionEventStatus::Sale ? event.discount : 1;
}

void GameWardrobeModule::InitModule() {
  PieceSales::FactorOf = &SaleFactorOf;
  // Built before the listener is added, because OnPropChanged looks collections up in it. Build
  // leaves the list of events empty; UpdateEvents fills it in the start-up step.
  collections_.Build();
  GameEntry::GetModule<GamePropManager>().OnPropChangedWithConfig.Add<&GameWardrobeModule::OnPropChanged>(
      this);
}

void GameWardrobeModule::OnApplicationFocus(bool hasFocus) {
  if (hasFocus) UpdateEvents();
}

void GameWardrobeModule::OnPropChanged(const IPropItemConfig& config, int count) {
  const PropCategory category = config.GetCategory();
  // Currency and boosters change what can be paid, not what the wardrobe holds, so nothing is
  // marked as new for them.
  if (category == PropCategory::SoftCurrency || category == PropCategory::WardrobeBooster)
    return OnStarUpChanged();
  if (!IsDressAsset(category) && category != PropCategory::WardrobeCollection) return;
  // A loss marks nothing as new, but still reaches OnWardrobeInfoChanged below.
  if (count > 0) AddNew(config);
  if (const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(&config); dress && count > 0) {
    const WardrobeCollection* collection = collections_.Find(dress->collectionId);
    if (collection && !collection->IsGained()) AddNewCollection(dress->collectionId);
  }
  OnWardrobeInfoChanged();
}

void GameWardrobeModule::AddNewCollection(const std::string& id) {
  if (!id.empty()) GameEntry::GetModule<GamePropManager>().SetItem(id, 1, 1);
}

// ---- new things

void GameWardrobeModule::AddNew(const IPropItemConfig& config) {
  const std::string& id = config.ConfigId();
  // FollowEvents comes here at each update for an active collection; this check makes the repeated
  // calls harmless and keeps a seen thing from turning new again.
  if (IsNew(id) || Record().HasSeen(id)) return;
  WardrobeSaveData& wardrobe = Edit();
  wardrobe.AddNew(id);
  if (!isVisited_) wardrobe.newMenu = true;
  const WardrobeCollectionType tab = TabOf(&config);
  if (tab != WardrobeCollectionType::None &&
      std::ranges::find(wardrobe.collectionRedList, tab) == wardrobe.collectionRedList.end())
    wardrobe.collectionRedList.push_back(tab);
  OnNewAddAction(id);
}

bool GameWardrobeModule::IsNew(std::string_view id) const { return Record().ContainsNew(id); }
void GameWardrobeModule::RemoveNew(std::string_view id) {
  if (!Record().HasSeen(id)) Edit().RemoveNew(id);
}

bool GameWardrobeModule::HasMenuDot() const { return Record().newMenu; }
void GameWardrobeModule::ClearMenuDot() {
  if (HasMenuDot()) Edit().newMenu = false;
}

// A tab needs both its entry in collectionRedList and something new behind it. Pieces are looked
// up in the saved list, collections in the copy of the visit. So a tab whose only news is a
// collection has no dot before BeginVisit, and has one during the visit until ClearDot.
bool GameWardrobeModule::HasDot(WardrobeCollectionType tab) const {
  if (std::ranges::find(Record().collectionRedList, tab) == Record().collectionRedList.end()) return false;
  const auto isThere = [tab](const std::string& id, bool isCollection) {
    const IPropItemConfig* config = GameEntry::GetModule<GameConfigManager>().GetItemConfig(id);
    return config && (config->GetCategory() == PropCategory::WardrobeCollection) == isCollection &&
           TabOf(config) == tab;
  };
  return std::ranges::any_of(Record().newList, [&](const std::string& id) { return isThere(id, false); }) ||
         std::ranges::any_of(newAtVisit_, [&](const std::string& id) { return isThere(id, true); });
}

void GameWardrobeModule::ClearDot(WardrobeCollectionType tab) { std::erase(Edit().collectionRedList, tab); }

void GameWardrobeModule::BeginVisit() {
  isVisited_ = true;
  // A copy, so RemoveNew doesn't touch it during the visit; what is gained after this point isn't
  // in it.
  newAtVisit_ = Record().newList;
}

void GameWardrobeModule::EndVisit() {
  isVisited_ = false;
  newAtVisit_.clear();
}

bool GameWardrobeModule::IsNewInVisit(std::string_view collectionId) const {
  return std::ranges::find(newAtVisit_, collectionId) != newAtVisit_.end();
}

// ---- collections of events

void GameWardrobeModule::UpdateEvents() {
  collections_.ShowEvents(EventCollections::Current());
  FollowEvents();
}

// What can be won now is hers to look into; what is on sale is nothing new any more.
void GameWardrobeModule::FollowEvents() {
  // Reading event without a check is sound here: ShowEvents sets it before it puts a collection on
  // the Events list.
  for (const WardrobeCollection* collection : collections_.Of(WardrobeCollectionType::Events)) {
    const CollectionEventStatus status = collection->event->Status();
    if (status == CollectionEventStatus::Sale) RemoveNew(collection->config->id);
    if (status != CollectionEventStatus::Active) continue;
    AddNew(*collection->config);
    if (!collection->IsGained()) AddNewCollection(collection->config->id);
  }
  OnEventUpdateAction();
  WaitForNextChange().Forget();
}

Task<> GameWardrobeModule::WaitForNextChange() {
  // Each call takes a new number, which outdates the waits before it. After three updates in a row
  // waits_ is 3 higher, and the first two wake up, find another number and stop, so one chain of
  // updates goes on.
  const int wait = ++waits_;
  DateTime next = DateTime::Largest();
  for (const WardrobeCollection* collection : collections_.Of(WardrobeCollectionType::Events))
    next = std::min(next, collection->event->NextChange());
  // With no date ahead no timer runs; the next call of UpdateEvents looks again.
  if (next == DateTime::Largest()) co_return;
  const Ref<GameWardrobeModule> self = this;
  // The extra tenth of a second puts the waking past the date, where Status gives the new phase.
  // Waking too early would only lead to another short wait.
  co_await Seconds(float((next - GameGlobalUtil::Now()).TotalSeconds()) + 0.1f);
  // The module may be gone after the wait, so self is tested before waits_ is read.
  if (self && wait == waits_) UpdateEvents();
}
