// The sorting table's tables: its runs, the things on it, and how they stand at first, which is drawn in
// content/tables/sorting/sorting.boards.
#pragma once
#include <array>
#include <string>
#include <vector>

#include "game/events/stage_boxes.h"

struct SortingEventConfig : StageEventConfig {
  int MissionStar1 = 0, MissionStar2 = 0, MissionStar3 = 0, OOTDReward = 0, FashionContestReward = 0;
  RECORD_OF(StageEventConfig, MissionStar1, MissionStar2, MissionStar3, OOTDReward, FashionContestReward)
};
struct SortingItemConfig : GameStaticData {
  int Code = 0;
  std::string ResIcon;
  RECORD_OF(GameStaticData, Code, ResIcon)
};
struct SortingMapConfig : GameStaticData {  // two trays of a table: "5,2" is a 5 with a 2 behind it
  std::string MapID;
  int Stage = 0, Index = 0;  // of the first ones; 0 in the others
  std::string T1, T2, T3, T4, T5, T6;
  RECORD_OF(GameStaticData, MapID, Stage, Index, T1, T2, T3, T4, T5, T6)
};
struct SortingConfigJson {
  Dict<std::string, SortingEventConfig> sortingEventConfig;
  Dict<std::string, SortingItemConfig> sortingItemConfig;
  Dict<std::string, SortingMapConfig> sortingMapConfig;
  RECORD(sortingEventConfig, sortingItemConfig, sortingMapConfig)
};

// How a table is laid at first. Its places are called by tray and place: 302 is the third on tray 3.
class SortingLayout {
 public:
  static constexpr int MAPS = 4, FIRST_MAPS = 1, TRAYS = 10, PLACES = 3;
  // Null when it can't be played; the log says why.
  static const SortingLayout* Find(int map, int stage);
  static std::string IconOf(int code);

  const std::vector<int>& At(int place) const;  // the first one is in front
  int Things() const;

 private:
  void Read(int map, int stage);
  std::vector<std::vector<int>> stacks_;
};
