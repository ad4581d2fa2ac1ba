// The hidden treasure's tables: its runs, the things that lie in the sand, and the boards, which are drawn in
// content/tables/treasure/treasure.boards.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "game/events/stage_boxes.h"

struct HiddenEventConfig : StageEventConfig {
  int MoveCost = 1;  // brushes for a field
  int MissionStar1Min = 0, MissionStar1Max = 0, OOTDRewardMin = 0, OOTDRewardMax = 0,
      FashionContestReward = 0;
  RECORD_OF(StageEventConfig, MoveCost, MissionStar1Min, MissionStar1Max, OOTDRewardMin, OOTDRewardMax,
            FashionContestReward)
};
struct HiddenItemConfig : GameStaticData {
  int Code = 0, SizeX = 1, SizeY = 1;  // in fields
  std::string ResIcon;
  RECORD_OF(GameStaticData, Code, SizeX, SizeY, ResIcon)
};
struct HiddenMapConfig : GameStaticData {  // a row of a board
  std::string MapID;
  int Stage = 0, Index = 0, TileSize = 0;  // of the first one; 0 in the others
  int T1 = 0, T2 = 0, T3 = 0, T4 = 0, T5 = 0, T6 = 0, T7 = 0, T8 = 0;
  int H1 = 0, H2 = 0, H3 = 0, H4 = 0, H5 = 0;  // of the case above it
  RECORD_OF(GameStaticData, MapID, Stage, Index, TileSize, T1, T2, T3, T4, T5, T6, T7, T8, H1, H2, H3, H4, H5)
};
struct HiddenConfigJson {
  Dict<std::string, HiddenEventConfig> hiddenEventConfig;
  Dict<std::string, HiddenItemConfig> hiddenItemConfig;
  Dict<std::string, HiddenMapConfig> hiddenMapConfig;
  RECORD(hiddenEventConfig, hiddenItemConfig, hiddenMapConfig)
};
