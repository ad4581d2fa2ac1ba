// FirstWeekTour: what she is told when she sees the first week for the first time, up to her first present.
#pragma once
#include "game/tutorial/feature_tour.h"

struct FirstWeekTour {
  static bool IsWanted() { return FeatureTour::IsWanted(); }
  static Task<> Show(Ref<UIPanel> popup);
  static void OnFirstPresent();
};
