// What a garment's line says about things that come with it while it is worn:
//   wings                      a pair of them; the ribbon that holds them has the colour Dress_wing and goes with them
//   room=Tulle:4,Culottes:3    how much further it keeps from such pieces, by a part of their ids
#pragma once
#include "game/characters/figure/extra_configs.h"
#include "tools/tailor/table/description.h"

void AddExtras(ExtraConfigs& to, const Description& garment);
