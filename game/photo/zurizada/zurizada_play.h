// A round of What I wear today from its card to the way home: she walks to the studio, is dressed, shows herself, and plays on
// or goes home. After the last round she brings a photo of it. Whatever fails on the way ends at home, and the round can be
// played again.
#pragma once
#include "engine/base/task.h"

Task<> PlayWhatIWearToday();
