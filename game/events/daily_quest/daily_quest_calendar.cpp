// The days of the tasks: which one it is, what there is to do, and what it brings.
#include <algorithm>

#include "engine/base/log.h"
#include "game/common/features.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/basics/game_day.h"
#include "game/core/basics/random_tool.h"
#include "game/core/start/game_entry.h"
#include "game/events/daily_quest/daily_quest.h"
#include "game/events/daily_quest/daily_quest_event.h"
#include "game/items/catalogue/wardrobe_collection_config.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/tutorial/feature_tour.h"

// Moves the calendar on, draws and builds the tasks of the day, and grants what a finished day
// brings. Tick keeps or changes the day, DrawTasks writes new task states into the save, and
// MakeTasks builds live tasks on top of them. Claim pays out and marks the day as taken, which
// lets a later Tick move on. Live tasks are built on rows_ and on the saved states, so they are
// released before either is replaced.
static const DailyQuestTables& Tables() { return StaticDataService<DailyQuestTables>::Instance().GameData; }

// Null before the first day has begun, and also when the table no longer has the saved day and
// cycle.
const DailyQuestConfig* DailyQuestModule::Today() const {
  const auto found = std::ranges::find_if(days_, [this](const DailyQuestConfig* day) {
    return day->Day == Record().lastDay && day->Cycle == Record().circle;
  });
  return found == days_.end() ? nullptr : *found;
}

const DailyQuestConfig* DailyQuestModule::NextDay() const {
  const DailyQuestConfig* today = Today();
  // days_ mustn't be empty here; Tick checks that first. The last day leads back to the first, and
  // so does a day that the table has lost.
  if (!today || days_.back() == today) return days_.front();
  return *std::next(std::ranges::find(days_, today));
}

bool DailyQuestModule::Tick() {
  if (days_.empty() || GameGlobalUtil::Now() < Record().missionEndTime || CanClaim()) return false;
  const DailyQuestConfig* today = Today();
  // At midnight, day 5 with two of three tasks done stays day 5 and gets new tasks. With its
  // present taken, day 6 follows. CanClaim above has already ruled out a finished day whose
  // present still waits.
  const DailyQuestConfig* next = today && !IsComplete() ? today : NextDay();
  ReleaseTasks();
  DailyQuestSaveData& record = Edit();
  // The first day repeated because it wasn't finished is no new round, hence the comparison with
  // today.
  if (next != today && next == days_.front()) record.saveDataItems.clear();  // another round
  record.lastDay = next->Day;
  record.circle = next->Cycle;
  record.missionEndTime = GameDay::Next();
  record.showRedDot = record.showPopup = true;
  DrawTasks();
  for (const auto& [id, week] : Tables().dailyQuestWeeklyRewards) {
    if (week.Circle != next->Cycle) continue;
    if (GameEntry::GetModule<GamePropManager>().GetItemCount(week.CollectionId) == 0)
      GameEntry::GetModule<GameWardrobeModule>().AddNewCollection(week.CollectionId);
    break;
  }
  return true;
}

// ---- what there is to do

void DailyQuestModule::DrawTasks() {
  DailyQuestSaveDataItem& day = Edit().saveDataItems[std::to_string(Record().lastDay)];
  day = {};
  constexpr int perDay = 3;
  for (int group = 1; group <= perDay; ++group) {
    // A group without a fitting row just makes the day shorter: IsComplete asks only for the tasks
    // that were made.
    if (const DailyQuestEventMissionConfig* row = DrawTask(group))
      day.missionDatas.push_back({.missionId = row->id, .state = EEventMisState::Ready});
    else
      LogWarning("There is no task {0} for a stylist of her level", group);
  }
  MakeTasks();
}

bool DailyQuestModule::IsTask(std::string_view id) { return Tables().dailyQuestTasks.Find(id) != nullptr; }

// The very first task is the tour, which does itself.
const DailyQuestEventMissionConfig* DailyQuestModule::DrawTask(int group) const {
  if (const std::string* chosen = EnableDebug ? DebugMissionIndexToIdDict.Find(group) : nullptr)
    return Tables().dailyQuestTasks.Find(*chosen);
  const bool isTour = group == 1 && !Record().isFtuePlayed && FeatureTour::IsWanted();
  const int level = GameEntry::GetModule<StylistXpControl>().Level();
  std::vector<const DailyQuestEventMissionConfig*> rows;
  for (const auto& [id, row] : Tables().dailyQuestTasks) {
    const bool isOpen = row.feature == FeatureID::None || Features::IsOpen(row.feature);
    // While the tour is due, group 1 takes tutorial rows alone; otherwise they are kept out. Both
    // level limits are included: 5 to 10 fits levels 5 and 10, but not 11.
    if (row.group == group && isTour == (row.misType == EEventMisType::CompleteTutorial) &&
        row.unlockLevel <= level && level <= row.maxLevel && isOpen)
      rows.push_back(&row);
  }
  return ListUtil::GetRandomItem(rows);
}

void DailyQuestModule::MakeTasks() {
  ReleaseTasks();
  const DailyQuestConfig* today = Today();
  if (!today) return;
  std::vector<EventMissionData>& saved = Edit()
                                             .saveDataItems[std::to_string(today->Day)]
                                             .missionDatas;  // stays where it is until they are released
  // Ids that have left the table go first: the lookup below is dereferenced without a check, and
  // rows_ and saved must match by index.
  std::erase_if(saved,
                [](const EventMissionData& task) { return !Tables().dailyQuestTasks.Find(task.missionId); });
  for (const EventMissionData& task : saved) {
    rows_.push_back(*Tables().dailyQuestTasks.Find(task.missionId));
    rows_.back().reward = today->RewardConfig;
  }
  // A second loop, because rows_ may move its elements while it grows, and the tasks are made from
  // them.
  for (std::size_t i = 0; i < saved.size(); ++i)
    if (const auto task = EventMission::Create(rows_[i], saved[i], run_.get(), FeatureID::DailyQuest))
      tasks_.push_back(task);
}

