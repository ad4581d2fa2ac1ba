#include "game/services/settings_util.h"

#include "engine/draw/quality.h"
#include "engine/loop/application.h"
#include "game/core/device/device_tier.h"
#include "game/core/log/log_util.h"
#include "game/core/start/game_entry.h"

START_UP_STEP("SettingsUtil.InitSettings", &SettingsUtil::InitSettings)

void SettingsUtil::InitSettings() {
  const DeviceTierLevel tier = DefaultDeviceTierManager::DetectDeviceTier();
  LogUtil::LogInfo(typeid(SettingsUtil), "InitSettings", Format("device tier: {0}", tier));
  const bool isGood = tier == DeviceTierLevel::Tier0;
  UpdateTargetFPS(isGood ? 60 : 30);
  UpdateQualityLevel(isGood ? QualityLevel::High : QualityLevel::Low);
}

void SettingsUtil::UpdateTargetFPS(int framesPerSecond) {
  LogUtil::LogInfo(typeid(SettingsUtil), "UpdateTargetFPS", Format("set fps: {0}", framesPerSecond));
  Application::SetTargetFrameRate(framesPerSecond);
}

void SettingsUtil::UpdateQualityLevel(QualityLevel level) {
  SetDrawingQuality(level == QualityLevel::Low ? DrawingQuality::Low : DrawingQuality::High);
}
