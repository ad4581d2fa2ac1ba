// Settings of the game's asset logic.
#pragma once
#include <string>
#include <string_view>
#include <vector>

#include "engine/device/reachability.h"
#include "game/core/tables/settings.h"

struct GameAssetLogicSettings : GameSettingsModule<GameAssetLogicSettings> {
  float intervalOnConnected = 30, intervalOnDisconnected = 1;  // seconds between looks at the network
  std::vector<std::string> sendEventForGeoCodes = {"US"};      // countries whose downloads are reported
  std::string remotePlace;                                     // the address of downloads, for phones
  RECORD_OF(SettingsModule, intervalOnConnected, intervalOnDisconnected, sendEventForGeoCodes, remotePlace)

  static float DetectIntervalOnConnected();
  static float DetectIntervalOnDisconnected();
  static bool ShouldSendEventForGeoCode(std::string_view geoCode);
};

struct GameAssetLogicDebugSettings : DebugSettingsModule<GameAssetLogicDebugSettings> {
  bool showUi = true;  // the lines of downloads and loads in the debug overlay
  RECORD_OF(SettingsModule, showUi)

  static bool ShowProgressUI();
};

struct GameAssetLogicSimulationSettings : SimulationSettingsModule<GameAssetLogicSimulationSettings> {
  bool simulateNetwork = false;
  Reachability simulateReachability = Reachability::ViaLocalArea;
  RECORD_OF(SettingsModule, simulateNetwork, simulateReachability)

  static bool EnableSimulateNetwork();
  static Reachability SimulateReachabilityStatus();
};
