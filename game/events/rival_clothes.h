// Who a rival is, and what she wears. All of it comes onto the device before she shows herself.
#pragma once
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "game/core/tables/static_data.h"
#include "game/items/scoring/mission_score.h"

struct OOTDBotResult;

struct RivalFaceConfig : GameStaticData {
  std::string person;
  RECORD_OF(GameStaticData, person)
};
struct RivalFaceConfigJson {
  Dict<std::string, RivalFaceConfig> rivalFaceConfig;
  RECORD(rivalFaceConfig)
};

struct RivalClothes {
  static std::string Person();                        // anybody whose face is on this device
  static std::vector<std::string> People(int count);  // and none of them twice, as long as there are others
  static MissionScore Worth(const OOTDBotResult& outfit);  // piece by piece
  // Answers what she can wear here, after seconds at the most when there is no connection: the player is told twice, then
  // other pieces of the same kind step in for those that are missing. `rival` names her to the downloads.
  static Task<std::vector<std::string>> Fetch(std::vector<std::string> ids, std::string rival);
  // Ends when she has read it. Who tells the same meanwhile waits with the first one.
  static Task<> TellOffline(std::string title, std::string info);  // keys of texts
};
