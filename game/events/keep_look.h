// "Keep this look?": whether she goes home in what she has just played in.
#pragma once
#include <string>

#include "engine/base/ref.h"
#include "engine/base/task.h"

class Role;

// Saves the look when she keeps it; whoever asks dresses her anew at home. Analytics hear in which attempt at a mission it was.
Task<bool> AskToKeepLook(Ref<Role> herself, std::string missionUuid);
