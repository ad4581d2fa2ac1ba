// A mission from the card to the way home: the client comes, is dressed, judged and thanked. Whatever fails on the way
// ends at home, with the mission as it was.
#pragma once
#include <string>

#include "engine/base/task.h"

Task<> PlayMission(std::string id);
