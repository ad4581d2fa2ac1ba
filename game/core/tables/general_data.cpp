/*
 * Answers typed questions from a map of key to text, which All copies from the static table at the
 * first question and keeps until the next RuntimeResetter::InitOnLoad. The getters reach it
 * through ValueOf and convert the text again at each call. A number that can't be read gives the
 * default or 0 without a log.
 */
#include "game/core/tables/general_data.h"

#include <limits>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/loop/run_options.h"
#include "game/core/start/singleton.h"

REGISTER_TYPE(GeneralDataConfig)
REGISTER_TYPE(GeneralDataConfigJson)

namespace {

using Values = Dict<std::string, std::string>;
Values values;
bool isLoaded = false;

const Values& All() {
  if (isLoaded) return values;
  // Set before the table is read, so a question asked during Init doesn't start a second load.
  isLoaded = true;
  values.clear();
  // InitOnLoad takes the registrations out of its table, so each load has to register again.
  RuntimeResetter::Register("GeneralDataMgr", [] { isLoaded = false; });
  for (const auto& [key, row] : StaticDataService<GeneralDataConfigJson>::Instance().Init().generalDataConfig)
    values[key] = row.Value;
  return values;
}

const std::string& ValueOf(std::string_view key) {
  // Static, because the function returns a reference to it when the key is missing.
  static const std::string none;
  const std::string* value = All().Find(key);
  return value ? *value : none;
}

int ToInt(std::string_view text, bool groups, int otherwise) {
  // Parsed in 64 bits so that the range can be tested: "3000000000" is read, doesn't fit an int
  // and gives `otherwise`.
  std::int64_t number;
  const bool fits = ParseInt(text, number, groups) && number >= std::numeric_limits<int>::min() &&
                    number <= std::numeric_limits<int>::max();
  return fits ? static_cast<int>(number) : otherwise;
}

float ToFloat(std::string_view text, bool groups) {
  float number;
  return ParseFloat(text, number, groups) ? number : 0;
}

template <class T, class Convert>
std::optional<std::vector<T>> Pieces(std::string_view key, char separator, Convert convert) {
  const std::string& text = ValueOf(key);
  // A missing key and an empty value look the same here, and neither gives an empty list. With ','
  // GetIntArray turns "3,x,5" into 3, 0, 5.
  if (text.empty()) return std::nullopt;
  std::vector<T> pieces;
  for (const std::string& piece : Split(text, separator)) pieces.push_back(convert(piece));
  return pieces;
}

}  // namespace

bool GeneralDataMgr::HasKey(std::string_view key) { return All().contains(key); }

std::string GeneralDataMgr::GetString(std::string_view key) {
  if (Options().isDevelopment && !HasKey(key)) LogError("The general table has no key {0}.", key);
  return ValueOf(key);
}

int GeneralDataMgr::GetInt(std::string_view key, int defaultVal) {
  // The default also stands in for a value that is empty, no number or too large.
  return ToInt(ValueOf(key), true, defaultVal);
}

float GeneralDataMgr::GetFloat(std::string_view key) { return ToFloat(ValueOf(key), true); }

std::optional<std::vector<std::string>> GeneralDataMgr::GetStringArray(std::string_view key, char separator) {
  return Pieces<std::string>(key, separator, [](const std::string& piece) { return piece; });
}

// Groups would read "1,500" as one number where the comma separates two.
std::optional<std::vector<int>> GeneralDataMgr::GetIntArray(std::string_view key, char separator) {
  return Pieces<int>(key, separator, [](const std::string& piece) { return ToInt(piece, false, 0); });
}

std::optional<std::vector<float>> GeneralDataMgr::GetFloatArray(std::string_view key, char separator) {
  return Pieces<float>(key, separator, [](const std::string& piece) { return ToFloat(piece, false); });
}
