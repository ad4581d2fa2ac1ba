// SettingsUtil: the player's device settings. So far what the device alone decides when the game starts.
#pragma once

namespace Game::Settings {

struct SettingsUtil {
  static void InitSettings();  // good phones draw 60 frames a second, others save their battery with 30
  static void UpdateTargetFPS(int framesPerSecond);
};

}  // namespace Game::Settings
