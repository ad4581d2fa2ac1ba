// HairOfferModule: a pack of two hair styles comes with each run. Those that she has left are on sale beside it.
#pragma once
#include "game/events/collection_offers/page_offer.h"

struct HairOfferConfigJson {
  Dict<std::string, PageOfferConfig> hairOfferConfig;
  RECORD(hairOfferConfig)
};

struct HairOfferItemSaveData {
  std::string id;
  int index = 0, configIndex = 0;
  bool isButtonFlyPlayed = false, isPaid = false;
  SAVED_RECORD(id, index, configIndex, isButtonFlyPlayed, isPaid)
};
struct HairOfferSaveData {
  int activeIndex = -1;  // of the latest run that has come to her
  std::vector<HairOfferItemSaveData> list;
  SAVED_RECORD(activeIndex, list)
};

class HairOfferModule : public PageOfferModule {
 public:
  HairOfferModule();
  Rows OnSale() const override;
  int LastIndex() const override;
  const bool* IsKnown() const override;
  void ResetForDebugging(int lastIndex) override;

 protected:
  Rows AllRows() const override;
  std::vector<SavedRun> Begun() const override;
  bool Begin(const ScheduledRun& run) override;
  Rows PaidBy(const ShopItem& pack) override;
  void MarkPaid(const PageOfferConfig& row, RewardList& extra) override;

 private:
  bool IsBought(const PageOfferConfig& row) const;
};
