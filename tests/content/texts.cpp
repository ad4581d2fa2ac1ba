/*
 * Searches the sources and templates for text keys, in quotes or between tags, and fails with file
 * and line for a key that the built text tables lack.
 */
#include <gtest/gtest.h>

#include <regex>

#include "tables.h"
#include "tests/source_folder.h"

namespace fs = std::filesystem;

// The player would read the key itself. Keys that end in "_" are completed by the code.
TEST(Texts, ThatCodeAndScreensNameExist) {
  static const std::regex named("[\">](txt_[A-Za-z0-9_]*[A-Za-z0-9])[\"<]");
  for (const char* folder : {"engine", "game", "content/templates"}) {
    for (const auto& file : fs::recursive_directory_iterator(SourceFile("/") + std::string(folder))) {
      if (!file.is_regular_file()) continue;
      const std::string text = ReadText(file.path());
      for (std::sregex_iterator match(text.begin(), text.end(), named), end; match != end; ++match) {
        const std::string key = (*match)[1];
        // The match begins at the quote, so in key="txt_a" the four characters before it are key=.
        // Such a key must be in multilingualConfig; others may be in the dialog table instead.
        const bool isShown = text.substr(std::size_t(match->position()) - 4, 4) == "key=";  // nobody says it
        EXPECT_TRUE(Has("multilingualConfig", key) || (!isShown && Has("dialogMultilingualConfig", key)))
            << file.path().string() << ":"
            << std::count(text.begin(), text.begin() + match->position(), '\n') + 1 << ": there is no text "
            << key;
      }
    }
  }
}