void DailyQuestModule::ReleaseTasks() {
  // tasks_ is emptied before the first Release, so whoever looks at Tasks meanwhile finds none.
  // rows_ goes after the tasks built on it.
  for (const Ref<EventMission>& task : std::exchange(tasks_, {})) task->Release();
  rows_.clear();
}

bool DailyQuestModule::IsComplete() const {
  // all_of is true for an empty list; without the first check, a day without tasks would hand out
  // its present.
  return !tasks_.empty() &&
         std::ranges::all_of(tasks_, [](const Ref<EventMission>& task) { return IsDone(*task); });
}

// ---- what it brings

bool DailyQuestModule::IsTaken(const DailyQuestConfig& day) const {
  const DailyQuestSaveDataItem* saved = Record().saveDataItems.Find(std::to_string(day.Day));
  return saved && saved->isRewardClaimed;
}

bool DailyQuestModule::CanClaim() const { return Today() && IsComplete() && !IsTaken(*Today()); }

std::vector<const DailyQuestConfig*> DailyQuestModule::Sundays() const {
  std::vector<const DailyQuestConfig*> sundays;
  for (const DailyQuestConfig* day : days_)
    if (day->Cycle == Record().circle && WeekOf(*day)) sundays.push_back(day);
  return sundays;
}

const DailyQuestWeeklyRewardConfig* DailyQuestModule::WeekOf(const DailyQuestConfig& day) const {
  constexpr int daysOfWeek = 7;
  if (day.DayOfWeek != daysOfWeek) return nullptr;
  // Day 7 gives (7 - 1) / 7 + 1 = 1 and day 14 gives 13 / 7 + 1 = 2.
  for (const auto& [id, week] : Tables().dailyQuestWeeklyRewards)
    if (week.WeekIndex == (day.Day - 1) / daysOfWeek + 1) return &week;
  return nullptr;
}

bool DailyQuestModule::IsLaterRound() const {
  // With 28 days, the last one has 27 completed before it. Claiming makes that 28, so today's own
  // is taken off again; otherwise its weekly present would turn into the fallback while it is
  // still that day.
  const bool isCounted = Today() && IsTaken(*Today());
  return Record().completedDays - (isCounted ? 1 : 0) >= Days();
}

const RewardConfig& DailyQuestModule::PresentOfWeek(const DailyQuestConfig& sunday) const {
  static const RewardConfig none;
  const DailyQuestWeeklyRewardConfig* week = WeekOf(sunday);
  return !week ? none : IsLaterRound() ? week->FallbackReward : week->Reward;
}

static RewardList Grant(const RewardConfig& config) {
  if (!config.IsValid()) return {};
  const RewardList rewards =
      GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, {config});
  GameEntry::GetModule<RewardModule>().DoReward(rewards);
  return rewards;
}

static bool HasAllOf(const std::string& collection) {
  const WardrobeCollectionConfig* config =
      GameEntry::GetModule<GamePropManager>().GetCollectionConfigById(collection);
  // An unknown collection counts as not complete.
  return config && std::ranges::all_of(config->items, [](const std::string& piece) {
           return GameEntry::GetModule<GamePropManager>().GetItemCount(piece) > 0;
         });
}

DailyQuestModule::Presents DailyQuestModule::Claim() {
  if (!CanClaim()) return {};
  const DailyQuestConfig& today = *Today();
  const DailyQuestWeeklyRewardConfig* week = WeekOf(today);
  // Both presents are granted before HasAllOf counts, so that today's piece is among those she
  // owns.
  Presents presents{.day = Grant(today.RewardConfig), .week = Grant(PresentOfWeek(today)), .collection = {}};
  for (const Ref<EventMission>& task : tasks_) task->SetComplete();
  DailyQuestSaveData& record = Edit();
  DailyQuestSaveDataItem& day = record.saveDataItems[std::to_string(today.Day)];
  day.isRewardClaimed = true;
  day.isWeeklyRewardClaimed = week != nullptr;
  ++record.completedDays;
  if (week && HasAllOf(week->CollectionId) &&
      std::ranges::find(record.collectionPopupShowed, week->CollectionId) ==
          record.collectionPopupShowed.end()) {
    // Remembered, so that later rounds don't announce the same collection again.
    record.collectionPopupShowed.push_back(week->CollectionId);
    presents.collection = week->CollectionId;
  }
  return presents;
}

void DailyQuestModule::BeginDay(int number) {
  if (days_.empty()) return;
  ReleaseTasks();
  DailyQuestSaveData& record = Edit();
  record.saveDataItems.clear();
  record.completedDays = std::max(0, number - 1);
  // Number 10 gives 9 completed days and the tenth entry. Numbers past the end wrap: 30 with 28
  // days gives index 29 % 28 = 1, the second day. 0 and less give the first.
  const DailyQuestConfig& day = *days_[std::size_t(record.completedDays) % days_.size()];
  for (const DailyQuestConfig* before : days_) {
    if (before == &day) break;
    record.saveDataItems[std::to_string(before->Day)] = {
        .missionDatas = {}, .isRewardClaimed = true, .isWeeklyRewardClaimed = true};
  }
  record.lastDay = day.Day;
  record.circle = day.Cycle;
  record.missionEndTime = GameDay::Next();
  record.showRedDot = record.showPopup = true;
  DrawTasks();
}
