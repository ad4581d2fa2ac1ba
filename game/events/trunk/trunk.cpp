/*
 * Runs the trunk from the calendar to the purchase. CheckGenerateEvent drops a trunk that is over;
 * CurSaveData finds the run that is due and opens its save record, from which an EngagementEvent
 * with its tasks is built. Progress lies in engagementSaveData, keyed by the ActivityIndex of the
 * run, read through Read and changed through Edit. LaterInit hooks the shop packs, so that
 * OnShopPurchaseResult can grant the rewards, mark the records as bought and tell the listeners.
 */
#include "game/events/trunk/trunk.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "game/common/analytics/transaction.h"
#include "game/common/features.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/game_event_manager.h"
#include "game/events/repeat_schedule.h"
#include "game/shop/items/shop_item.h"
#include "game/shop/shop_module.h"

REGISTER_TYPE(EngagementOfferConfig)
TABLE_HOLDER(EngagementOfferConfigJson)
REGISTER_TYPE(EngagementItemSaveData)
REGISTER_TYPE(EngagementSaveData)
GAME_MODULE(EngagementOfferModule)

static constexpr const char* kind = "EngagementOffer";

static EngagementOfferModule& Trunk() { return GameEntry::GetModule<EngagementOfferModule>(); }
static const EngagementSaveData& Read() {
  return *GameEntry::GetModule<StorageManager>().StorageData().engagementSaveData;
}
static EngagementSaveData& Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().engagementSaveData;
}

static const auto& Offers() {
  return StaticDataService<EngagementOfferConfigJson>::Instance().GameData.engagementOfferConfig;
}
// Walks the table because it is keyed by id, not by index. Null for an index without an offer,
// which is how the series ends after its last trunk.
static const EngagementOfferConfig* OfferOf(int index) {
  for (const auto& [id, offer] : Offers())
    if (offer.index == index) return &offer;
  return nullptr;
}
static bool IsWished(GameEventType mode) {
  return Trunk().IsRealActive() && RepeatSchedule::HasTaskIn(mode, *Trunk().CurEvent());
}

// What was found and not bought is gone with the trunk.
static const bool isRegistered =
    Registry<TimedEvent>::Add({GameEventType::EngagementOffer, []() -> IEventControl& { return Trunk(); }}) &&
    Registry<RepeatWish>::Add({&IsWished}) &&
    Registry<ForgottenTasks>::Add({FeatureID::EngagementOffer, [](Ref<GameReward>) {}});

// ---- a trunk

ShopItem* EngagementEvent::Pack() const {
  return GameEntry::GetModule<ShopModule>().GetShopItemById(config_.shopPackId);
}

static std::string KeyOf(const ScheduledRun& run) { return std::to_string(run.config->ActivityIndex); }
// The [] makes a missing record, while Record uses at and needs one to exist. CurSaveData has made
// it before the event is built.
EngagementItemSaveData& EngagementEvent::Edit() const { return ::Edit().Dict[KeyOf(run_)]; }
const EngagementItemSaveData& EngagementEvent::Record() const { return Read().Dict.at(KeyOf(run_)); }

// Each task works with its own entry in the saved record, made here if it is new. A row for which
// Create returns nothing is left out, so there may be fewer tasks than rows.
void EngagementEvent::MakeTasks() {
  EngagementItemSaveData& record = Edit();
  for (const EventMissionConfig* row : EventMission::RowsOf(config_.missionGroupId)) {
    EventMissionData& saved = record.eventMissionDict[row->id];
    if (const auto task = EventMission::Create(*row, saved, this, FeatureID::EngagementOffer))
      tasks_.push_back(task);
  }
}

// The list is emptied before the first Release, so whatever that sets off finds no half-released
// tasks here.
void EngagementEvent::ReleaseTasks() {
  for (const Ref<EventMission>& task : std::exchange(tasks_, {})) task->Release();
}

// Done alone isn't enough: the mark from MarkFound must be there too. Between the two a task
// counts as a new find. Find is used instead of [] so that asking adds no entry.
bool EngagementEvent::IsFound(const EventMission& task) const {
  const EventMissionData* saved = Record().eventMissionDict.Find(task.Config().id);
  return IsDone(task) && saved && saved->isDonePlayed;
}
void EngagementEvent::MarkFound(const EventMission& task) const {
  Edit().eventMissionDict[task.Config().id].isDonePlayed = true;
}

// all_of is true for an empty list, so a trunk without tasks would count as full but for the first
// test.
bool EngagementEvent::IsAllComplete() const {
  return !tasks_.empty() &&
         std::ranges::all_of(tasks_, [](const Ref<EventMission>& task) { return IsDone(*task); });
}

// ---- when there is one

void EngagementOfferModule::LaterInit() {
  for (const auto& [id, offer] : Offers())
    if (ShopItem* pack = GameEntry::GetModule<ShopModule>().GetShopItemById(offer.shopPackId))
      pack->OnPurchaseResultAction.Add<&EngagementOfferModule::OnShopPurchaseResult>(this);
  CheckGenerateEvent();
}

