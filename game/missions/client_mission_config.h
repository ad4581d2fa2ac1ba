// The missions of the clients, one chain: content/missions/missions.txt.
#pragma once
#include <string>
#include <vector>

#include "game/common/mission/requirement.h"
#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_config.h"
#include "game/items/rewards/rv_multiply_info.h"
#include "game/missions/states/mission_type.h"

ENUM(MissionDifficulty, int, Normal = 0, Hard = 1, VeryHard = 2)

struct ClientMissionConfig : GameStaticData {
  MissionType missionType = MissionType::Normal;
  std::string missionName, missionDescription;  // keys of texts
  int missionIndex = 0;                         // its place in the chain
  MissionDifficulty missionDifficulty = MissionDifficulty::Normal;
  std::string clientId;
  int requireScore = 0, requireScore2 = 0, requireScore3 = 0;  // of each star
  bool ignoreStar = false;                                     // one star is all there is
  DressTag1 missionTag1 = DressTag1::None, missionTag2 = DressTag1::None;
  RequirementConfig requirement1, requirement2, requirement3;
  std::string preDressup, postDressupHappy, postDressupSad;  // dialogues
  std::string feast;                                         // of the last one: what is said at the wedding
  std::string backgroundImage;
  std::string providedCollectionID;  // lent to whoever is dressed for it
  RECORD_OF(GameStaticData, missionType, providedCollectionID, missionName, missionDescription, missionIndex,
            missionDifficulty, clientId, requireScore, requireScore2, requireScore3, ignoreStar, missionTag1,
            missionTag2, requirement1, requirement2, requirement3, preDressup, postDressupHappy,
            postDressupSad, feast, backgroundImage)

  std::vector<RequirementConfig> Requirements() const;  // at least one: anything
  std::vector<DressTag1> BonusTags() const;
  int MostStars() const { return ignoreStar ? 1 : 3; }
  int ScoreOf(int star) const;
  int StarsFor(int score) const;
};

struct ClientMissionRewardConfig : GameStaticData {
  std::vector<RewardConfig> star1, star2, star3;  // for reaching it the first time
  std::vector<RewardConfig> failed, repeating;
  RvMultiplyConfig star3_Multiplication;  // what a video makes of the rewards for three stars
  RECORD_OF(GameStaticData, star1, star2, star3, failed, repeating, star3_Multiplication)
  const std::vector<RewardConfig>& OfStar(int star) const {
    return star > 2 ? star3 : star > 1 ? star2 : star1;
  }
};

struct ClientMissionConfigJson {
  Dict<std::string, ClientMissionConfig> clientMissionConfig;
  Dict<std::string, ClientMissionRewardConfig> clientMissionRewardConfig;
  RECORD(clientMissionConfig, clientMissionRewardConfig)
};
