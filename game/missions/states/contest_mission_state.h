#pragma once
#include "engine/base/enumeration.h"

// Of the player's entry in a fashion contest.
ENUM(ContestMissionState, int, None = 0, Ready = 1, InVoting = 2, Complete = 3, Over = 4)
