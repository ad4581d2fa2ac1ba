// GeneralDataMgr: the numbers and texts that tune the rules, by key, from the general table.
//
//   GeneralDataMgr::GetInt("Energy_Max", 5)
//
// A missing key answers the default, or an empty text.
#pragma once
#include <optional>
#include <string>
#include <string_view>
#include <vector>

#include "game/core/tables/static_data.h"

struct GeneralDataConfig : GameStaticData {
  std::string Value;
  RECORD_OF(GameStaticData, Value)
};
struct GeneralDataConfigJson {
  Dict<std::string, GeneralDataConfig> generalDataConfig;
  RECORD(generalDataConfig)
};

// The table is read once, at the first question.
struct GeneralDataMgr {
  static bool HasKey(std::string_view key);            // also when its value is empty
  static std::string GetString(std::string_view key);  // a development run logs a missing key
  static int GetInt(std::string_view key, int defaultVal = 0);
  static float GetFloat(std::string_view key);

  // Nothing when the value is missing or empty. A piece that is no number counts as 0.
  static std::optional<std::vector<std::string>> GetStringArray(std::string_view key, char separator);
  static std::optional<std::vector<int>> GetIntArray(std::string_view key, char separator);
  static std::optional<std::vector<float>> GetFloatArray(std::string_view key, char separator);
};
