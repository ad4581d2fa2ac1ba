#pragma once
#include "engine/base/task.h"

// The next battle, from the start button to her way home. It always ends there.
Task<> PlayTopStylist();
