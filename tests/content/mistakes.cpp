// A mistake in a sheet is told with its place.
#include <gtest/gtest.h>

#include <fstream>

#include "engine/base/text.h"
#include "tables.h"
#include "tests/source_folder.h"

namespace fs = std::filesystem;

TEST(Sheets, MistakesNameFileAndLine) {
  struct Case {
    const char *file, *line, *problem;
  };
  // Each line holds a mistake and is added to the end of its sheet; the last string is a part of
  // the message that must be told.
  const Case cases[] = {
      {"wardrobe/offers.txt", "0.8 | 0.9", "2 cells, but 4 columns"},
      {"wardrobe/clients.txt", "Client_01 |", "Client_01 is there already"},
      {"wardrobe/makeup.txt", "Blush_X | Blush | 1 | Pink | owned | blush/nothing", "no drawn shape"},
      {"wardrobe/makeup.txt", "Blush_X | Blush | 1 | Pink | 3 apples | blush/brush", "a price is"},
      {"wardrobe/clothes.txt", "Dress_X | Dress | 1 | Pink | Cute | Party | collection_0 |", "no collection"},
      {"texts/props.txt", "txt_X | Hat | | Hut | ぼうし | Sombrero", "no text in French"},
      {"texts/props.txt", "txt_X | {0} hats | {0} chapeaux | Hüte | {0} | {0}",
       "German has other placeholders"},
      {"tables/rewardGroupConfig.txt", "Gift_X | | | SoftCurrency", "a reward is"},
      {"tables/rewardGroupConfig.txt", "Gift_X | | | SoftCurency 5", "there is no SoftCurency to give"},
      {"missions/talks/yuki.txt", "FTUE before | her | pleed | Hi | Hi | Hi | Hi | Hi", "nobody can pleed"},
  };
  // The process id keeps runs at the same time apart. What an earlier process with the same id
  // left behind is removed first.
  const fs::path folder = fs::temp_directory_path() / ("sheets" + std::to_string(getpid()));
  const fs::path content = folder / "content";
  fs::remove_all(folder);
  fs::create_directories(content);
  // The cases write into the sheets, so they work on copies.
  for (const char* part : {"wardrobe", "texts", "tables", "art", "figure", "movement", "missions", "furniture"})
    fs::copy(fs::path(SourceFile("/content")) / part, content / part, fs::copy_options::recursive);
  for (const auto& [file, line, problem] : cases) {
    // Kept for two reasons: to count the lines, and to put the sheet back afterwards.
    const std::string before = ReadText(content / file);
    // The stream is a temporary and closes at the end of this statement, so the line is written
    // before the command runs.
    std::ofstream(content / file, std::ios::app) << line << "\n";

    const std::string log = folder / "log";
    const std::string built = folder / "built";
    const std::string command = Format("{0} {1} {2} 2> {3}", BUILD_TABLES, content.string(), built, log);
    EXPECT_NE(std::system(command.c_str()), 0) << line;
    // With 40 line breaks before, the added line is number 41. This counts on sheets that end with
    // a line break.
    const std::string place =
        Format("{0}:{1}: ", (content / file).string(), std::ranges::count(before, '\n') + 1);
    // The place must open the log, so a complaint about anything else before it fails too.
    EXPECT_TRUE(ReadText(log).starts_with(place)) << ReadText(log);
    EXPECT_NE(ReadText(log).find(problem), std::string::npos) << ReadText(log);
    // Opened without app, the file is emptied first. The next case then meets only its own
    // mistake.
    std::ofstream(content / file) << before;
  }
  fs::remove_all(folder);
}
