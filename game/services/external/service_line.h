// ServiceLine: the way to the services of the game's publisher.
//
// A development run without --services has none: everything that only a phone has is simulated then, by the settings of
// simulation_settings.json. All who stand in for something ask IsSimulated.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "engine/device/web.h"
#include "game/core/tables/settings.h"

struct ServiceSettings : GameSettingsModule<ServiceSettings> {
  std::string address;  // of the services, for phones
  RECORD_OF(SettingsModule, address)
};

struct ServiceLine {
  static bool IsSimulated();
  static const std::string& Address();  // without a slash at its end; empty: there is none
  static Task<WebAnswer> Ask(std::string path, std::string body = {});

  static std::string Checked(std::string address);  // empty unless it is safe: https, or this machine
};
