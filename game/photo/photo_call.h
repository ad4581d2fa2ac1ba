// Somebody calls: she is missing in a photo. A card says who it is, then they talk.
#pragma once
#include "engine/base/task.h"
#include "game/missions/client_mission.h"

Task<> AnswerCall(const ClientMission& mission);  // ends at once when there is nothing to say
