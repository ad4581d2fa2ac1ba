// DailyQuestModule: three tasks a day, for those who get no album. All three bring the day's present, and each seventh day also
// a piece. A day that isn't finished keeps its number, and at midnight it gets new tasks; the next day comes only after its
// present was taken. After the last day it begins anew, with something else instead of the pieces.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/date_time.h"
#include "game/core/start/framework_module.h"
#include "game/events/event_control.h"
#include "game/events/event_mission.h"
#include "game/items/rewards/reward_module.h"

struct DailyQuestConfig : GameStaticData {
  std::string Type;                  // read by nobody; the tables have it
  int Cycle = 0, Day = 0;            // both from 1 on
  int DayOfWeek = 0;                 // 7: the one that brings a piece
  struct RewardConfig RewardConfig;  // for all its tasks
  RECORD_OF(GameStaticData, Type, Cycle, Day, DayOfWeek, RewardConfig)
};
struct DailyQuestEventMissionConfig : EventMissionConfig {
  int group = 0;  // which of the three tasks of a day it can be
  int unlockLevel = 0, maxLevel = 0;
  FeatureID feature = FeatureID::None;  // that must be open for it
  RECORD_OF(EventMissionConfig, group, unlockLevel, maxLevel, feature)
};
struct DailyQuestWeeklyRewardConfig : GameStaticData {
  int Circle = 0, WeekIndex = 0;
  std::string CollectionId;
  RewardConfig Reward, FallbackReward;  // the other one from the second round on
  RECORD_OF(GameStaticData, Circle, WeekIndex, CollectionId, Reward, FallbackReward)
};
struct DailyQuestTables {
  Dict<std::string, DailyQuestConfig> dailyQuest;
  Dict<std::string, DailyQuestEventMissionConfig> dailyQuestTasks;
  Dict<std::string, DailyQuestWeeklyRewardConfig> dailyQuestWeeklyRewards;
  RECORD(dailyQuest, dailyQuestTasks, dailyQuestWeeklyRewards)
};

struct DailyQuestSaveDataItem {
  std::vector<EventMissionData> missionDatas;
  bool isRewardClaimed = false, isWeeklyRewardClaimed = false;
  SAVED_RECORD(missionDatas, isRewardClaimed, isWeeklyRewardClaimed)
};
struct DailyQuestSaveData {
  Dict<std::string, DailyQuestSaveDataItem> saveDataItems;  // by the number of the day
  int lastDay = 0;                                          // the present one; 0: none yet
  int completedDays = 0;                                    // over all rounds
  int circle = 1;
  DateTime startTime, missionEndTime;  // missionEndTime: the next midnight
  bool isButtonFlyPlayed = false, showRedDot = false, showPopup = true, isFtuePlayed = false,
       isUnlocked = false;
  DateTime lastLaunchTime;
  int gameLaunches = 0;  // at least 24 hours apart
  std::vector<std::string> collectionPopupShowed;
  SAVED_RECORD(saveDataItems, lastDay, completedDays, circle, startTime, missionEndTime, isButtonFlyPlayed,
               showRedDot, showPopup, isFtuePlayed, isUnlocked, lastLaunchTime, gameLaunches,
               collectionPopupShowed)
};

class DailyQuestModule : public FrameworkModule, public IEventControl {
 public:
  // Testers choose the next tasks: their ids, by group.
  static inline bool EnableDebug = false;
  static inline Dict<int, std::string> DebugMissionIndexToIdDict;

  void InitModule() override;
  void LaterInit() override;
  IEvent* BaseEvent() const override;
  bool CheckGenerateEvent() override;

  bool IsOpened() const;
  void Unlock();  // as soon as she may have it
  const DailyQuestSaveData& Record() const;
  DailyQuestSaveData& Edit();

  // ---- today
  bool Tick();  // a new day begins, if it is time: true
  const DailyQuestConfig* Today() const;
  const std::vector<Ref<EventMission>>& Tasks() const { return tasks_; }
  static bool IsDone(const EventMission& task) { return task.state() >= EEventMisState::UnclaimedAni; }
  bool IsComplete() const;  // all of them are done
  bool IsTaken(const DailyQuestConfig& day) const;
  bool CanClaim() const;
  struct Presents {
    RewardList day, week;
    std::string collection;  // that the last piece has completed
  };
  Presents Claim();  // hers and noted in one change; nothing unless they wait

  // ---- all days
  int Days() const { return int(days_.size()); }
  std::vector<const DailyQuestConfig*> Sundays() const;                           // that bring a piece
  const DailyQuestWeeklyRewardConfig* WeekOf(const DailyQuestConfig& day) const;  // null: it brings no piece
  const RewardConfig& PresentOfWeek(const DailyQuestConfig& sunday) const;

  static bool IsTask(std::string_view id);
  void BeginDay(int day);  // for debugging: all before it are done

 private:
  void CountLaunch();
  const DailyQuestConfig* NextDay() const;
  bool IsLaterRound() const;
  void DrawTasks();
  const DailyQuestEventMissionConfig* DrawTask(int group) const;
  void MakeTasks();
  void ReleaseTasks();

  std::vector<const DailyQuestConfig*> days_;  // in their order
  std::unique_ptr<IEvent> run_;
  std::vector<EventMissionConfig> rows_;  // of today's tasks, with the present of the day
  std::vector<Ref<EventMission>> tasks_;
};
