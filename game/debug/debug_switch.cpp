/*
 * Ties a bool of the game to a toggle, which is loaded through IsKeptOn when the row is built and
 * saved at each change if it has a key.
 */
#include "game/debug/debug_switch.h"

#include "engine/device/preferences.h"
#include "game/debug/game_debug_module.h"

bool IsKeptOn(const char* key) { return GameDebugModule::DebugEnable() && Preferences::GetInt(key) == 1; }

// The bool is captured by reference, so it has to outlive the row. With a key, its present value
// is overwritten here.
Ref<DebugLayerToggleData> DebugSwitch(const char* label, bool& isOn, const char* key) {
  if (key) isOn = IsKeptOn(key);
  return MakeRef<DebugLayerToggleData>(
      label, [&isOn] { return isOn; },
      [&isOn, key](bool turnedOn) {
        isOn = turnedOn;
        if (!key) return;
        Preferences::SetInt(key, turnedOn);
        Preferences::Save();
      });
}
