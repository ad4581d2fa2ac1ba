// LogUtil: the game's log. Each line says which part of the game wrote it:
//
//   LogUtil::LogInfo(this, "OnModuleStart", "done");    // in a class that is an ILogTarget
//     [Game Wardrobe]<Info> GameWardrobeModule->OnModuleStart: done
//   LogUtil::LogWarning(typeid(ScoreManager), "GetStar", Format("no score for {0}", id));
//   LogUtil::LogError("[Shop]", "no items");             // a tag of one's own
//   LogUtil::LogInfo("as it stands");
//
// Lines below the level of the debug settings are dropped.
#pragma once
#include <string>
#include <string_view>
#include <typeinfo>

#include "engine/base/enumeration.h"
#include "engine/base/text.h"

ENUM(LogLevel, int, Verbose = 0, Trace = 1, Debug = 2, Info = 3, Warning = 4, Error = 5, Fatal = 6, Off = 7)

class ILogTarget {  // a class that logs under its own name
 public:
  virtual ~ILogTarget() = default;
};

class LogSource {
 public:
  LogSource(std::string_view tag) : tag_(tag) {}
  LogSource(const char* tag) : tag_(tag) {}
  LogSource(const ILogTarget* target) : type_(target ? &typeid(*target) : &typeid(ILogTarget)) {}
  LogSource(const std::type_info& type) : type_(&type) {}

 private:
  friend class LogUtil;
  std::string_view tag_;
  const std::type_info* type_ = nullptr;
};

class LogUtil {
 public:
  static void Log(LogLevel level, std::string_view message);
  static void Log(LogLevel level, const LogSource& source, std::string_view message);
  static void Log(LogLevel level, const LogSource& source, std::string_view key, std::string_view message);

  template <class... Parts>
  static void LogVerbose(const Parts&... parts) {
    Log(LogLevel::Verbose, parts...);
  }
  template <class... Parts>
  static void LogTrace(const Parts&... parts) {
    Log(LogLevel::Trace, parts...);
  }
  template <class... Parts>
  static void LogDebug(const Parts&... parts) {
    Log(LogLevel::Debug, parts...);
  }
  template <class... Parts>
  static void LogInfo(const Parts&... parts) {
    Log(LogLevel::Info, parts...);
  }
  template <class... Parts>
  static void LogWarning(const Parts&... parts) {
    Log(LogLevel::Warning, parts...);
  }
  template <class... Parts>
  static void LogError(const Parts&... parts) {
    Log(LogLevel::Error, parts...);
  }
  template <class... Parts>
  static void LogFatal(const Parts&... parts) {
    Log(LogLevel::Fatal, parts...);
  }

  static void SetLogOutputLevel(LogLevel level);
  static bool IsShown(LogLevel level);                        // before a message that costs much to write
  static std::string NamespaceToTag(std::string_view space);  // "Game.FTUE.NewFtue" is "[Game FTUE/NewFtue]"

  // Items for a message: "a, b" and, of a map, "{a: 1}, {b: 2}".
  template <class Items>
  static std::string ToLogString(const Items& items, std::string_view separator) {
    return ToLogString(items, separator, [](const auto& item) {
      if constexpr (requires { item.second; })
        return Format("{{{0}: {1}}}", item.first, item.second);
      else
        return Format("{0}", item);
    });
  }
  template <class Items, class ToText>
  static std::string ToLogString(const Items& items, std::string_view separator, ToText toText) {
    std::vector<std::string> texts;
    for (const auto& item : items) texts.push_back(toText(item));
    return Join(texts, separator);
  }
};
