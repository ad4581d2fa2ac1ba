// Videos of timed events. Now and then an event's map button offers one: its badge comes, and the next tap leads to a
// popup with some of the event's currency in place of the event. An event registers both:
//
//   static const bool areRegistered =
//       Registry<EventCurrency>::Add({.id = PropID::MazeCoin, .isOpen = &IsMazeOpen, .packs = "MazeCoin",
//                                  .moreTitle = "txt_MazeCoin"}) &&
//       Registry<EventVideo>::Add({.mapButton = "Maze", .reportName = "maze", .currency = [] { return PropID::MazeCoin; },
//                              .title = "txt_MazeCoin", .picture = [] { return std::string("pictures/maze"); }});
//
// How much of it a video gives stands in content/tables/homeRvConfigs.txt, in a row of the type EventRV.
#pragma once
#include <optional>
#include <string>
#include <string_view>

#include "game/core/start/registry.h"
#include "game/services/external/events_toggle.h"

struct EventCurrency {
  std::string_view id;
  bool (*isOpen)();            // it can be used now; else no video gives it
  std::string_view packs;      // the shop's group that sells it, offered after a video; empty: none
  std::string_view moreTitle;  // text key, above these packs
};

struct EventCurrencies {
  static bool IsOpen(std::string_view id);
};

struct EventVideo {
  std::string_view mapButton;
  std::string_view reportName;           // "maze" in "maze_rv_icon"
  std::string_view (*currency)();        // of the event that runs; empty: none does
  std::string_view title;                // text key
  std::string (*picture)();              // of what stands behind the present
  std::optional<ToggleFeature> feature;  // if the publisher can switch its video off
  std::string_view (*coin)() = nullptr;  // its currency as long as it runs, also when she needs no more
};

struct EventVideos {
  // For the map buttons, by their names.
  static bool IsOffered(std::string_view mapButton);
  static bool Open(std::string_view mapButton);         // false: there is none now
  static void MarkArrived(std::string_view mapButton);  // it has flown to its place, and rests for a while

  static void Begin();  // she is at home for the first time
};
