// Notices: what the game tells the player by itself before she is home. game/notices defines it.
#pragma once
#include "engine/base/task.h"

struct Notices {
  // Once in a run. Ends when she may play on: after a hint, or at once. A version that is too old is never let past.
  static Task<> ShowUpdateIfNeeded();

  // Before anything is asked of the services: a tester may choose what they would answer. game/debug defines it.
  static Task<> AskTester();
};
