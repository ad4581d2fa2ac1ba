// All texts of the game, from sheets with one column for each language.
#include <algorithm>
#include <filesystem>
#include <regex>
#include <set>

#include "engine/base/text.h"
#include "tables.h"

namespace fs = std::filesystem;

// What can't be seen in a source is written so that it can: "\-" is a soft hyphen. French sets a narrow
// space that never breaks before its high marks, where the source has a plain one.
static std::string Typeset(std::string text, bool french) {
  text = Replace(text, "\\-", "\u00AD");
  if (!french) return text;
  for (const std::string mark : {"?", "!", ":", ";", "»"}) text = Replace(text, " " + mark, "\u202F" + mark);
  return Replace(text, "« ", "«\u202F");
}

// "{0}" and line breaks: what the game fills in has to find its place in every language.
static std::multiset<std::string> Placeholders(const std::string& text) {
  static const std::regex placeholder("\\{[^}]*\\}|\\\\n");
  return {std::sregex_token_iterator(text.begin(), text.end(), placeholder), {}};
}

void AddText(Tables& tables, const std::string& table, const std::string& key, const SheetRow& row) {
  constexpr std::pair<const char*, const char*> columns[] = {{"English", "EnglishText"},
                                                             {"French", "FrenchText"},
                                                             {"German", "GermanText"},
                                                             {"Japanese", "JapaneseText"},
                                                             {"Spanish", "SpainText"}};
  JsonValue& out = tables.Add(table, key, row);
  for (const auto& [language, field] : columns) {
    if (row[language].empty()) row.Fail(std::string("no text in ") + language);
    if (Placeholders(row[language]) != Placeholders(row["English"]))
      row.Fail(std::string(language) + " has other placeholders than English");
    out[field] = TextValue(Typeset(row[language], language == std::string("French")));
  }
}

void AddTexts(Tables& tables, const std::string& folder) {
  std::vector<std::string> files;
  for (const auto& entry : fs::recursive_directory_iterator(folder)) {
    if (entry.path().extension() == ".txt") files.push_back(entry.path());
  }
  std::ranges::sort(files);
  for (const std::string& file : files) {
    // What people say in scenes has a table of its own.
    const bool dialogue = fs::path(file).stem() == "dialogue";
    for (const SheetRow& row : ReadSheet(file, {"key", "English", "French", "German", "Japanese", "Spanish"}))
      AddText(tables, dialogue ? "dialogMultilingualConfig" : "multilingualConfig", row["key"], row);
  }
}
