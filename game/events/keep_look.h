// After a mode she is asked whether she keeps what she was dressed in, and is seen at home in it from then on.
#pragma once
#include "game/characters/role/role.h"

Task<> AskToKeepLook(Ref<Role> herself);  // `herself` wears it: a copy of her, or the figure at home
