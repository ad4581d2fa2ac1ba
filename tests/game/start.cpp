// The game that ships starts without a complaint: each table fits its record, each module has its place.
#include <filesystem>

#include "engine/base/text.h"
#include "engine/device/files.h"
#include "game/core/start/unowned.h"
#include "tests/game/whole_game.h"
#include "tests/source_folder.h"

// The lines of content that begin with the id of a table's row: "content/tables/shopItemConfigs.txt:14".
static std::string LinesOf(std::string_view id) {
  std::string lines;
  for (const auto& entry : std::filesystem::recursive_directory_iterator(SourceFile("/content"))) {
    if (entry.path().extension() != ".txt") continue;
    std::string text;
    Files::Read(entry.path(), text);
    int number = 0;
    for (const std::string& line : Split(text, '\n')) {
      ++number;
      if (Trim(line.substr(0, line.find('|'))) == id)
        lines += Format("\n{0}:{1}", entry.path().string(), number);
    }
  }
  return lines;
}

TEST_F(WholeGame, StartsWithoutAnError) {
  constexpr std::string_view unread = "Couldn't load the static data: ";  // table (row.field: what is wrong)
  EXPECT_EQ(log.Unexpected(), "");
  for (const LogMessage& message : log.messages) {
    if (!message.text.starts_with(unread)) continue;
    const std::size_t row = message.text.find('(') + 1;
    ADD_FAILURE() << message.text << LinesOf(message.text.substr(row, message.text.find('.', row) - row));
  }
}

TEST_F(WholeGame, EveryNameInAListHasItsOwner) { EXPECT_EQ(Join(Unowned::All(), "\n"), ""); }
