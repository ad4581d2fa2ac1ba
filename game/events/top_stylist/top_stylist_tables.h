// The tables of the evening show: content/tables/top_stylist. An event is all battles that name it, a battle all rounds that
// name it, in the order of their rows.
#pragma once
#include <string>
#include <vector>

#include "game/common/mission/requirement.h"
#include "game/core/tables/static_data.h"
#include "game/events/skippable_wait.h"
#include "game/items/rewards/reward_config.h"

struct TopStylistPositionRewardConfig {
  RewardConfig reward1, reward2;
  RECORD(reward1, reward2)
};

struct TopStylistBattleConfig : GameStaticData {
  std::string eventId, battleId;  // battleId: its rounds name it
  std::string battleName, battleDescription, battleBg;
  int coolDownTime = 0;  // minutes after the battle before it
  int coolDownCostPerGems = 0,
      coolDownCostPerTime = 0;  // each begun step of so many minutes costs so many gems
  BattleCoolDownCostType coolDownCostType = BattleCoolDownCostType::None;
  TopStylistPositionRewardConfig position1, position2, position3, position4;  // 4: and all below
  RECORD_OF(GameStaticData, eventId, battleId, battleName, battleDescription, battleBg, coolDownTime,
            coolDownCostPerGems, coolDownCostPerTime, coolDownCostType, position1, position2, position3,
            position4)

  std::vector<RewardConfig> RewardsOf(int place) const;  // from 0
};

struct TopStylistRoundConfig : GameStaticData {
  std::string eventId, battleId, roundId;
  int index = 0;
  int competitors = 0;       // with the player
  float roundLength = 0;     // seconds to dress in
  float nakedBotChance = 0;  // that a rival isn't ready, from 0 to 1
  DressTag1 bonusTag1 = DressTag1::None, bonusTag2 = DressTag1::None;
  RequirementConfig requirement1, requirement2, requirement3;
  RECORD_OF(GameStaticData, eventId, battleId, roundId, index, competitors, roundLength, nakedBotChance,
            bonusTag1, bonusTag2, requirement1, requirement2, requirement3)

  std::vector<RequirementConfig> Requirements() const;  // at least one: anything
  std::vector<DressTag1> BonusTags() const;
};

struct TopStylistWinRateConfig : GameStaticData {
  float winPercentRound1 = 0, winPercentRound2 = 0,
        winPercentRound3 = 0;  // that she isn't the last one
  int battleCount = 0;         // from so many battles on, in all
  RECORD_OF(GameStaticData, winPercentRound1, winPercentRound2, winPercentRound3, battleCount)

  float PercentOf(int round) const;  // from 0
};

struct TopStylistTables {
  using Battles = std::vector<const TopStylistBattleConfig*>;
  using Rounds = std::vector<const TopStylistRoundConfig*>;

  Dict<std::string, TopStylistBattleConfig> topStylistBattleConfig;
  Dict<std::string, TopStylistRoundConfig> topStylistRoundConfig;
  Dict<std::string, TopStylistWinRateConfig> topStylistWinRateConfig;
  RECORD(topStylistBattleConfig, topStylistRoundConfig, topStylistWinRateConfig)
  static const TopStylistTables& Get() { return StaticDataService<TopStylistTables>::Instance().GameData; }

  std::vector<std::string> EventIds() const;
  Battles BattlesOf(std::string_view eventId) const;
  Rounds RoundsOf(const TopStylistBattleConfig& battle) const;
  int CompetitorsIn(const TopStylistBattleConfig& battle) const;            // of its first round
  const TopStylistWinRateConfig* WinRateAfter(std::int64_t battles) const;  // null: no row says it
  // False, and the log says why, when something of it is missing: then nobody can play it.
  bool IsPlayable(const TopStylistBattleConfig& battle) const;
};
