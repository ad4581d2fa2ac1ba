// A piece's next star: what it takes, and the upgrade itself.
#pragma once
#include <optional>
#include <string>

#include "game/core/tables/static_data.h"

class PropBagData;

struct StarUpConfig : GameStaticData {  // "Clothes_3", "Accessories_3"
  int star = 0, softCurrency = 0, booster = 0, points = 0;
  RECORD_OF(GameStaticData, star, softCurrency, booster, points)
};
struct StarUpConfigJson {
  Dict<std::string, StarUpConfig> wardrobeStarUpConfig;
  RECORD(wardrobeStarUpConfig)
};

namespace StarUp {
const StarUpConfig* Next(const PropBagData& piece);  // null for what she doesn't own, and at the highest star
std::string BoosterOf(const PropBagData& piece);     // the id of the boosters of its kind
bool CanPay(const PropBagData& piece);
bool Buy(const PropBagData& piece);  // false, and nothing changes, when she can't pay
}  // namespace StarUp
