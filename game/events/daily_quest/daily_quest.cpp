// When the tasks of the day are there for her, and what they tell other features.
#include "game/events/daily_quest/daily_quest.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/basics/game_day.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/daily_quest/daily_quest_event.h"
#include "game/events/game_event_manager.h"
#include "game/events/repeat_schedule.h"
#include "game/services/experiments/s43_ab_test.h"

// Decides from her level and her counted launches whether the daily tasks are open, lines up the
// days of the table in playing order, and enters the feature in the registries of events, wishes
// and forgotten tasks. InitModule must run before LaterInit, since tasks are made from days_ and
// run_. CheckGenerateEvent counts the launch before it asks IsOpened, because that very launch may
// be the one that opens it.
REGISTER_TYPE(DailyQuestConfig)
REGISTER_TYPE(DailyQuestEventMissionConfig)
REGISTER_TYPE(DailyQuestWeeklyRewardConfig)
TABLE_HOLDER(DailyQuestTables)
REGISTER_TYPE(DailyQuestSaveDataItem)
REGISTER_TYPE(DailyQuestSaveData)
GAME_MODULE(DailyQuestModule)

static DailyQuestModule& Quests() { return GameEntry::GetModule<DailyQuestModule>(); }

static bool IsWished(GameEventType mode) {
  // BaseEvent is null while the tasks are closed, so IsOpened has to stand first.
  return Quests().IsOpened() && RepeatSchedule::HasTaskIn(mode, *Quests().BaseEvent());
}

// A task that goes leaves nothing behind: its present is that of the whole day.
static const bool isRegistered =
    Registry<TimedEvent>::Add({GameEventType::DailyQuest, []() -> IEventControl& { return Quests(); }}) &&
    Registry<RepeatWish>::Add({&IsWished}) &&
    Registry<ForgottenTasks>::Add({FeatureID::DailyQuest, [](Ref<GameReward>) {}});

const DailyQuestSaveData& DailyQuestModule::Record() const {
  return *GameEntry::GetModule<StorageManager>().StorageData().DailyQuestSaveData;
}
DailyQuestSaveData& DailyQuestModule::Edit() {
  return *GameEntry::GetModule<StorageManager>().Edit().DailyQuestSaveData;
}

void DailyQuestModule::InitModule() {
  days_.clear();
  for (const auto& [id, row] : StaticDataService<DailyQuestTables>::Instance().GameData.dailyQuest) {
    // Progress is saved by day number alone, so a number may appear just once over all cycles. 0
    // is kept for a player who has no day yet.
    const bool isNew = std::ranges::find(days_, row.Day, &DailyQuestConfig::Day) == days_.end();
    if (isNew && row.Day > 0 && row.RewardConfig.IsValid())
      days_.push_back(&row);
    else
      LogWarning("The tasks of the day do without their day {0}", id);
  }
  std::ranges::stable_sort(days_, {},
                           [](const DailyQuestConfig* day) { return std::pair(day->Cycle, day->Day); });
  run_ = std::make_unique<DailyQuestEvent>();
}

void DailyQuestModule::LaterInit() {
  if (!IsOpened()) return;
  // Tick asks IsComplete, which looks at the made tasks. Without MakeTasks first, a finished day
  // would count as unfinished and be given again.
  MakeTasks();
  Tick();
}

static const bool areJudged = Registry<MomentJudge>::Add({[](StorageData& document, SavedMoments& moments) {
  DailyQuestSaveData& quests = *document.DailyQuestSaveData;
  moments.EndsWithDay(quests.missionEndTime);
  moments.Began(quests.lastLaunchTime, SavedMoments::flight);
}});

void DailyQuestModule::CountLaunch() {
  const DateTime now = GameGlobalUtil::Now();
  // lastLaunchTime moves only with a counted launch: after one at 10:00, a launch at 9:00 the next
  // day doesn't count, one at 10:00 does.
  if ((now - Record().lastLaunchTime).Days() < 1) return;
  Edit().lastLaunchTime = now;
  // The count goes up inside this call, so it is more than a log line.
  LogUtil::LogDebug(Format("Game Launches: {0}", ++Edit().gameLaunches));
}

static bool MayHaveTasks(int launches) {
  return S43_ABTest::IsDailyQuestUnlocked(GameEntry::GetModule<StylistXpControl>().Level(), launches);
}

// The saved unlock isn't enough: level and launches are judged anew at each call.
bool DailyQuestModule::IsOpened() const { return Record().isUnlocked && MayHaveTasks(Record().gameLaunches); }

void DailyQuestModule::Unlock() {
  if (Record().isUnlocked || !MayHaveTasks(Record().gameLaunches)) return;
  Edit().isUnlocked = true;
  Edit().startTime = GameGlobalUtil::Now();
  Tick();
}

IEvent* DailyQuestModule::BaseEvent() const { return IsOpened() ? run_.get() : nullptr; }

bool DailyQuestModule::CheckGenerateEvent() {
  CountLaunch();
  return IsOpened() && Tick();
}
