// A guide: something that the player is shown once, when its moment comes. One runs at a time; a file of game/tutorial/guides
// holds each:
//
//   static bool IsDue() { return Home::IsIdle() && HasEnoughForAStar(); }
//   static Task<> Run(FTUEUI& screen) {
//     co_await screen.Say("txt_FTUE_Step02_004");
//     co_await screen.Point("MenuView/Wardrobe");
//   }
//   GUIDE("DirectorNode_Step_BoosterUpgrade", IsDue, Run)
//
// A guide may fail or be left at any time: the player always plays on.
#pragma once
#include <string_view>
#include <vector>

#include "game/tutorial/ftue_ui.h"

struct Guide {
  std::string_view key;  // in the player's document
  bool (*isDue)();
  Task<> (*run)(FTUEUI& screen);

  static bool Register(const Guide& guide);  // before main begins
  static const std::vector<Guide>& All();
};

#define GUIDE(key, isDue, run) \
  [[maybe_unused]] static const bool isRegistered = Guide::Register({key, isDue, run});
