// DailyQuestTour: what she is told when she sees her tasks for the first time. The first of them is the tour itself: it is done
// with its end, however that comes.
#pragma once
#include "game/tutorial/feature_tour.h"

struct DailyQuestTour {
  static Task<> Show(Ref<UIPanel> popup);  // ends at once when she knows it
};
