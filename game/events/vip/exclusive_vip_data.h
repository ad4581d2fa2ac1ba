// What the player's document remembers of the offers for some players. Times are in ticks; an offer's time begins when it
// first shows itself. What is absent never opened.
#pragma once
#include <cstdint>
#include <optional>
#include <string>
#include <vector>

#include "engine/base/record.h"

struct ExclusivePopData {  // a pack of gems and coins
  std::int64_t openTime = 0;
  bool isPurchased = false, needFlyIcon = true, hasShownBefore = false;
  SAVED_RECORD(openTime, isPurchased, needFlyIcon, hasShownBefore)
};

struct DressPopData {         // packs of clothes, one after the other
  std::int64_t openTime = 0;  // of the present one
  int dressGroupIndex = 0;
  std::vector<std::string> purchasedGroups, overTimeGroups;
  bool needFlyIcon = true, hasShownBefore = false;
  SAVED_RECORD(openTime, dressGroupIndex, purchasedGroups, overTimeGroups, needFlyIcon, hasShownBefore)
};

struct ChainOfferPopData {  // a trail of presents
  std::int64_t openTime = 0;
  int chainOfferGroupIndex = 0;  // how many she has taken
  bool needFlyIcon = true, hasShownBefore = false;
  SAVED_RECORD(openTime, chainOfferGroupIndex, needFlyIcon, hasShownBefore)
};

struct ExclusiveReturnUserData {  // the parcel for who comes back
  std::int64_t rewardClaimTime = 0;
  std::string rewardGroupId;
  bool needClaimReward = false, claimed = false;
  SAVED_RECORD(rewardClaimTime, rewardGroupId, needClaimReward, claimed)
};

struct ExclusiveVipSaveData {
  std::optional<ExclusivePopData> exclusivePopData;
  std::optional<DressPopData> dressPopData;
  std::optional<ChainOfferPopData> chainOfferPopData;
  std::optional<ExclusivePopData> exclusiveOfferPopData;
  std::optional<ExclusiveReturnUserData> returnUserData;
  SAVED_RECORD(exclusivePopData, dressPopData, chainOfferPopData, exclusiveOfferPopData, returnUserData)

  static const ExclusiveVipSaveData& Read();
  static ExclusiveVipSaveData& Edit();
};
