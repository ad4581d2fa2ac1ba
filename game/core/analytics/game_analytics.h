// GameAnalytics: what the game tells about how it is played. Every event leaves through here; whoever sends it on
// listens to OnEvent.
//
//   GameAnalytics::LogEvent("shop_entered", {{"shop_name", name}, {"visits", 3}});
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/base/dict.h"
#include "engine/base/event.h"

// A text, a whole number, a fraction or a truth value.
class AnalyticsValue {
 public:
  AnalyticsValue() = default;
  AnalyticsValue(const char* text) : value_(std::string(text ? text : "")) {}
  AnalyticsValue(std::string_view text) : value_(std::string(text)) {}
  AnalyticsValue(std::string text) : value_(std::move(text)) {}
  template <class Number>
    requires std::is_arithmetic_v<Number>
  AnalyticsValue(Number number) {
    if constexpr (std::is_same_v<Number, bool>)
      value_ = number;
    else if constexpr (std::is_integral_v<Number>)
      value_ = static_cast<std::int64_t>(number);
    else
      value_ = static_cast<double>(number);
  }

  bool IsEmpty() const;      // an empty text
  std::string Text() const;  // as it reads: "on", "12", "4.99", "True"
  void AppendJson(std::string& out) const;
  friend bool operator==(const AnalyticsValue&, const AnalyticsValue&) = default;

 private:
  std::variant<std::string, std::int64_t, double, bool> value_;
};

struct GameAnalytics {
  using Parameters = Dict<std::string, AnalyticsValue>;

  // An empty text goes out as "none".
  static void LogEvent(const std::string& eventName, Parameters eventParams = {});
  static Event<const std::string&, const Parameters&>& OnEvent();
};
