// EngagementOfferModule: every fourth week a trunk. Each of its tasks finds something for it, and the full trunk has one price,
// which stood there from the first moment. The tasks pay nothing by themselves: who doesn't buy the trunk goes without.
#pragma once
#include <memory>
#include <string_view>
#include <vector>

#include "engine/base/event.h"
#include "game/common/event_runs.h"
#include "game/core/start/framework_module.h"
#include "game/events/event_control.h"
#include "game/events/event_mission.h"
#include "game/items/rewards/reward_module.h"

class ShopItem;
struct ShopPurchaseResult;

struct EngagementOfferConfig : GameStaticData {
  int index = 0;               // from 1 on: they come in this order
  std::string missionGroupId;  // of its tasks, in eventMissionConfig
  std::string shopPackId, collectionId;
  std::string place, guest;  // pictures
  RECORD_OF(GameStaticData, index, missionGroupId, shopPackId, collectionId, place, guest)
};
struct EngagementOfferConfigJson {
  Dict<std::string, EngagementOfferConfig> engagementOfferConfig;
  RECORD(engagementOfferConfig)
};

struct EngagementItemSaveData {
  std::string id;
  int configIndex = 1, scheduleIndex = 0;
  Dict<std::string, EventMissionData> eventMissionDict;
  bool isPurchased = false, isButtonFlyPlayed = false, previewPopupPlayed = false,
       completePopupPlayed = false;
  SAVED_RECORD(id, configIndex, scheduleIndex, eventMissionDict, isPurchased, isButtonFlyPlayed,
               previewPopupPlayed, completePopupPlayed)
};
struct EngagementSaveData {
  ::Dict<std::string, EngagementItemSaveData> Dict;  // by the run of the calendar
  int lastConfigIndex = 0;
  bool isFtuePlayed = false;
  SAVED_RECORD(Dict, lastConfigIndex, isFtuePlayed)
};

class EngagementEvent : public IEvent {
 public:
  EngagementEvent(const EngagementOfferConfig& config, const ScheduledRun& run)
      : config_(config), run_(run) {}

  std::string eventId() const override { return config_.id; }
  GameEventType eventType() const override { return GameEventType::EngagementOffer; }
  std::string GetEventName() const override { return config_.id; }
  DateTime startTime() const override { return run_.start; }
  int durationDay() const override { return run_.config->Duration; }
  std::vector<Ref<EventMission>> GetEventMissions() const override { return tasks_; }

  const EngagementOfferConfig& Config() const { return config_; }
  ShopItem* Pack() const;
  EngagementItemSaveData& Edit() const;
  const EngagementItemSaveData& Record() const;

  void MakeTasks();
  void ReleaseTasks();
  static bool IsDone(const EventMission& task) { return task.state() >= EEventMisState::UnclaimedAni; }
  bool IsFound(const EventMission& task) const;  // she has seen how it came into the trunk
  void MarkFound(const EventMission& task) const;
  bool IsAllComplete() const;

 private:
  const EngagementOfferConfig& config_;
  const ScheduledRun run_;
  std::vector<Ref<EventMission>> tasks_;
};

class EngagementOfferModule : public FrameworkModule, public IEventControl {
 public:
  void InitModule() override {}
  void LaterInit() override;
  IEvent* BaseEvent() const override { return event_.get(); }
  bool CheckGenerateEvent() override;
  std::vector<EventCollection> GetCollectionList() const override;
  int LastIndex() const override;

  EngagementEvent* CurEvent() const { return event_.get(); }
  bool IsRealActive() const;  // it runs, and she hasn't bought it

  // The trunk is hers, with all that was in it.
  Event<const RewardList&> OnPurchaseAction;

 private:
  EngagementItemSaveData* CurSaveData();
  void OnShopPurchaseResult(const ShopPurchaseResult& result);
  std::unique_ptr<EngagementEvent> event_;
};
