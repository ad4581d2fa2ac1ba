// Until the first maze is over, no event by the calendar begins. Who has all its clothes may end it early, when another event
// could run that is still worth beginning. What the maze (game/events/maze) and these events tell each other:
//
//   static const bool isAsked = Registry<MazeFollower>::Add({GameEventType::FashionWeek, []() -> IMazeEarlier& { return Week(); }});
#pragma once
#include <functional>
#include <optional>
#include <string>

#include "engine/base/date_time.h"
#include "game/common/home_popups.h"
#include "game/core/tables/place_config.h"
#include "game/events/timed_event.h"

struct ScheduledRun;

struct MazeEarlierData {  // an event that waits
  GameEventType type = GameEventType::None;
  DateTime end;
  EventScene scene;                                 // as its own popup has it
  std::vector<std::string> pieces;                  // that can be won there
  std::string button;                               // its own at home
  std::function<Task<PopupShowResult>()> announce;  // once it has begun
};

class IMazeEarlier {
 public:
  virtual ~IMazeEarlier() = default;
  virtual std::optional<MazeEarlierData> CheckCreateForMazeEarlier() = 0;  // none: nothing of it waits
};

struct MazeFollower {
  GameEventType type;
  IMazeEarlier& (*handle)();
  auto Place() const { return PlaceConfig::Of(NameOf(type), &PlaceConfig::afterMaze); }
};

struct MazeEarlier {
  static constexpr int MIN_HOURS = 48;            // that must be left of the other event
  static inline DateTime (*endedAt)() = nullptr;  // the smallest date: she never did

  static std::optional<MazeEarlierData> CheckCreateOtherEvent();  // the first one that waits

  // Whether this run may begin, as far as first runs are concerned.
  static bool IsDateValid(const ScheduledRun& run);
  // Whether it could begin now if the first maze ended.
  static bool IsWorthBeginning(const ScheduledRun& run);
};
