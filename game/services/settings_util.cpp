/*
 * Keeps the player's choices in the saved document and puts them into effect. A switch stores its
 * value through Edit(), applies it where something has to change at once, and then reports all the
 * settings together. InitSettings does the same at the start: it applies stored values, or picks
 * them by the device's tier and stores them through the same switches.
 */
#include "game/services/settings_util.h"

#include "engine/loop/application.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/device/device_tier.h"
#include "game/core/log/log_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/game_state.h"
#include "game/services/quality_settings.h"
#include "game/sound/sound_manager.h"

START_UP_STEP("SettingsUtil.InitSettings", &SettingsUtil::InitSettings)

static const StorageData& Document() { return GameEntry::GetModule<StorageManager>().StorageData(); }
static StorageData& Edit() { return GameEntry::GetModule<StorageManager>().Edit(); }

static void Log(std::string_view key, const std::string& message) {
  LogUtil::LogInfo(typeid(SettingsUtil), key, message);
}

// What the device chooses at the start is no news.
static void SendAnalytics() {
  // While the state is None the switches that InitSettings calls stay silent. The event reads
  // every setting afresh, so a switch has to store and apply its value before it comes here.
  if (GameStateMgr::Instance().CurState == GameStateType::None) return;
  const auto text = [](bool on) { return on ? "on" : "off"; };
  GameAnalytics::LogEvent("settings_change",
                          {{"music", text(SettingsUtil::IsMusicOn())},
                           {"sound", text(SettingsUtil::IsSoundOn())},
                           {"haptics", text(SettingsUtil::IsVibrationOn())},
                           {"battery_save_mode", text(SettingsUtil::IsBatterySaveModeOn())},
                           {"high_quality", text(SettingsUtil::IsHighQualityOn())}});
}

bool SettingsUtil::IsMusicOn() { return Document().Music; }
bool SettingsUtil::IsSoundOn() { return Document().Sound; }
bool SettingsUtil::IsVibrationOn() { return Document().Vibration; }
// None, when no level is stored yet, counts as high too; only Low is off.
bool SettingsUtil::IsHighQualityOn() { return Document().QualityLevel != QualityLevel::Low; }
bool SettingsUtil::IsBatterySaveModeOn() {
  // Taken from the running frame rate, not from the document, so it changes only with
  // UpdateTargetFPS: 30 is on, 60 is off, and 0 or less is off as well.
  const int framesPerSecond = Application::TargetFrameRate();
  return framesPerSecond >= 1 && framesPerSecond <= 30;
}

void SettingsUtil::SwitchMusicOn(bool on) {
  Log("SwitchMusicOn", Format("music on: {0}", on));
  Edit().Music = on;
  on ? GameEntry::GetModule<GameSoundManager>().CancelMuteBGM()
     : GameEntry::GetModule<GameSoundManager>().MuteBGM();
  SendAnalytics();
}

void SettingsUtil::SwitchSoundOn(bool on) {
  Log("SwitchSoundOn", Format("sound on: {0}", on));
  Edit().Sound = on;
  on ? GameEntry::GetModule<GameSoundManager>().CancelMuteSFX()
     : GameEntry::GetModule<GameSoundManager>().MuteSFX();
  SendAnalytics();
}

void SettingsUtil::SwitchVibrationOn(bool on) {
  Log("SwitchVibrationOn", Format("vibration on: {0}", on));
  // Nothing has to be applied: the device's vibration service reads this flag at each call.
  Edit().Vibration = on;
  SendAnalytics();
}

void SettingsUtil::SwitchBatterySaveMode(bool on) {
  Edit().TargetFPS = on ? 30 : 60;
  // Has to come before the event, because IsBatterySaveModeOn asks the application for its rate
  // and would still report the old one.
  UpdateTargetFPS(Document().TargetFPS);
  SendAnalytics();
}

void SettingsUtil::SwitchHighQualityLevel(bool on) {
  Edit().QualityLevel = on ? QualityLevel::High : QualityLevel::Low;
  UpdateQualityLevel(Document().QualityLevel);
  SendAnalytics();
}

void SettingsUtil::InitSettings() {
  const DeviceTierLevel tier = DefaultDeviceTierManager::DetectDeviceTier();
  Log("InitSettings", Format("device tier: {0}", tier));
  const bool isGood = tier == DeviceTierLevel::Tier0;
  // A stored rate wins over the tier. Without one, any tier but Tier0 gets 30 frames and Tier0
  // gets 60; the switch stores that, so a later start finds it here.
  if (Document().TargetFPS > 0) {
    UpdateTargetFPS(Document().TargetFPS);
  } else {
    Log("InitTargetFPS", Format("set default save mode: {0}", !isGood));
    SwitchBatterySaveMode(!isGood);
  }
  // The same for quality, where None stands for nothing stored: Tier0 gets High, the others Low.
  if (Document().QualityLevel != QualityLevel::None) {
    UpdateQualityLevel(Document().QualityLevel);
  } else {
    Log("InitQualityLevel", Format("set default high quality: {0}", isGood));
    SwitchHighQualityLevel(isGood);
  }
}

void SettingsUtil::UpdateTargetFPS(int framesPerSecond) {
  Log("UpdateTargetFPS", Format("set fps: {0}", framesPerSecond));
  Application::SetTargetFrameRate(framesPerSecond);
}

void SettingsUtil::UpdateQualityLevel(QualityLevel level) {
  const QualityConfiguration* configuration = GameQualitySettings::GetConfiguration(level);
  // A level without a row leaves the drawing quality as it was, though the document keeps the
  // level.
  if (!configuration)
    return LogUtil::LogWarning(typeid(SettingsUtil), "UpdateQualityLevel",
                               Format("level: {0}, no configuration", level));
  Log("UpdateQualityLevel", Format("level: {0}, pipeline {1}", level, configuration->drawing));
  SetDrawingQuality(configuration->drawing);
}
