/*
 * Makes the tasks of a run from table rows and saved records, and moves each through its states.
 * CreateAll completes the records and builds the tasks; Begin brings a record up to date and
 * starts listening. The kind's deeds then reach SetProgress, which finishes the task through
 * SetUnclaimed, and Claim or Release settles the reward. State and progress live only in the saved
 * record, to which the task holds a pointer, so changes to them are followed by StorageManager's
 * Edit.
 */
#include "game/events/event_mission.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/features.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/activity_manager.h"
#include "game/events/event_mission_kinds.h"
#include "game/events/game_event_manager.h"
#include "game/items/rewards/reward_module.h"

REGISTER_TYPE(Condition)
REGISTER_TYPE(EventMissionConfig)
REGISTER_TYPE(EventMissionData)
TABLE_HOLDER(EventMissionConfigJson)

std::string_view EventMissionConfig::Parameter(ConditionType type) const {
  // The first condition of the type wins; the text returned is a view into the row.
  for (const Condition* condition : {&condition1, &Condition2})
    if (condition->conditionType == type) return condition->parameter;
  return {};
}

std::vector<const EventMissionConfig*> EventMission::RowsOf(std::string_view mainID) {
  std::vector<const EventMissionConfig*> rows;
  for (const auto& [id, row] :
       StaticDataService<EventMissionConfigJson>::Instance().GameData.eventMissionConfig)
    if (row.mainID == mainID) rows.push_back(&row);
  // Rows with the same index keep the table's order.
  std::ranges::stable_sort(rows, {}, &EventMissionConfig::index);
  return rows;
}

std::vector<Ref<EventMission>> EventMission::CreateAll(const std::vector<const EventMissionConfig*>& rows,
                                                       std::vector<EventMissionData>& saved, Ref<IEvent> run,
                                                       FeatureID feature) {
  // All missing records are added before the first task is made. A later push_back could move the
  // vector's contents and leave the data_ pointers of earlier tasks dangling.
  for (const EventMissionConfig* row : rows)
    if (std::ranges::find(saved, row->id, &EventMissionData::missionId) == saved.end())
      saved.push_back({.missionId = row->id});
  std::vector<Ref<EventMission>> tasks;
  for (const EventMissionConfig* row : rows) {
    EventMissionData& data = *std::ranges::find(saved, row->id, &EventMissionData::missionId);
    if (Ref<EventMission> task = Create(*row, data, run, feature)) tasks.push_back(std::move(task));
  }
  // Only now do all tasks exist. A task is taken out of its own list, for otherwise it would wait
  // for itself and never be done.
  for (const Ref<EventMission>& last : tasks) {
    if (!last->WaitsForOthers()) continue;
    std::vector<Ref<EventMission>> others = tasks;
    std::erase_if(others, [&](const Ref<EventMission>& task) { return task.Get() == last.Get(); });
    last->SetAllPrevious(std::move(others));
  }
  return tasks;
}

Ref<EventMission> EventMission::Create(const EventMissionConfig& config, EventMissionData& data,
                                       Ref<IEvent> run, FeatureID feature) {
  Ref<EventMission> task = MakeEventMission(config.misType);
  if (task) {
    task->config_ = &config;
    task->data_ = &data;
    task->run_ = std::move(run);
    task->feature_ = feature;
    task->reward_ = GameEntry::GetModule<RewardModule>().GenerateReward(PropSource::Default, config.reward);
  }
  // Checked before Begin, so a row that is left out changes no record and listens to nothing.
  if (!task || !task->reward_ || !task->IsRowWhole()) {
    LogError("The task {0} is left out: its row lacks what {1} needs", config.id, NameOf(config.misType));
    return nullptr;
  }
  task->Begin();
  return task;
}

void EventMission::Begin() {
  data_->missionId = config_->id;
  // A new record starts as Locked. Common tasks open here, while one that waits for others stays
  // Locked until it is done.
  if (data_->state == EEventMisState::None || (data_->state == EEventMisState::Locked && !WaitsForOthers()))
    data_->state = EEventMisState::Ready;
  // The table may ask for more than when she finished: a done task with 3 whose row now wants 5 is
  // lifted to 5.
  if (state() >= EEventMisState::UnclaimedAni) data_->progress = std::max(progress(), config_->requireAmount);
  Listen();
  if (state() == EEventMisState::Ready) CheckNow();
  // The saved progress may already suffice, such as 4 when the row now wants 3. If CheckNow has
  // finished the task, the state is no longer Ready and this is skipped.
  if (state() == EEventMisState::Ready && progress() >= config_->requireAmount) SetUnclaimed();
  RepairReward();
  // Returns the old flag and sets it, so each record reports its start once.
  if (!std::exchange(data_->hasSentInitEvent, true)) SendTaskActiveEvent();
  GameEntry::GetModule<StorageManager>().Edit();
}

