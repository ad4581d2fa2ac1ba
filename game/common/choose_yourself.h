// The first minute of a new player: she says which of three faces is hers, and dresses herself. It ends at home, where
// she stands as she was dressed.
#pragma once
#include "engine/base/task.h"

Task<> ChooseYourself();
