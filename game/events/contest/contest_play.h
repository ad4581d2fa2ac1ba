// A contest from its card to the way home: she walks to the studio, is dressed, chooses a pose, and shows herself on the runway.
// Whatever fails on the way ends at home, and the contest can be played again.
#pragma once
#include "game/events/contest/contest_mission.h"

Task<> PlayContest(Ref<ContestMission> contest);
