// A guide: something that the player is shown once, when its moment comes. One runs at a time. Each is a file of
// game/tutorial/guides, or lies with its event:
//
//   static bool IsDue() { return Home::IsIdle() && ClientMissions::IsInPlay("0002"); }
//   static bool IsPast() { return ClientMissions::IsPassed("0002"); }
//   static Task<> Run(FTUEUI& screen) {
//     co_await screen.Say("txt_FTUE_Step02_004");
//     co_await screen.Point("MenuView/Wardrobe");
//   }
//   GUIDE("DirectorNode_Step4", IsDue, IsPast, Run)
//
// Those of the first days come strictly one after the other, all others whenever they are due: guide_list.h. A guide may
// fail or be left at any time: the player always plays on.
#pragma once
#include <string_view>

#include "game/core/start/registry.h"
#include "game/tutorial/ftue_ui.h"

struct Guide {
  std::string_view key;  // of guide_list.h
  bool (*isDue)();
  bool (*isPast)();  // she has come further without it: it is done without a word
  Task<> (*run)(FTUEUI& screen);
  bool isOfEvent = false;  // it comes after those of guide_list.h, and needs no line there

  static const Guide* Find(std::string_view key);  // null: its feature is not a part of this game
};

#define GUIDE(key, isDue, isPast, run) \
  [[maybe_unused]] static const bool isRegistered = Registry<Guide>::Add({key, isDue, isPast, run});
#define EVENT_GUIDE(key, isDue, isPast, run) \
  [[maybe_unused]] static const bool isRegistered = Registry<Guide>::Add({key, isDue, isPast, run, true});
