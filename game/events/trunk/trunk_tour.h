// TrunkTour: what she is told when she sees the trunk for the first time.
#pragma once
#include "game/tutorial/feature_tour.h"

struct TrunkTour {
  static Task<> Show(Ref<UIPanel> panel);  // ends at once when she knows it
};
