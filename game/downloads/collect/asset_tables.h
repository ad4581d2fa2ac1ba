// AssetTables: what the tables say about the assets of things, and no more, so that tools can ask without the game.
#pragma once
#include <string>
#include <vector>

#include "game/core/tables/static_data.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/rewards/reward_config.h"

struct PieceAssets : GameStaticData {  // something to wear
  DressCategory clothesType = DressCategory::None;
  std::string collectionId, source;
  RECORD_OF(GameStaticData, clothesType, collectionId, source)
};

struct ClientAssets : GameStaticData {
  std::string clientRes;  // the person
  RECORD_OF(GameStaticData, clientRes)
};

struct PersonAssets : GameStaticData {
  std::string style;
  std::vector<std::string> clothes;
  RECORD_OF(GameStaticData, style, clothes)
};

struct FaceChoiceAssets : GameStaticData {
  std::string person;
  RECORD_OF(GameStaticData, person)
};

struct MissionAssets : GameStaticData {
  int missionIndex = 0;  // its place in the chain
  std::string missionType, clientId, backgroundImage;
  std::string providedCollectionID;  // lent for it
  RECORD_OF(GameStaticData, missionIndex, missionType, clientId, backgroundImage, providedCollectionID)
};

struct MissionRewardAssets : GameStaticData {
  std::vector<RewardConfig> star1, star2, star3, failed, repeating;
  RECORD_OF(GameStaticData, star1, star2, star3, failed, repeating)
};

struct LevelAssets : GameStaticData {
  int level = 0, cumulativeXp = 0;
  RewardConfig rewardConfig;
  RECORD_OF(GameStaticData, level, cumulativeXp, rewardConfig)
};

struct PackContents : GameStaticData {  // what a gift pack holds
  std::vector<RewardConfig> rewards;
  RECORD_OF(GameStaticData, rewards)
};

struct OfferAssets : GameStaticData {
  std::string icon, bgRes;
  RECORD_OF(GameStaticData, icon, bgRes)
};

struct CollectionOfferAssets : GameStaticData {  // what is missing of a collection, in a shop's window
  std::string bgPath, avatarPath;
  RECORD_OF(GameStaticData, bgPath, avatarPath)
};

struct AssetTables {
  Dict<std::string, PieceAssets> propConfigDress;
  Dict<std::string, ClientAssets> clientConfig;
  Dict<std::string, PersonAssets> avatarConfig;
  Dict<std::string, FaceChoiceAssets> avatarSelectionConfig;
  Dict<std::string, MissionAssets> clientMissionConfig;
  Dict<std::string, MissionRewardAssets> clientMissionRewardConfig;
  Dict<std::string, LevelAssets> stylistXpConfig;
  Dict<std::string, PackContents> rewardGroupConfig;
  Dict<std::string, OfferAssets> shopItemConfigs;
  Dict<std::string, CollectionOfferAssets> collectionUnlockPopConfig;
  Dict<std::string, GameStaticData> bagDefaultConfig;
  RECORD(propConfigDress, clientConfig, avatarConfig, avatarSelectionConfig, clientMissionConfig,
         clientMissionRewardConfig, stylistXpConfig, rewardGroupConfig, shopItemConfigs,
         collectionUnlockPopConfig, bagDefaultConfig)

  static const AssetTables& Get();  // read when they are first asked for
};
