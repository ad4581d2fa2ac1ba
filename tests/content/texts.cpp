#include <gtest/gtest.h>

#include <regex>
#include <set>

#include "tables.h"

namespace fs = std::filesystem;

constexpr const char* languages[] = {"EnglishText", "FrenchText", "GermanText", "JapaneseText", "SpainText"};

static std::multiset<std::string> Placeholders(const std::string& text) {
  static const std::regex placeholder("\\{[^}]*\\}|\\\\n");
  return {std::sregex_token_iterator(text.begin(), text.end(), placeholder), {}};
}

TEST(Texts, AreThereInEveryLanguageWithTheSamePlaceholders) {
  for (const char* table : {"multilingualConfig", "dialogMultilingualConfig"}) {
    for (const auto& [key, row] : ReadTable(table)) {
      for (const char* language : languages) {
        EXPECT_NE(row.Text(language), "") << key << " " << language;
        EXPECT_EQ(Placeholders(row.Text(language)), Placeholders(row.Text("EnglishText")))
            << key << " " << language;
      }
    }
  }
}

// The player would read the key itself. Keys that end in "_" are completed by the code.
TEST(Texts, ThatCodeAndScreensNameExist) {
  static const std::regex named("[\">](txt_[A-Za-z0-9_]*[A-Za-z0-9])[\"<]");
  for (const char* folder : {"engine", "game", "content/templates"}) {
    for (const auto& file : fs::recursive_directory_iterator(SOURCE_DIR "/" + std::string(folder))) {
      if (!file.is_regular_file()) continue;
      const std::string text = ReadText(file.path());
      for (std::sregex_iterator match(text.begin(), text.end(), named), end; match != end; ++match) {
        const std::string key = (*match)[1];
        EXPECT_TRUE(Has("multilingualConfig", key) || Has("dialogMultilingualConfig", key))
            << file.path() << ": " << key;
      }
    }
  }
}
