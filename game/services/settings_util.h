// SettingsUtil: the player's device settings. Each switch acts at once, is saved, and told to analytics.
//
// Frame rate and quality are chosen by the device until she chooses herself.
#pragma once
#include "game/core/saving/storage_data.h"

struct SettingsUtil {
  static bool IsMusicOn();
  static bool IsSoundOn();
  static bool IsVibrationOn();
  static bool IsBatterySaveModeOn();
  static bool IsHighQualityOn();

  static void SwitchMusicOn(bool on);
  static void SwitchSoundOn(bool on);
  static void SwitchVibrationOn(bool on);
  static void SwitchBatterySaveMode(bool on);
  static void SwitchHighQualityLevel(bool on);

  static void InitSettings();  // before anything is shown
  static void UpdateTargetFPS(int framesPerSecond);
  static void UpdateQualityLevel(QualityLevel level);
};
