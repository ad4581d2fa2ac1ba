// A battle of the Look of the Day from its card to the way home: she walks to the studio, is dressed, meets her rival, and
// plays on or goes home. Whatever fails on the way ends at home, and the battle can be played again.
#pragma once
#include "engine/base/task.h"

Task<> PlayChallenge();
