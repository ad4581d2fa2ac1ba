/*
 * Drops lines below the output level, puts a tag and the level before the rest, and writes them to
 * the engine's log. The overloads with a source build the text and end in the plain one, which
 * picks the channel.
 */
#include "game/core/log/log_util.h"

#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/loop/run_options.h"
#include "game/core/log/debugger_debug_settings.h"
#include "game/core/log/type_name.h"
#include "game/core/start/singleton.h"

namespace {

// Read from the settings at first use and then kept, so SetLogOutputLevel holds until the resetter
// empties it; the next use reads the settings again.
LogLevel& OutputLevel() {
  static std::optional<LogLevel> level;
  if (!level) {
    level = DebuggerDebugSettings::LogOutputLevel();
    RuntimeResetter::Register("LogUtil", [] { level.reset(); });
  }
  return *level;
}

// Phones keep only errors of an app, so there every line is one.
LogKind ChannelOf(LogLevel level) {
  // In development Debug goes to Log, Info and Warning to Warning, Error and Fatal to Error.
  if (!Options().isDevelopment || level >= LogLevel::Error) return LogKind::Error;
  return level >= LogLevel::Info ? LogKind::Warning : LogKind::Log;
}

}  // namespace

void LogUtil::Log(LogLevel level, std::string_view message) {
  if (level >= OutputLevel()) EngineLog::Write(ChannelOf(level), message);
}

void LogUtil::Log(LogLevel level, const LogSource& source, std::string_view message) {
  if (level < OutputLevel()) return;
  if (source.type_)
    Log(level, source, {}, message);
  else
    Log(level, Format("{0}<{1}> {2}", source.tag_, level, message));
}

void LogUtil::Log(LogLevel level, const LogSource& source, std::string_view key, std::string_view message) {
  // Checked before formatting, so that a dropped line costs no text.
  if (level < OutputLevel()) return;
  if (!source.type_) return Log(level, Format("{0}<{1}> {2}: {3}", source.tag_, level, key, message));
  const TypeNameParts type = SplitTypeName(*source.type_);
  Log(level, Format("{0}<{1}> {2}{3}{4}: {5}", NamespaceToTag(type.space), level, type.name,
                    key.empty() ? "" : "->", key, message));
}

void LogUtil::SetLogOutputLevel(LogLevel level) { OutputLevel() = level; }
bool LogUtil::IsShown(LogLevel level) { return level >= OutputLevel(); }

// Joins up to three parts and drops the rest: "A.B.C.D" gives "[A B/C]", an empty namespace "[Qz
// Default]". Each result is kept for the next call.
std::string LogUtil::NamespaceToTag(std::string_view space) {
  static Dict<std::string, std::string> tags;
  if (const std::string* known = tags.Find(space)) return *known;
  std::string tag;
  int count = 0;
  for (const std::string& part : Split(space, '.')) {
    if (part.empty() || count == 3) continue;
    tag += count == 0 ? "" : count == 1 ? " " : "/";
    tag += part;
    ++count;
  }
  return tags[space] = "[" + (tag.empty() ? "Qz Default" : tag) + "]";
}
