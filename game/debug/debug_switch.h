// A switch of the debug panel for a value that the game looks at. With a key it is kept for the next start, which reads it
// only while debugging is on.
#pragma once
#include "game/debug/debug_layer_config.h"

Ref<DebugLayerToggleData> DebugSwitch(const char* label, bool& isOn, const char* key = nullptr);

bool IsKeptOn(const char* key);
