// What rivals are called whom nobody knows, and how their places read.
#pragma once
#include <string>

#include "game/core/basics/random_tool.h"
#include "game/core/tables/static_data.h"

struct NpcNameConfig : GameStaticData {
  std::string npcName;
  RECORD_OF(GameStaticData, npcName)
};
struct NpcNameConfigJson {
  Dict<std::string, NpcNameConfig> ootdNpcNameConfig;
  RECORD(ootdNpcNameConfig)
};

// Deals out names; none comes twice before all have come.
class RivalNames {
 public:
  RivalNames();
  std::string Next();  // empty when the table is

 private:
  std::vector<std::string> names_;
  NonRepeatRandom order_;
};

std::string PlaceText(int place);  // "3rd" in English, elsewhere "3"
