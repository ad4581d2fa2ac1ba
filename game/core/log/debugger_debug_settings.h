// What the log of this build lets through.
#pragma once
#include "engine/base/log.h"
#include "game/core/log/log_util.h"
#include "game/core/tables/settings.h"

struct DebuggerDebugSettings : DebugSettingsModule<DebuggerDebugSettings> {
  LogLevel OutputLevel = LogLevel::Info;
  bool FilterEngineLog = true;
  LogKind FilterEngineLogType = LogKind::Error;
  bool FilterEngineLogOnEditor = false;  // also in a development run
  RECORD_OF(SettingsModule, OutputLevel, FilterEngineLog, FilterEngineLogType, FilterEngineLogOnEditor)

  static LogLevel LogOutputLevel();  // Info without settings
  static void InitEngineLogType();   // quiets the engine's own messages on a phone
};