// A piece of a done task that is gone from her wardrobe comes back. Coins and boosters don't: she has spent them.
void EventMission::RepairReward() {
  if (state() != EEventMisState::Complete || feature_ != FeatureID::GTL) return;
  if (IsDressAsset(reward_->GetCategory()) && !reward_->IsReward()) reward_->DoReward();
}

std::vector<std::string> EventMission::DescriptionWords() const {
  return {std::to_string(config_->requireAmount)};
}

std::string EventMission::des() const {
  std::vector<std::string> words = DescriptionWords();
  // The text takes three words; those that a kind doesn't give become empty.
  words.resize(3);
  return GameMultilingualModule::GetLocalizationText(DescriptionKey(), words[0], words[1], words[2]) +
         (isDebugShowId ? " " + config_->id : std::string());
}

bool EventMission::IsUnlockLevel() const {
  const EventTaskWay* way = Registry<EventTaskWay>::Find(config_->misType, &EventTaskWay::type);
  return !way || way->feature == FeatureID::None || Features::IsOpen(way->feature);
}

std::string EventMission::GetLockDes() const {
  if (IsUnlockLevel()) return {};
  // Not null here: without a way IsUnlockLevel is true and the method has returned.
  const EventTaskWay* way = Registry<EventTaskWay>::Find(config_->misType, &EventTaskWay::type);
  return GameMultilingualModule::GetLocalizationText("txt_Activity_Event_GTL01_UnlockInfor_001",
                                                     GameMultilingualModule::GetLocalizationText(way->name),
                                                     Features::OpenLevel(way->feature));
}

void EventMission::GoJumpLogic() {
  if (isDebugEventMission) return FinishForDebugging();
  const EventTaskWay* way = Registry<EventTaskWay>::Find(config_->misType, &EventTaskWay::type);
  // A registered way goes before the kind's own Go.
  if (way && way->go)
    way->go();
  else
    Go();
}

bool EventMission::IsCounting() const {
  return run_ && run_->state() == EventState::Active &&
         state() == (WaitsForOthers() ? EEventMisState::Locked : EEventMisState::Ready);
}

void EventMission::SetProgress(int count) {
  // An unchanged count is ignored, unless it reaches the goal: then the task must still be
  // finished.
  const bool isNews = count != progress() || count >= config_->requireAmount;
  if (!IsCounting() || !isNews) return;
  data_->progress = count;
  SendTaskActiveEvent();
  GameEntry::GetModule<StorageManager>().Edit();
  if (count >= config_->requireAmount) SetUnclaimed();
}

void EventMission::SetUnclaimed() {
  // Set before the call at the end, since its listeners read the state.
  data_->state = EEventMisState::UnclaimedAni;
  GameEntry::GetModule<StorageManager>().Edit();
  if (run_ && run_->IsShow()) {
    ActivityManager& activity = GameEntry::GetModule<ActivityManager>();
    AcNotificationType banner;  // events with tasks have one of their name
    if (ParseEnum(NameOf(run_->eventType()), banner)) {
      if (banner == AcNotificationType::DailyQuest)  // the latest one tells of the day
        activity.ClearNotificationDataByType(banner);
      activity.AddNotificationData({run_->eventId(), config_->id, banner});
    }
    activity.AddEventMisRedTip(*run_, config_->id);
  }
  // Told also when the run isn't shown; AllOthersTask depends on it.
  GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction(*this);
}

bool EventMission::Claim() {
  // A second call finds the task Complete and gives nothing.
  if (state() != EEventMisState::UnclaimedAni) return false;
  reward_->DoReward();
  SetComplete();
  return true;
}

void EventMission::SetComplete() {
  data_->progress = std::max(progress(), config_->requireAmount);
  data_->state = EEventMisState::Complete;
  GameEntry::GetModule<StorageManager>().Edit();
}

void EventMission::Release() {
  const ForgottenTasks* const tasks = Registry<ForgottenTasks>::Find(feature_, &ForgottenTasks::feature);
  if (!tasks) {
    Claim();
  } else if (state() == EEventMisState::UnclaimedAni) {
    // Complete without DoReward here; the reward goes to the keeper instead.
    SetComplete();
    tasks->keep(reward_);
  }
  Destroy();  // it hears of nothing any more
}

void EventMission::SendTaskActiveEvent() const {
  const char* location = feature_ == FeatureID::DailyQuest        ? "daily_rewards"
                         : feature_ == FeatureID::EngagementOffer ? "progress_activity_pack"
                                                                  : nullptr;
  GameAnalytics::LogEvent("task_active", {{"location", location ? location : NameOf(feature_)},
                                          {"task_name", config_->id},
                                          {"task_type", NameOf(config_->misType)},
                                          {"tasks_to_complete", config_->requireAmount},
                                          {"completed_tasks", progress()}});
}
