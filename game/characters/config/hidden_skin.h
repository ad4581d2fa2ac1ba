// The skin comes in pieces, and clothes hide those that nobody sees while they are worn: so no leg comes through wide
// trousers. The tailor finds them out.
#pragma once
#include <optional>

#include "game/core/tables/static_data.h"

struct BodyHiddenIdConfig : GameStaticData {
  std::string ClothId;
  std::vector<std::string> HiddenBodyIds;
  RECORD_OF(GameStaticData, ClothId, HiddenBodyIds)
};

struct BodyHiddenIdConfigJson {
  Dict<std::string, BodyHiddenIdConfig> bodyHiddenIdConfig;
  RECORD(bodyHiddenIdConfig)
};

const std::vector<std::string>& SkinPieces();  // all 21, from the left arm to the hips
std::vector<std::string> SkinHiddenBy(const std::vector<std::string>& clothes);

inline std::optional<std::vector<std::string>>
    skinHiddenByTester;  // in place of that, from her next change on
