// BirthstoneOfferModule: the stone of the month, as four jewels. Each costs gems, fewer than it does later; she takes one of them or
// all. The first stone comes to each player in her own time, and holds back the later runs of all events.
#pragma once
#include "game/events/collection_offers/pick_offer.h"
#include "game/items/inventory/price.h"

struct BirthstoneOfferConfig : PickOfferConfig {
  std::string BirthstoneName;  // key of its text
  RECORD_OF(PickOfferConfig, BirthstoneName)
};
struct BirthstoneOfferConfigJson {
  Dict<std::string, BirthstoneOfferConfig> birthstoneOfferConfig;
  RECORD(birthstoneOfferConfig)
};

struct BirthstoneOfferSaveData : PickOfferSaveData {
  RECORD_OF(PickOfferSaveData)
};

class BirthstoneOfferModule : public PickOfferModule {
 public:
  BirthstoneOfferModule();

  static inline bool isPriceShown = false;      // to testers: how the price of several adds up
  static int PriceOf(const GameReward& jewel);  // in gems
  Price CostOf(const std::vector<std::string>& packIds) const;
  // Price and jewels change in one step. Empty, and nothing changes, when she can't pay or has them all.
  RewardList Buy(const std::vector<std::string>& packIds, bool isTried = false);

 protected:
  const PickOfferSaveData& Read() const override;
  PickOfferSaveData& Edit() override;
  std::vector<const PickOfferConfig*> AllRows() const override;
  int NextIndex(const ScheduledRun& run) const override { return run.config->ActivityIndex; }
  DateTime FirstDate() const override;
  int MostLeft() const override { return 0; }
};
