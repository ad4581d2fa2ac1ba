// The tables of the Look of the Day: content/tables/challenge.
#pragma once
#include <string>
#include <vector>

#include "game/common/mission/requirement.h"
#include "game/core/tables/static_data.h"
#include "game/events/skippable_wait.h"
#include "game/items/rewards/reward_config.h"
#include "game/items/rewards/rv_multiply_info.h"

struct ChallengeConfig : GameStaticData {  // the theme of a day
  int index = 0;                           // they follow one another, and begin anew
  std::string missionName, missionDescription, backgroundImage;
  DressTag2 themeStyle = DressTag2::None;                            // rivals who win wear it, too
  std::string dialog1, dialog2, dialog3, dialog4, dialog5, dialog6;  // messages: hers is every second one
  RECORD_OF(GameStaticData, index, missionName, missionDescription, backgroundImage, themeStyle, dialog1,
            dialog2, dialog3, dialog4, dialog5, dialog6)

  std::vector<std::string> Dialogs() const;  // their keys
};

struct BattleConfig : GameStaticData {
  std::string challengeId;
  int index = 0;         // in its theme
  int coolDownTime = 0;  // minutes until the next one
  int coolDownCostPreGem = 0,
      coolDownCostPreTime = 0;  // each begun step of so many minutes costs so many gems
  BattleCoolDownCostType coolDownCostType = BattleCoolDownCostType::None;
  DressTag1 missionTag1 = DressTag1::None, missionTag2 = DressTag1::None;
  RequirementConfig requirement1, requirement2, requirement3;
  RewardConfig winReward1, winReward2, winReward3, winReward4, loseReward;
  RvMultiplyConfig winReward_Multiplication;
  RECORD_OF(GameStaticData, challengeId, index, coolDownTime, coolDownCostPreGem, coolDownCostPreTime,
            coolDownCostType, missionTag1, missionTag2, requirement1, requirement2, requirement3, winReward1,
            winReward2, winReward3, winReward4, loseReward, winReward_Multiplication)

  std::vector<RequirementConfig> Requirements() const;  // at least one: anything
  std::vector<DressTag1> BonusTags() const;
  std::vector<RewardConfig> Rewards(bool isWin) const;
};

ENUM(BattleWinLose, int, Random = -1, Lose = 0, Win = 1)

struct WinLoseConfig : GameStaticData {
  int challengeIndex = 0;
  BattleWinLose battle1 = BattleWinLose::Lose, battle2 = BattleWinLose::Lose, battle3 = BattleWinLose::Lose,
                battle4 = BattleWinLose::Lose, battle5 = BattleWinLose::Lose,
                battleNext = BattleWinLose::Lose;
  RECORD_OF(GameStaticData, challengeIndex, battle1, battle2, battle3, battle4, battle5, battleNext)
  BattleWinLose Of(int played) const;  // of the battle after so many
};

struct WinRateConfig : GameStaticData {
  int winPercent = 0, battleCount = 0;  // from so many battles on, in all
  RECORD_OF(GameStaticData, winPercent, battleCount)
};

struct LeaderboardCoefConfig : GameStaticData {
  int position1 = 0, position2 = 0, position3 = 0, position4 = 0, position5 = 0, position6 = 0, position7 = 0,
      position8 = 0;
  RECORD_OF(GameStaticData, position1, position2, position3, position4, position5, position6, position7,
            position8)
  std::vector<int> Positions() const {
    return {position1, position2, position3, position4, position5, position6, position7, position8};
  }
};

struct LeaderboardRewardsConfig : GameStaticData {
  int position = 0;
  RewardConfig reward1, reward2, reward3, reward4;
  RECORD_OF(GameStaticData, position, reward1, reward2, reward3, reward4)
};

struct BattleModifierConfig : GameStaticData {
  int battleIndex = 0;
  float battleModifier = 0;  // a part of her score, which a won battle adds to it
  RECORD_OF(GameStaticData, battleIndex, battleModifier)
};

struct ChallengeTables {
  Dict<std::string, ChallengeConfig> ootdChallengeConfig;
  Dict<std::string, BattleConfig> ootdBattleConfig;
  Dict<std::string, WinLoseConfig> ootdWinLoseConfig;  // by the index of the theme, as the next but one
  Dict<std::string, WinRateConfig> ootdWinRateConfig;
  Dict<std::string, LeaderboardCoefConfig> ootdLeaderboardCoefConfig;
  Dict<std::string, LeaderboardRewardsConfig> ootdLeaderboardRewardsConfig;
  Dict<std::string, BattleModifierConfig> ootdBattleModifierConfig;
  RECORD(ootdChallengeConfig, ootdBattleConfig, ootdWinLoseConfig, ootdWinRateConfig,
         ootdLeaderboardCoefConfig, ootdLeaderboardRewardsConfig, ootdBattleModifierConfig)

  static const ChallengeTables& Get() { return StaticDataService<ChallengeTables>::Instance().GameData; }

  // The theme after that of the last day. Null while there is none that can be played.
  const ChallengeConfig* ThemeAfter(int lastIndex) const;
  std::vector<const BattleConfig*> BattlesOf(std::string_view theme) const;  // in their order
  float ModifierOf(int battle) const;  // from 1; later ones are like the last that is written down
};
