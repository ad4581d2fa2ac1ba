// Texts: Format("{0} of {1:00}", name, 7) and the few helpers that the game needs around it.
//
// After the colon of a placeholder: 00, 000 (least digits), 0.0 or .0 (decimals), f2 (decimals), n1 (decimals,
// thousands in groups), d4 (least digits), p1 (per cent), x2 (hexadecimal). "{{" and "}}" are braces. A
// placeholder without its argument throws. Results never depend on the machine's language: halves round
// away from zero, enumerations print their names, truth values True and False, an absent text nothing.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <type_traits>
#include <vector>

struct FormatArgument {
  enum Kind : char { None, Signed, Unsigned, Float, Double, Bool, Text, Enumeration } kind = None;
  union {
    long long integer;
    unsigned long long natural;
    float single;
    double real;
    std::string_view text;
    struct {
      long long value;
      const char* names;
    } enumeration;
  };
  FormatArgument() : integer(0) {}
  FormatArgument(bool v) : kind(Bool), integer(v) {}
  FormatArgument(int v) : kind(Signed), integer(v) {}
  FormatArgument(long v) : kind(Signed), integer(v) {}
  FormatArgument(long long v) : kind(Signed), integer(v) {}
  FormatArgument(unsigned v) : kind(Unsigned), natural(v) {}
  FormatArgument(unsigned long v) : kind(Unsigned), natural(v) {}
  FormatArgument(unsigned long long v) : kind(Unsigned), natural(v) {}
  FormatArgument(float v) : kind(Float), single(v) {}
  FormatArgument(double v) : kind(Double), real(v) {}
  FormatArgument(const char* v) : kind(Text), text(v ? v : "") {}
  FormatArgument(std::string_view v) : kind(Text), text(v) {}
  FormatArgument(const std::string& v) : kind(Text), text(v) {}
  template <class E>
  requires std::is_enum_v<E> FormatArgument(E v) : kind(Signed), integer(static_cast<long long>(v)) {
    if constexpr (requires { EnumText(v); }) {
      kind = Enumeration;
      enumeration = {static_cast<long long>(v), EnumText(v)};
    }
  }
  FormatArgument(const void*) = delete;  // no pointer by accident, and none turned into a truth value
};

std::string FormatArguments(std::string_view text, const FormatArgument* arguments, int count);

template <class... Arguments>
std::string Format(std::string_view text, const Arguments&... arguments) {
  const FormatArgument all[] = {FormatArgument(arguments)..., FormatArgument()};
  return FormatArguments(text, all, sizeof...(arguments));
}

std::string_view Trim(std::string_view text);
std::vector<std::string> Split(std::string_view text, char separator);  // "" gives one empty part
std::string Join(const std::vector<std::string>& parts, std::string_view separator);
std::string Replace(std::string_view text, std::string_view what, std::string_view with);
bool MatchesAnywhere(std::string_view text, const std::string& regularExpression);

// The whole text must be a number, white space around it aside. Thousands may stand in groups on request.
bool ParseInt(std::string_view text, std::int64_t& out, bool groups = false);
bool ParseFloat(std::string_view text, double& out, bool groups = false);
bool ParseFloat(std::string_view text, float& out, bool groups = false);
