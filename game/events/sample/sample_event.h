// The sample event: for developers, to see and to copy (docs/events.md). It is announced by a button of the debug panel's tab
// "Events"; each of its phases lasts 15 seconds.
#pragma once
#include <memory>

#include "engine/base/coined.h"
#include "game/core/start/framework_module.h"
#include "game/events/activity_manager.h"
#include "game/events/event_control.h"
#include "game/events/event_mission.h"

class SampleEvent : public IEvent {
 public:
  // Its own names, which stand in no shared list.
  static constexpr auto type = Coined<GameEventType, "Sample">();
  static constexpr auto banner = Coined<AcNotificationType, "Sample">();

  explicit SampleEvent(DateTime announced);

  std::string eventId() const override { return "Sample_1"; }
  GameEventType eventType() const override { return type; }

  DateTime teaserTime() const override { return announced_; }
  DateTime startTime() const override;
  DateTime endTime() const override;
  bool HasSaleOfEnd() const override { return true; }
  DateTime saleOfEndTime() const override;

  std::string name() const override;
  std::string GetStory() const override;
  std::string GetIconPath() const override { return "pictures/tide_card"; }
  std::string GetGuestPath() const override { return "pictures/tide_half"; }
  EventScene GetScene(EventMoment moment) const override;
  std::vector<std::string> GetPieces() const override;
  std::vector<RewardConfig> GetPresents() const override;
  std::vector<Ref<EventMission>> GetEventMissions() const override { return tasks_; }

  void MakeTasks();
  void ReleaseTasks();  // the run is over

 private:
  DateTime announced_;
  std::vector<EventMissionData> saved_;  // a real event keeps it in its saved record
  std::vector<Ref<EventMission>> tasks_;
};

class SampleEventModule : public FrameworkModule, public IEventControl {
 public:
  void InitModule() override {}
  void Announce();

  IEvent* BaseEvent() const override { return event_.get(); }
  bool CheckGenerateEvent() override;

 private:
  std::unique_ptr<SampleEvent> event_;
};
