// What the videos of the home give: content/tables/homeRvConfigs.txt. Each kind of offer draws from its own rows.
#pragma once
#include <string>
#include <vector>

#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_config.h"

// HomeRV: the small card. EventRV: the buttons of events. Decoration: the card in her studio.
ENUM(HomeRvType, int, None = 0, HomeRV = 1, MovingCat = 2, EventRV = 3, Decoration = 4)

struct HomeRvConfig : GameStaticData {
  HomeRvType RVType = HomeRvType::None;
  int seLevelMin = 0, seLevelMax = 0;  // of the stylist; 0: without end
  int weight = 0;
  std::vector<RewardConfig> rewards;
  RECORD_OF(GameStaticData, RVType, seLevelMin, seLevelMax, weight, rewards)

  bool IsUnlocked() const;  // everything in it can be used now
  bool IsAvailableOnLevel(int level) const;
};
struct HomeRvConfigJson {
  Dict<std::string, HomeRvConfig> homeRvConfigs;
  RECORD(homeRvConfigs)
};

class HomeRvRewardSelector {
 public:
  explicit HomeRvRewardSelector(HomeRvType type) : type_(type) {}
  int OpenLevel() const;  // the lowest at which it has something
  // Null when there is nothing to give. Never the same twice in a row, unless it is all there is.
  const HomeRvConfig* GetRandomItem(int level);

 private:
  HomeRvType type_;
  std::string last_;
};
