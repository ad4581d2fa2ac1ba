// The tables of the fashion contest: content/tables/contest.
#pragma once
#include <string>
#include <vector>

#include "game/common/mission/requirement.h"
#include "game/core/tables/feature_open_config.h"
#include "game/core/tables/static_data.h"
#include "game/events/timed_event.h"
#include "game/items/rewards/reward_config.h"

ENUM(ContestType, int, None = 0, Daily = 1, Premium = 2, Fast = 3)

struct ContestConfig : GameStaticData {
  int index = 0;         // its pictures are called by it
  int contestGroup = 0;  // those of one group and type come together
  ContestType contestType = ContestType::None;
  std::string missionName, missionDescription;
  int voteTime = 0;                // minutes, from the end of the contest on
  int cost = 0, votingReward = 0;  // energy
  std::string backgroundImage;
  RequirementConfig requirement1, requirement2, requirement3;
  std::string providedCollectionID;  // what it is about: rubies buy its pieces
  std::string rewardPresets;
  std::string dialogID;
  RECORD_OF(GameStaticData, index, contestGroup, contestType, missionName, missionDescription, voteTime, cost,
            votingReward, backgroundImage, requirement1, requirement2, requirement3, providedCollectionID,
            rewardPresets, dialogID)

  std::vector<RequirementConfig> Requirements() const;  // at least one: anything
};

struct LeaderboardConfig : GameStaticData {
  std::string PresetID;
  int Position = 0;
  RewardConfig reward1, reward2, reward3;
  RECORD_OF(GameStaticData, PresetID, Position, reward1, reward2, reward3)
  std::vector<RewardConfig> Rewards() const;
};

struct LeaderboardLikesConfig : GameStaticData {
  int Position = 0, MinLikes = 0, MaxLikes = 0;  // fewer than the last one
  RECORD_OF(GameStaticData, Position, MinLikes, MaxLikes)
};

struct RankingProbsConfig : GameStaticData {
  int index = 0, playCount = 0;                                                   // from so many contests on
  int position1 = 0, position2 = 0, position3 = 0, position4 = 0, position5 = 0;  // percent
  RECORD_OF(GameStaticData, index, playCount, position1, position2, position3, position4, position5)
  std::vector<int> Positions() const { return {position1, position2, position3, position4, position5}; }
};

struct RankingResultConfig : GameStaticData {
  int ContestPlayed = 0, Position = 0;
  RECORD_OF(GameStaticData, ContestPlayed, Position)
};

struct ContestTables {
  Dict<std::string, ContestConfig> contestConfig;
  Dict<std::string, LeaderboardConfig> contestLeaderboardConfig;
  Dict<std::string, LeaderboardLikesConfig> contestLbLikesConfig;
  Dict<std::string, RankingProbsConfig> contestRankingProbsConfig;
  Dict<std::string, RankingResultConfig> contestRankingResultConfig;
  RECORD(contestConfig, contestLeaderboardConfig, contestLbLikesConfig, contestRankingProbsConfig,
         contestRankingResultConfig)

  static const ContestTables& Get();
  std::vector<const ContestConfig*> GroupOf(ContestType type, int group) const;
  int GroupAfter(ContestType type,
                 int group) const;  // they follow one another, and begin anew; 0: there is none
  // What a place brings; nothing where no row says so, which the log tells.
  std::vector<RewardConfig> PrizeOf(const ContestConfig& contest, int place) const;
};

GameEventType EventTypeOf(ContestType type);  // in the weekly schedule
FeatureID FeatureOf(ContestType type);
