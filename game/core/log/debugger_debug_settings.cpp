/*
 * Supplies the game's log level from the settings and sets the engine's own filter from them,
 * reporting each outcome as an error line.
 */
#include "game/core/log/debugger_debug_settings.h"

#include "engine/base/type_info.h"
#include "engine/loop/run_options.h"

REGISTER_TYPE(DebuggerDebugSettings)

LogLevel DebuggerDebugSettings::LogOutputLevel() {
  const DebuggerDebugSettings* settings = SettingsInstance();
  return settings ? settings->OutputLevel : LogLevel::Info;
}

void DebuggerDebugSettings::InitEngineLogType() {
  constexpr std::string_view operation = "InitEngineLogType";
  const DebuggerDebugSettings* settings = SettingsInstance();
  // Read before the filter changes, so that the messages can name the former value.
  const LogKind former = EngineLog::Filter();
  if (!settings) return LogError("{0}: SettingsInstance is null: {1}", operation, former);
  // With the default settings a development run keeps its filter, while any other run goes on to
  // set Error.
  if (!settings->FilterEngineLog || (Options().isDevelopment && !settings->FilterEngineLogOnEditor))
    return LogError("{0}: the engine's log type stays unchanged{1}: {2}", operation,
                    settings->FilterEngineLog ? " in the editor" : "", former);
  EngineLog::SetFilter(settings->FilterEngineLogType);
  LogError("{0}: setting LogLevel = {1}, defaultLogType = {2}, filterLogType = {3}", operation,
           settings->OutputLevel, former, settings->FilterEngineLogType);
}
