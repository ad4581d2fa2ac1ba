#include "game/services/settings_util.h"

#include "engine/loop/application.h"
#include "game/core/device_tier.h"
#include "game/core/game_entry.h"
#include "game/core/log_util.h"

START_UP_STEP("SettingsUtil.InitSettings", &Game::Settings::SettingsUtil::InitSettings)

namespace Game::Settings {

void SettingsUtil::InitSettings() {
  const Qz::DeviceTier::DeviceTierLevel tier = Qz::DeviceTier::DefaultDeviceTierManager::DetectDeviceTier();
  LogUtil::LogInfo(typeid(SettingsUtil), "InitSettings", Format("device tier: {0}", tier));
  UpdateTargetFPS(tier == Qz::DeviceTier::DeviceTierLevel::Tier0 ? 60 : 30);
}

void SettingsUtil::UpdateTargetFPS(int framesPerSecond) {
  LogUtil::LogInfo(typeid(SettingsUtil), "UpdateTargetFPS", Format("set fps: {0}", framesPerSecond));
  Application::SetTargetFrameRate(framesPerSecond);
}

}  // namespace Game::Settings
