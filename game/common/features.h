// Features: parts of the game that open with the stylist's level. content/tables/featureOpenConfigs.txt says when, and which
// popup of the home presents them.
#pragma once
#include "engine/base/task.h"
#include "game/core/tables/feature_open_config.h"

struct Features {
  static constexpr int never = 10000;
  static int OpenLevel(FeatureID feature);  // `never` while it is switched off; -1: it needs none
  static bool IsOpen(FeatureID feature);
  // Presents what has opened with this level, once she is back home; false at once when there is nothing.
  static Task<bool> Introduce(int level);
};
