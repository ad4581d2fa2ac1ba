// The score show: the view glides along the stage, each strikes a pose, and her points fly into her card. In the last round two
// are left, side by side, and one steps forward.
#pragma once
#include "game/events/top_stylist/top_stylist_battle.h"

struct TopStylistShow {
  // `dressing` ends when her rivals are ready. False: the round couldn't be judged. The stage stays as it is then.
  static Task<bool> Play(Ref<TopStylistBattle> battle, Task<> dressing);
};
