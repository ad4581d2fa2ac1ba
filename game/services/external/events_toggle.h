// EventsToggle: the publisher's switches for timed events. One that makes trouble is left out, or only a part of it, such
// as its sale.
#pragma once
#include <string>
#include <string_view>

#include "engine/base/enumeration.h"
#include "game/core/start/registry.h"

ENUM(FeatureSubType, int, None = 0, StoreSale = 1, PacksPopup = 2, EventSelfie = 3, RoomDecoration = 4,
     EventRv = 5)

// The events with such switches.
ENUM(ToggleFeature, int, GTL = 3, Maze = 8, FashionWeek = 11, HiddenTreasure = 14, Festival = 16,
     Sorting = 22, Zodiac = 26)

struct SwitchedEvent {
  ToggleFeature feature;
  std::string (*runningSchedule)();  // its id; empty while the event doesn't run
};

struct EventsToggle {
  // By the id of a row of the events' schedule. The switches are read at the first question and hold for the run.
  static bool IsEventEnabled(std::string_view scheduleId);
  static bool IsSubEnable(std::string_view scheduleId, FeatureSubType part);

  // Of the feature's running event. Without one, and while its area is not there, everything is on.
  static bool IsEnableSubFeature(ToggleFeature feature, FeatureSubType part);

  // In place of the publisher's, from the next start on; only while debugging. False for what is no such list.
  static constexpr const char* DebugDataKey = "EventsToggleDebugDataKey";
  static bool SetDebugData(const std::string& json);
};
