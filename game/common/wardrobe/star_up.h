// StarUp: a piece's next stars: what they take and bring, and the upgrade itself.
//
//   const std::optional<StarUpCost> cost = StarUp::CostOf(piece);
//   if (cost && cost->CanPay()) const std::optional<WardrobeGain> gain = StarUp::Buy(piece);
#pragma once
#include <optional>
#include <string>

#include "engine/base/task.h"
#include "game/common/wardrobe/wardrobe_level.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/inventory/price.h"

class PropBagData;

struct WardrobeStarUpConfig : GameStaticData {
  int star = 0;  // that it reaches
  DressCategory clothesType = DressCategory::None;
  int softCurrency = 0, booster = 0, points = 0;
  RECORD_OF(GameStaticData, star, clothesType, softCurrency, booster, points)
};
struct WardrobeStarUpJson {
  Dict<std::string, WardrobeStarUpConfig> wardrobeStarUpConfig;
  RECORD(wardrobeStarUpConfig)
};

struct StarUpCost {
  std::string booster;  // the id of the boosters of its kind
  int boosters = 0, coins = 0;
  int points = 0;  // that they bring the wardrobe
  std::vector<Price> Prices() const;
  bool CanPay() const;
};

struct StarUp {
  static inline std::optional<int> pointsForTest;  // what every star brings while somebody tries out levels

  // While the player is guided through the game, stars come later: first she sees what they are for.
  static bool IsKnown();
  static bool IsOpen();
  // None for what she doesn't own, past the highest star, and where the table has no price.
  static std::optional<StarUpCost> CostOf(const PropBagData& piece, int stars = 1);
  static bool CanPay(const PropBagData& piece);
  // Star, price and points change in one step. None, and nothing changes, when she can't pay.
  static std::optional<WardrobeGain> Buy(const PropBagData& piece, int stars = 1,
                                         const std::string& buttonId = "upgrade");

  // The popup in which she does it; the wardrobe defines it. Ends when it has closed.
  static Task<> Open(const PropBagData& piece);
};
