/*
 * The stages of a challenge, with explicit numbers from 0 to 4.
 */
#pragma once
#include "engine/base/enumeration.h"

ENUM(ChallengeMissionState, int, None = 0, Ready = 1, InProgress = 2, BattleFinish = 3, Complete = 4)
