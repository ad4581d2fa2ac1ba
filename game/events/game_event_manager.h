// GameEventManager: knows all timed events. It looks at them whenever the player gets her home back and when she rises a
// level; then runs begin and end. What nobody has registered does not exist.
#pragma once
#include <vector>

#include "engine/base/event.h"
#include "game/core/start/framework_module.h"
#include "game/core/start/game_state.h"
#include "game/events/event_control.h"

class EventMission;
struct ScheduledRun;

// Where a way into the events leads. The events' page takes it when it next shows.
struct GameEventPopupData {
  std::string curEventId;                        // its page opens
  std::string curEventMissionId;                 // and there this task
  std::string gotoEventId;                       // its card only comes into sight
  GameStateType cameFrom = GameStateType::None;  // where she is again when that page closes
};

class GameEventManager : public FrameworkModule {
 public:
  Event<> OnEventUpdateAction;                        // runs have begun or ended
  Event<EventMission&> OnEventProgressChangedAction;  // a task has reached its target

  GameEventPopupData popupData;

  void InitModule() override {}
  void LaterInit() override;
  void Shutdown() override;
  void Update(float elapseSeconds, float realElapseSeconds) override;

  void CheckGenerateEvent();  // looks at all events now

  // Announced, running, or in their last sale.
  std::vector<Ref<IEvent>> GetShowEventList();               // those with a card on the events' page
  std::vector<Ref<IEvent>> GetActiveEventList() const;       // of every kind
  Ref<IEvent> GetEventData(std::string_view eventId) const;  // null: there is no such one

  // ---- first runs, and those by the calendar
  bool IsEnoughLevelForActivity2Open() const;
  DateTime GetActivity1EndTime()
      const;  // of all first runs; the largest date before her level for later ones
  bool MayBegin(const ScheduledRun& run) const;  // one by the calendar, as far as first runs are concerned

  // ---- ways into the events' page
  void OpenEventExpend(const std::string& eventId);  // with this event's own page
  void OpenEventList(const std::string& eventId);    // with its card in sight

 private:
  void OpenPage();
  void FollowRuns();
  void NoticeBegun();  // what was announced and runs now gets its dot

  std::vector<Ref<IEvent>> announced_;
  DateTime lastEnd_;     // of all that run
  float untilLook_ = 0;  // seconds
  bool isChecking_ = false, isChecked_ = false;
};
