// EventMission: a task of a timed event, such as "Win 3 missions", and the piece that it brings. It counts while its event
// runs, by the deeds of game/common/deeds.h; each kind of task is a class in event_mission_kinds.cpp.
//
//   tasks_ = EventMission::CreateAll(EventMission::RowsOf(eventId()), saved, this, FeatureID::GTL);
//   ...
//   task->Claim();   // the reward, and done, in one step
//
// Its event keeps it, and lets it go when the run ends. What she has earned by then and not collected is not lost.
#pragma once
#include <functional>
#include <string>
#include <string_view>
#include <vector>

#include "engine/base/ref.h"
#include "game/common/deeds.h"
#include "game/core/basics/arguments.h"
#include "game/core/start/registry.h"
#include "game/core/tables/feature_open_config.h"
#include "game/core/tables/static_data.h"
#include "game/events/timed_event.h"
#include "game/items/rewards/game_reward.h"

ENUM(EEventMisState, int, None = 0, Locked = 1, Ready = 2, UnclaimedAni = 3, Complete = 4)
ENUM(ConditionType, int, None = 0, ClientId = 1, ItemCategory = 2, UpgradeLevel = 3, SELevel = 4,
     EarnCoin = 5, EarnGem = 6, EarnBooster = 7, Leaderboard = 8, DressTag = 9, Star = 10,
     CompleteTutorial = 11)

struct Condition {
  ConditionType conditionType = ConditionType::None;
  std::string parameter;  // "Dress", "3"
  RECORD(conditionType, parameter)
};

struct EventMissionConfig : GameStaticData {
  EEventMisType misType = EEventMisType::None;
  std::string des;     // text key
  std::string mainID;  // of the run that it belongs to
  int index = 0;       // its place there
  int requireAmount = 0;
  Condition condition1, Condition2;
  RewardConfig reward;
  RECORD_OF(GameStaticData, misType, des, mainID, index, requireAmount, condition1, Condition2, reward)

  std::string_view Parameter(ConditionType type) const;  // empty when it has no such condition
};
struct EventMissionConfigJson {
  Dict<std::string, EventMissionConfig> eventMissionConfig;
  RECORD(eventMissionConfig)
};

struct EventMissionData {  // as it is saved
  std::string missionId;
  EEventMisState state = EEventMisState::Locked;
  int progress = 0;
  bool hasSentInitEvent = false;  // analytics know of it
  bool isDonePlayed = false;      // she has seen it being done
  SAVED_RECORD(missionId, state, progress, hasSentInitEvent, isDonePlayed)
};

class EventMission : public Object {
 public:
  // For testers: the way to a task finishes it instead, and each tells its id.
  static inline bool isDebugEventMission = false, isDebugShowId = false;

  // The rows of eventMissionConfig that belong to a run, in their order.
  static std::vector<const EventMissionConfig*> RowsOf(std::string_view mainID);
  // All tasks of a run. `saved` holds their records: those that are missing come to it, and then they stay in their places
  // as long as the tasks live.
  static std::vector<Ref<EventMission>> CreateAll(const std::vector<const EventMissionConfig*>& rows,
                                                  std::vector<EventMissionData>& saved, Ref<IEvent> run,
                                                  FeatureID feature);
  // `data` stays in its place as long as the task lives.
  static Ref<EventMission> Create(const EventMissionConfig& config, EventMissionData& data, Ref<IEvent> run,
                                  FeatureID feature);

  const EventMissionConfig& Config() const { return *config_; }
  EEventMisState state() const { return data_->state; }
  int progress() const { return data_->progress; }
  GameReward& Reward() const { return *reward_; }
  IEvent* Run() const { return run_.Get(); }

  std::string des() const;                                        // "Win 3 missions"
  bool IsUnlockLevel() const;                                     // her level allows it
  std::string GetLockDes() const;                                 // else from which one
  void GoJumpLogic();                                             // leads her to where it can be done
  virtual void SetAllPrevious(std::vector<Ref<EventMission>>) {}  // for the task that asks for all others

  // The reward is hers and the task done, in one step. False, and nothing changes, unless it waits to be collected.
  bool Claim();
  void FinishForDebugging() { SetProgress(config_->requireAmount); }
  void SetComplete();  // without the reward, since she has it already
  // The run is over. What waits to be collected goes to whoever keeps forgotten rewards of the feature, else to her at once.
  void Release();

 protected:
  virtual bool IsRowWhole() const { return true; }       // it says all that this kind needs
  virtual bool WaitsForOthers() const { return false; }  // locked until other tasks are done
  virtual void Listen() = 0;                             // to its deed
  virtual void CheckNow() {}                             // it may be done from the start
  virtual std::string DescriptionKey() const { return config_->des; }
  virtual std::vector<std::string> DescriptionWords() const;  // that fill the description; else the amount
  virtual void Go() {}

  bool IsCounting() const;  // its event runs, and it waits to be done
  void AddProgress(int count) { SetProgress(progress() + count); }
  void SetProgress(int progress);

 private:
  void Begin();
  void RepairReward();
  void SetUnclaimed();
  void SendTaskActiveEvent() const;

  const EventMissionConfig* config_ = nullptr;
  EventMissionData* data_ = nullptr;
  Ref<GameReward> reward_;
  Ref<IEvent> run_;
  FeatureID feature_ = FeatureID::None;
};

struct ForgottenTasks {  // who keeps what waited to be collected when a run of the feature ends
  FeatureID feature;
  void (*keep)(Ref<GameReward> reward);
};
