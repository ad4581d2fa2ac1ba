// GameAnalyticsUtil: what the analytics services ask of the values that they are given.
#pragma once
#include <string>
#include <string_view>
#include <vector>

struct GameAnalyticsUtil {
  static constexpr int maximumLength = 92;  // of a parameter's value, in characters
  // Pieces of that length in order; the last one may be shorter. Never none.
  static std::vector<std::string> SplitParamValue(std::string_view value, int length = maximumLength);
};
