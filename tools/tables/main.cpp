// Builds the game's tables and the icons of items without a 3D model:
//   build_tables CONTENT BUILT_CONTENT
// reads CONTENT/tables, texts, wardrobe, missions, furniture, figure, movement and art/items, writes BUILT_CONTENT/_GameData, config, mazes,
// icon_sources and materials.
#include <algorithm>
#include <cstdio>
#include <filesystem>

#include "tables.h"

int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "build_tables CONTENT BUILT_CONTENT\n");
    return 2;
  }
  const std::string content = arguments[1], built = arguments[2];
  try {
    Tables tables;
    std::vector<std::filesystem::path> sheets;
    for (const auto& entry : std::filesystem::recursive_directory_iterator(content + "/tables"))
      if (entry.is_regular_file()) sheets.push_back(entry);
    // Those of one feature come after what all share: of some rows the first one counts.
    std::ranges::sort(sheets, {}, [](const std::filesystem::path& sheet) {
      return std::pair(std::distance(sheet.begin(), sheet.end()), sheet);
    });
    for (const auto& sheet : sheets)
      if (sheet.extension() == ".txt") tables.AddSheet(sheet.stem(), sheet);
    AddTreasure(tables, content + "/tables/treasure/treasure.boards");
    AddSorting(tables, content + "/tables/sorting/sorting.boards");
    AddZodiac(tables, content + "/tables/zodiac/zodiac.stars");
    AddBirthstones(tables, content + "/tables/collection_offers/birthstoneOfferConfig.txt");
    if (const std::string hidden = built + "/hidden_skin.txt"; std::filesystem::exists(hidden))
      tables.AddSheet("bodyHiddenIdConfig", hidden);  // from the tailor
    AddTexts(tables, content + "/texts");
    AddWardrobe(tables, content, built);
    AddFurniture(tables, content, built);
    AddPeople(tables, content + "/figure");
    AddMissions(tables, content + "/missions/missions.txt");
    AddTalks(tables, content);
    tables.CheckRewards();
    for (const auto& drawing : sheets)
      if (drawing.extension() == ".map") WriteMaze(tables, drawing, built + "/mazes");
    tables.Write(built + "/_GameData");
    WriteRoleKit(tables, built + "/rolekit");
  } catch (const std::exception& error) {
    std::fprintf(stderr, "%s\n", error.what());
    return 1;
  }
}
