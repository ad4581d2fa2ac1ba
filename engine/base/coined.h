// Coined: a value of an enumeration that its own area brings, so that no shared list has to name it. Tables and texts may name
// it like any other, and its number, which saved games hold, follows from its name:
//
//   struct Rain {
//     static constexpr auto type = Coined<GameEventType, "Rain">();
//   };
#pragma once
#include <cstdint>

#include "engine/base/enumeration.h"

template <std::size_t size>
struct CoinedName {
  char letters[size];
  constexpr CoinedName(const char (&text)[size]) {
    for (std::size_t i = 0; i < size; ++i) letters[i] = text[i];
  }
  constexpr std::string_view Text() const { return {letters, size - 1}; }
  constexpr int Number() const {
    std::uint32_t number = 2166136261u;
    for (const char letter : Text()) number = (number ^ static_cast<unsigned char>(letter)) * 16777619u;
    return static_cast<int>((number & 0x3fffffff) | 0x40000000);  // beyond all that are counted by hand
  }
};

bool AddEnumerator(const char* enumText, std::string_view name, long long value);  // before main begins

template <class E, CoinedName name>
inline const bool isCoined = AddEnumerator(EnumText(E()), name.Text(), name.Number());

template <class E, CoinedName name>
constexpr E Coined() {
  static_cast<void>(&isCoined<E, name>);  // whoever uses the value thereby adds its name
  return E(name.Number());
}

template <class E>
constexpr bool IsCoined(E value) {
  return static_cast<long long>(value) >= 0x40000000;
}
