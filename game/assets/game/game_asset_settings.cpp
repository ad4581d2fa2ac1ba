/*
 * Answers from the settings modules, each time with a fallback for when the module is absent, so
 * callers need no check of their own.
 */
#include "game/assets/game/game_asset_settings.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(GameAssetLogicSettings)
REGISTER_TYPE(GameAssetLogicDebugSettings)
REGISTER_TYPE(GameAssetLogicSimulationSettings)

float GameAssetLogicSettings::DetectIntervalOnConnected() {
  const auto* settings = SettingsInstance();
  // The fallback is 1 second, not the 30 that the module has by default, so without a module the
  // network is looked at more often.
  return settings ? settings->intervalOnConnected : 1;
}

float GameAssetLogicSettings::DetectIntervalOnDisconnected() {
  const auto* settings = SettingsInstance();
  return settings ? settings->intervalOnDisconnected : 1;
}

bool GameAssetLogicSettings::ShouldSendEventForGeoCode(std::string_view geoCode) {
  const auto* settings = SettingsInstance();
  // Codes are compared exactly: "us" isn't "US".
  return settings && !geoCode.empty() &&
         std::ranges::find(settings->sendEventForGeoCodes, geoCode) != settings->sendEventForGeoCodes.end();
}

bool GameAssetLogicDebugSettings::ShowProgressUI() {
  // This switch wins: showUi counts only while the debug settings are enabled.
  if (!DebugSettings::Instance().isEnabled) return false;
  const auto* settings = SettingsInstance();
  return settings && settings->showUi;
}

bool GameAssetLogicSimulationSettings::EnableSimulateNetwork() {
  const auto* settings = SimulationSettings::Instance().GetModule<GameAssetLogicSimulationSettings>();
  return settings && settings->simulateNetwork;
}

Reachability GameAssetLogicSimulationSettings::SimulateReachabilityStatus() {
  const auto* settings = SimulationSettings::Instance().GetModule<GameAssetLogicSimulationSettings>();
  return settings ? settings->simulateReachability : Reachability::ViaLocalArea;
}
