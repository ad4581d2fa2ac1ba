// TrailTour: the hand shows her once how a free present is taken. It comes for who is `inGuide` (progress_shop_module.h).
#pragma once
#include "engine/base/task.h"

struct TrailTour {
  static Task<> Run();  // over the open trail; ends in any case, also with it
};
