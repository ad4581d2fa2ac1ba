// Nico, who runs the show, calls: something has gone wrong again. He does so before each walk, until she has walked that day.
#pragma once
#include "game/events/contest/contest_mission.h"

Task<> AnswerNico(Ref<ContestMission> contest);  // ends at once when he doesn't call, or can't
