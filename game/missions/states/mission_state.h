#pragma once
#include "engine/base/enumeration.h"

// Of a client's mission. 3 stood for a state that is no longer set.
ENUM(MissionState, int, None = 0, Ready = 1, Incomplete = 2, Complete = 4, Finish = 5)
