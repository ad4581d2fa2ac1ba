#pragma once
#include "engine/base/task.h"

struct TopStylistSpecialOffer {
  // After a battle, for who has few gems: two packs with half as many again. Once in a run of the game.
  static Task<> ShowOnce();
};
