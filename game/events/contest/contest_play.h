// A contest from its card to the way home: she walks to the studio, is dressed, chooses a pose, and shows herself on the runway.
// Whatever fails on the way ends at home, and the contest can be played again.
#pragma once
#include "game/events/contest/contest_mission.h"

class Role;
class SceneObject;

Task<> PlayContest(Ref<ContestMission> contest);

// Runway and poses are fetched, for the vote as well. Until they are on the phone, the pressed button says so.
bool IsRunwayHere(SceneObject& button);

// The longer way home, for a contest that doesn't end on its page: her copy leaves the stage, one sees her come in, and what
// waits for her at home may come.
Task<> WalkHomeFromContest(Ref<Role> herself);
