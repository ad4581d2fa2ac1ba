// Features: parts of the game that open with the stylist's level. content/tables/featureOpenConfigs.txt says when, and which
// popup of the home presents them.
#pragma once
#include "engine/base/task.h"
#include "game/core/tables/feature_open_config.h"

struct Features {
  static constexpr int never = 10000;
  static int OpenLevel(FeatureID feature);  // `never` while it is switched off; -1: it needs none
  static bool IsOpen(FeatureID feature);

  // What opens with a level presents itself as soon as she is free at home: not while a guide speaks, and not without
  // its pictures. Her document remembers it until then.
  static void Await(int level);
  static bool IsAwaited();
  static Task<bool> Introduce();  // the next of them; false at once when there is none
};
