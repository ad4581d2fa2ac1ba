// ENUM(Quality, int, None = 0, Low = 1): an enumeration whose values know their names at run time, for
// tables, saved documents, texts and debug pages. Declare it in a namespace, not inside a class.
#pragma once
#include <string>
#include <string_view>
#include <utility>
#include <vector>

#define ENUM(Name, Number, ...)             \
  enum class Name : Number { __VA_ARGS__ }; \
  constexpr const char* EnumText(Name) { return #__VA_ARGS__; }

// Name and value of every member, in the order written.
const std::vector<std::pair<std::string, long long>>& Enumerators(const char* enumText);
std::string EnumName(const char* enumText, long long value);  // the number when no member has it
// From a member's name (case-sensitive) or a number. False when it is neither.
bool EnumValue(const char* enumText, std::string_view text, long long& value);

template <class E>
std::string NameOf(E value) {
  return EnumName(EnumText(value), static_cast<long long>(value));
}
template <class E>
bool ParseEnum(std::string_view text, E& value) {
  long long number = 0;
  const bool isKnown = EnumValue(EnumText(E()), text, number);
  value = static_cast<E>(number);
  return isKnown;
}
template <class E>
std::vector<E> AllOf() {
  std::vector<E> values;
  for (const auto& enumerator : Enumerators(EnumText(E())))
    values.push_back(static_cast<E>(enumerator.second));
  return values;
}
