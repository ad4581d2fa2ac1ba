// When, and with which version of the saved document, this player began. A part of the saved document.
#pragma once
#include <cstdint>
#include <string>

#include "engine/base/record.h"
#include "game/core/log/log_util.h"

struct InstallationSaveData : ILogTarget {
  static constexpr int FIRST_VERSION = 12;  // documents before it have no such record

  int installVersion = 0;
  std::int64_t installTimeTicks = 0;
  SAVED_RECORD(installVersion, installTimeTicks)

  void Init();  // fills a record that is still empty; then GameGlobalUtil::IsNewInstallation is true
  std::string ToString() const;
};
