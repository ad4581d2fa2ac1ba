// What a new level brings: the hand shows how it is taken.
#pragma once
#include "game/tutorial/ftue_ui.h"

struct LevelReward {
  static bool IsWaiting(int level);                                 // she stands at just this level, at home
  static bool IsPast(int level);                                    // she has it, or is far beyond
  static Task<> Claim(FTUEUI& screen, bool opensByItself = false);  // so the very first one does
};
