// The rounds of What I wear today: content/tables/photo/zurizadaEventConfig.txt. Three rows make a theme, and the days take the
// themes in turn.
#pragma once
#include <string>
#include <vector>

#include "game/common/mission/requirement.h"
#include "game/core/tables/static_data.h"
#include "game/events/skippable_wait.h"
#include "game/items/rewards/reward_config.h"

struct ZurizadaEventConfig : GameStaticData {
  std::string mainId, roundId;  // mainId: its theme; roundId: in analytics
  int index = 0;                // from 1
  std::string dialogId;         // key of the message that brings the theme
  int coolDownTime = 0;         // minutes before it, once the round before it is won
  int failCoolDownTime = 0;     // before she may try it again
  int coolDownCostPreGem = 0,
      coolDownCostPreTime = 0;  // each begun step of so many minutes costs so many gems
  BattleCoolDownCostType coolDownCostType = BattleCoolDownCostType::None;
  DressTag1 missionTag1 = DressTag1::None, missionTag2 = DressTag1::None;
  RequirementConfig requirement1, requirement2, requirement3;
  float scoreMultiplier = 1;  // of her own best score
  RewardConfig winReward1, winReward2, winReward3, winReward4, loseReward;
  RECORD_OF(GameStaticData, mainId, roundId, index, dialogId, coolDownTime, failCoolDownTime,
            coolDownCostPreGem, coolDownCostPreTime, coolDownCostType, missionTag1, missionTag2, requirement1,
            requirement2, requirement3, scoreMultiplier, winReward1, winReward2, winReward3, winReward4,
            loseReward)

  std::vector<DressTag1> BonusTags() const;
  std::vector<RewardConfig> Rewards(bool isWin) const;
};

using ZurizadaTheme = std::vector<const ZurizadaEventConfig*>;  // its rounds, in their order

struct ZurizadaEventConfigJson {
  Dict<std::string, ZurizadaEventConfig> zurizadaEventConfig;
  RECORD(zurizadaEventConfig)

  static std::vector<std::string> Themes();
  static ZurizadaTheme Theme(std::string_view mainId);
};
