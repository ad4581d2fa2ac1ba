// The maze's tables: one row for each maze, and its map. A map is drawn by hand in content/tables/maze/*.map; the build makes
// the tiles of it.
#pragma once
#include <string>
#include <vector>

#include "engine/base/enumeration.h"
#include "game/events/currency_run.h"
#include "game/items/rewards/reward_config.h"

struct MazeEventConfig : CurrencyEventConfig {
  std::string MapRes;                                                           // "mazes/maze_001"
  int MissionStar1 = 0, MissionStar2 = 0, MissionStar3 = 0, MissionRepeat = 0;  // maze coins
  int OOTDReward = 0, FashionContestReward = 0;
  RECORD_OF(CurrencyEventConfig, MapRes, MissionStar1, MissionStar2, MissionStar3, MissionRepeat, OOTDReward,
            FashionContestReward)
};
struct MazeEventConfigJson {
  Dict<std::string, MazeEventConfig> mazeEventConfig;
  RECORD(mazeEventConfig)
};

// Numbers, as maps and saved games have them.
ENUM(MazeTileContent, int, None = 0, SoftCurrency = 1, HardCurrency = 2, SkipAds = 3, ObstacleID = 4,
     CollectionID = 5, MysteryBooster = 6, Booster_Dress = 7, Booster_Shoes = 8, Booster_Coat = 9,
     Booster_Shirt = 10, Booster_Skirt = 11, Booster_Pants = 12, Booster_Bag = 13, Booster_Earrings = 14,
     Booster_Necklace = 15, Booster_Ring = 16, Booster_Bracelet = 17, Booster_Shades = 18, StartPoint = 19)
ENUM(MazeTileSummaryType, int, None = 0, Items = 1, Gems = 2, Coins = 3, Boosters = 4, Others = 5)
ENUM(MazeTileWall, int, none = 0, up = 1, down = 2, left = 3, right = 4)

struct MazePosition {
  int row = -1, column = -1;
  bool operator==(const MazePosition&) const = default;
  std::string Id() const;  // "3_1"
};

struct MazeTileConfig {
  int tileContent = 0;
  std::string param;  // the piece that lies here, or what stands in the way: plant, thread, mannequin
  int contentAmount = 0, cost = 0;
  std::vector<int> walls, pos;
  RECORD(tileContent, param, contentAmount, cost, walls, pos)

  MazeTileContent Content() const { return MazeTileContent(tileContent); }
  bool HasWall(MazeTileWall side) const;
  MazePosition Position() const { return {pos[0], pos[1]}; }
  MazeTileSummaryType SummaryType() const;  // None: there is nothing to win
  std::string PropId() const;               // empty: nothing
  RewardConfig Reward() const;              // of a tile that has one
};
