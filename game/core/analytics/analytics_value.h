// What analytics events say: texts, whole numbers, fractions and truth values, by name.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <variant>

#include "engine/base/dict.h"

// Holds one of four kinds of value. The constructors are implicit so that parameter lists can be
// written with plain literals.
class AnalyticsValue {
 public:
  AnalyticsValue() = default;
  // A null pointer becomes an empty text, which LogEvent then sends as "none".
  AnalyticsValue(const char* text) : value_(std::string(text ? text : "")) {}
  AnalyticsValue(std::string_view text) : value_(std::string(text)) {}
  AnalyticsValue(std::string text) : value_(std::move(text)) {}
  template <class Number>
    requires std::is_arithmetic_v<Number>
  AnalyticsValue(Number number) {
    // bool has to be asked for first: it is an integral type too, and true would otherwise be kept
    // as 1.
    if constexpr (std::is_same_v<Number, bool>)
      value_ = number;
    else if constexpr (std::is_integral_v<Number>)
      value_ = static_cast<std::int64_t>(number);
    else
      value_ = static_cast<double>(number);
  }

  // Zero and false are not empty; only a text can be.
  bool IsEmpty() const;      // an empty text
  std::string Text() const;  // as it reads: "on", "12", "4.99", "True"
  void AppendJson(std::string& out) const;
  friend bool operator==(const AnalyticsValue&, const AnalyticsValue&) = default;

 private:
  // The text comes first, so a default-made value is an empty text.
  std::variant<std::string, std::int64_t, double, bool> value_;
};

using AnalyticsParameters = Dict<std::string, AnalyticsValue>;
void AppendJson(std::string& out, const AnalyticsParameters& parameters);