// True if the trunk changed: one ended, one began, or both. While one is running, or when there
// was none and none is due, it is false.
bool EngagementOfferModule::CheckGenerateEvent() {
  const bool isOver = event_ && !event_->IsShow();
  if (event_ && !isOver) return false;
  // The tasks were given a pointer to their event, so they are released while it still lives.
  if (event_) event_->ReleaseTasks();
  event_ = nullptr;
  const EngagementItemSaveData* record = CurSaveData();
  const EngagementOfferConfig* offer = record ? OfferOf(record->configIndex) : nullptr;
  if (!offer) return isOver;
  event_ = std::make_unique<EngagementEvent>(*offer, *EventRuns::Find(kind, record->scheduleIndex));
  event_->MakeTasks();
  return true;
}

// Finds the record of the run that is due, and begins it if it is new. Null while the feature is
// closed, her level is too low, or the run hasn't started. The condition given to Current lets a
// new run begin only if an offer is left for it.
EngagementItemSaveData* EngagementOfferModule::CurSaveData() {
  const GameEventManager& events = GameEntry::GetModule<GameEventManager>();
  if (!Features::IsOpen(FeatureID::EngagementOffer) || !events.IsEnoughLevelForActivity2Open())
    return nullptr;
  std::vector<SavedRun> begun;
  for (const auto& [key, record] : Read().Dict) begun.push_back({.number = record.scheduleIndex});
  const EngagementOfferConfig* next = OfferOf(Read().lastConfigIndex + 1);
  const ScheduledRun* run =
      EventRuns(kind, begun).Current([&](const ScheduledRun& run) { return next && events.MayBegin(run); });
  if (!run || GameGlobalUtil::Now() < run->start) return nullptr;  // it comes unannounced
  EngagementItemSaveData& record = Edit().Dict[KeyOf(*run)];
  // The index is 0 in a fresh record, so a number above 0 means this run began earlier and keeps
  // its offer. Below this line next is used unchecked, as a new run needed it to begin.
  if (record.scheduleIndex > 0) return &record;
  record.id = next->id;
  // With lastConfigIndex 2 the next offer is 3; both fields become 3, so the run after this one
  // looks for 4.
  record.configIndex = Edit().lastConfigIndex = next->index;
  record.scheduleIndex = run->config->ActivityIndex;
  GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(next->collectionId);
  return &record;
}

bool EngagementOfferModule::IsRealActive() const {
  return event_ && event_->IsShow() && !event_->Record().isPurchased;
}

int EngagementOfferModule::LastIndex() const { return Read().lastConfigIndex; }

// Lists the collection of each begun trunk whose offer is still in the table. A run that has left
// the calendar gets empty dates and counts as ended.
std::vector<EventCollection> EngagementOfferModule::GetCollectionList() const {
  std::vector<EventCollection> collections;
  for (const auto& [key, record] : Read().Dict) {
    const EngagementOfferConfig* offer = OfferOf(record.configIndex);
    const ScheduledRun* run = EventRuns::Find(kind, record.scheduleIndex);
    if (!offer) continue;
    collections.push_back({.eventId = offer->id,
                           .collectionId = offer->collectionId,
                           .titleKey = "txt_Wardrobe_title_EngagementOffer",
                           .startTime = run ? run->start : DateTime(),
                           .endTime = run ? run->End() : DateTime(),
                           .saleTime = run ? run->End() : DateTime(),
                           .isEnd = !run || record.isPurchased});
  }
  return collections;
}

// ---- it is bought

// The store may answer when the trunk is over already: what was paid for is hers all the same.
void EngagementOfferModule::OnShopPurchaseResult(const ShopPurchaseResult& result) {
  if (!result.success) return;
  const std::string& packId = result.shopItem->PackID();
  RewardList rewards;
  for (const auto& [id, offer] : Offers()) {
    if (offer.shopPackId != packId) continue;
    std::vector<RewardConfig> found;
    // Takes the reward of each row of the group, not of the finished tasks, so the purchase pays
    // the whole trunk.
    for (const EventMissionConfig* row : EventMission::RowsOf(offer.missionGroupId))
      found.push_back(row->reward);
    rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::MissionReward, found);
    GameEntry::GetModule<RewardModule>().DoReward(rewards);
    // Writes only to keys that were just read, so the dictionary doesn't grow during the walk.
    // With the mark set, IsRealActive is false by the time OnPurchaseAction is raised.
    for (const auto& [key, record] : Read().Dict)
      if (record.configIndex == offer.index) Edit().Dict[key].isPurchased = true;
  }
  Tell(rewards, {.id = result.transactionId,
                 .button = packId + "_buy",
                 .shop = "progress_activity_pack",
                 .reason = "IAP_purchase",
                 .kind = "Store Purchase"});
  OnPurchaseAction(rewards);
}
