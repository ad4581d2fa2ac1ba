// After a mode she is asked whether she keeps what she was dressed in, and is seen at home in it from then on.
#pragma once
#include "game/characters/role/role.h"

// `herself` wears it: a copy of her, or the figure at home. Analytics hear of the attempt in which she was dressed.
Task<> AskToKeepLook(Ref<Role> herself, std::string missionUuid);
