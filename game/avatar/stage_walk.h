// The player's own steps between the home and the dress-up. She never gets far: the cover of the stage hides the rest.
#pragma once
#include "game/characters/role/role.h"

Task<> WalkOff(Ref<Role> role);  // ends behind the cover, with her back in her place
Task<> WalkOn(Ref<Role> role);   // to her place, from where she went
