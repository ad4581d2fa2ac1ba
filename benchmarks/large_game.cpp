/*
 * Writes a content folder whose tables of clothes, collections, missions and dialogue are repeated
 * under new ids, then starts the game on it and brings its player far along. The folder is made
 * once in a run of the program. The game is started anew only if another content is in use or no
 * player is there, so benchmarks in a row share one player, with whatever they have changed.
 */
#include "benchmarks/large_game.h"

#include <filesystem>

#include "benchmarks/whole_game.h"
#include "engine/base/json.h"
#include "engine/device/files.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/missions/mission_manager.h"
#include "tests/source_folder.h"

namespace fs = std::filesystem;

// The shipped content with its clothes, collections and missions many times over.
static std::string ContentWithManyClothes() {
  const std::string shipped = SourceFile("/build/content"), large = "/tmp/bench-wardrobe/content";
  // Left from an earlier run, the old links would make create_symlink throw.
  fs::remove_all("/tmp/bench-wardrobe");
  fs::create_directories(large + "/_GameData");
  // All but the tables is only linked. The tables are real copies, since some are written over
  // below and a link would lead into the shipped folder.
  for (const auto& entry : fs::directory_iterator(shipped))
    if (entry.path().filename() != "_GameData")
      fs::create_symlink(entry.path(), fs::path(large) / entry.path().filename());
  for (const auto& entry : fs::directory_iterator(shipped + "/_GameData"))
    fs::copy(entry, large + "/_GameData");
  const auto read = [&](const std::string& table) {
    std::string text;
    Files::Read(shipped + "/_GameData/" + table, text);
    return JsonValue::Parse(text);
  };
  // The quotient is rounded down, so one more copy takes it past the least: 700 rows for 3,000
  // give 4 + 1 = 5 copies, or 3,500 rows. The table needs at least one row, as its size is the
  // divisor.
  const auto timesFor = [&](std::size_t least, const std::string& table) {
    return int(least / read(table).members.size()) + 1;
  };
  const auto multiply = [&](const std::string& table, int times) {
    const JsonValue rows = read(table);
    JsonValue all = rows;
    // Starts at 1 because the shipped rows are already in as the first copy: three times gives x,
    // x_1 and x_2.
    for (int copy = 1; copy < times; ++copy) {
      const std::string number = "_" + std::to_string(copy);
      for (const auto& [id, row] : rows.members) {
        JsonValue& more = all[id + number] = row;
        more["id"].text += number;
        // A copied piece names the collection with the same suffix, so collections grow in number
        // and not in size.
        if (row.Find("collectionId")) more["collectionId"].text += number;
      }
    }
    Files::Write(large + "/_GameData/" + table, all.Print());
  };
  const int clothes = timesFor(3000, "propConfigDress.json"),
            missions = timesFor(300, "clientMissionConfig.json");
  // Tables that refer to each other get the same number of copies, or a suffix in one would have
  // no partner in the other.
  multiply("propConfigDress.json", clothes);
  multiply("propConfigWardrobe.json", clothes);
  multiply("clientMissionConfig.json", missions);
  multiply("clientMissionRewardConfig.json", missions);
  multiply("dialogConfig.json", timesFor(3000, "dialogConfig.json"));
  return large;
}

GamePropManager& StartLargeGame() {
  static const std::string content = ContentWithManyClothes();
  const bool isRunning = GameFolders().readOnly == content && Home::Player();
  if (isRunning) return GameEntry::GetModule<GamePropManager>();  // other benchmarks start other games
  StartWholeGame(content);
  // The first 300 in the list are passed over, and from the 301st on each piece is given to her.
  int left = 300;  // to be bought
  for (const PropItemConfig_Dress* dress : GameEntry::GetModule<GamePropManager>().GetAllDressConfigList())
    if (--left < 0) GameEntry::GetModule<GamePropManager>().AddItem(dress->id, 1);
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  while (!missions.IsAllMissionComplete()) missions.Finish(*missions.Missions().front(), 100000);
  return GameEntry::GetModule<GamePropManager>();
}
