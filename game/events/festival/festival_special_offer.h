// FestivalSpecialOffer: the pack that is sold beside a festival: somebody's whole look, and a piece besides. It ends with the festival,
// or when she has bought it, wherever that was.
#pragma once
#include "game/core/tables/static_data.h"
#include "game/items/rewards/reward_module.h"

class ShopItem;

struct FestivalSpecialOfferConfig : GameStaticData {
  std::string ShopId;            // its pack
  std::string CollectionId;      // of the pack's clothes
  std::string AdditionalReward;  // the piece that comes with it
  RECORD_OF(GameStaticData, ShopId, CollectionId, AdditionalReward)
};
struct FestivalSpecialOfferConfigJson {
  Dict<std::string, FestivalSpecialOfferConfig> festivalSpecialOfferConfig;
  RECORD(festivalSpecialOfferConfig)
};

struct FestivalSpecialOfferItemSaveData {
  bool isButtonFlyPlayed = false, isPurchased = false;
  SAVED_RECORD(isButtonFlyPlayed, isPurchased)
};
struct FestivalSpecialOfferSaveData {
  ::Dict<std::string, FestivalSpecialOfferItemSaveData> Dict;  // by the id of the offer
  SAVED_RECORD(Dict)
};

struct FestivalSpecialOffer {
  static const FestivalSpecialOfferConfig* Current();  // null while there is none for her
  static ShopItem* Pack();
  static RewardList Extra(const FestivalSpecialOfferConfig& offer);  // what comes with its pack
  static void Follow();                                              // from now on each purchase brings it
};
