// IEventControl: what each kind of timed event brings to the registry (game_event_manager.h). It makes the current run when
// its time has come, and ends it.
//
//   class MazeModule : public FrameworkModule, public IEventControl { ... };
//   static const bool isRegistered = Registry<TimedEvent>::Add({
//       GameEventType::Maze, []() -> IEventControl& { return GameEntry::GetModule<MazeModule>(); }});
#pragma once
#include <vector>

#include "game/common/wardrobe/event_collection.h"
#include "game/core/tables/place_config.h"
#include "game/events/timed_event.h"

class IEventControl {
 public:
  virtual ~IEventControl() = default;
  virtual IEvent* BaseEvent() const = 0;  // the current run, also an announced one; null when there is none

  // Begins, refreshes or ends the current run. True when that has changed what the wardrobe and the lists show.
  virtual bool CheckGenerateEvent() = 0;

  virtual bool IsActive() const { return BaseEvent() && BaseEvent()->IsShow(); }
  virtual std::vector<EventCollection> GetCollectionList() const { return {}; }  // that its runs bring
  virtual int LastIndex() const { return 0; }  // of the latest run that has begun; 0: none yet
};

struct TimedEvent {
  GameEventType type;
  IEventControl& (*control)();
  auto Place() const { return PlaceConfig::Of(NameOf(type), &PlaceConfig::events); }
};

// Events whose first run comes to each player in her own time. Until all first runs are over, no later run of any event
// begins (GameEventManager::MayBegin).
class IEventFirstTimeHandle {
 public:
  virtual ~IEventFirstTimeHandle() = default;
  // The smallest date while it holds nobody back, the largest while its end is open.
  virtual DateTime GetFirstActivityEndTime() const = 0;
};

struct FirstRun {
  IEventFirstTimeHandle& (*handle)();
};
