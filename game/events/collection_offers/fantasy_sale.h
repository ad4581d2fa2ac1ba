// FantasySaleModule: up to five collections out of fairy tales at a time. They come from a pool that goes round in three runs; what she has
// bought leaves it.
#pragma once
#include "game/events/collection_offers/page_offer.h"

struct FantasySaleConfig : PageOfferConfig {
  std::string CollectionId;
  std::string DailyRewardGroupId;            // the pack that is sold while the sale is closed
  std::string RewardHRId, RewardHRIconPath;  // a piece with an icon of its own
  std::string AdditionalReward;              // comes with the collection; empty: nothing
  RECORD_OF(PageOfferConfig, CollectionId, DailyRewardGroupId, RewardHRId, RewardHRIconPath, AdditionalReward)
};
struct FantasySaleConfigJson {
  Dict<std::string, FantasySaleConfig> fantasySaleConfig;
  RECORD(fantasySaleConfig)
};

struct FantasySaleEventSaveData {
  std::string id;
  int index = 0, configIndex = 0;
  bool isButtonFlyPlayed = false, isPaid = false, isCompleted = false;
  SAVED_RECORD(id, index, configIndex, isButtonFlyPlayed, isPaid, isCompleted)
};
struct FantasySaleSaveData {
  std::vector<FantasySaleEventSaveData> list;           // what she has bought
  int activeIndex = -1;                                 // of the latest run that has come to her
  Dict<int, std::vector<int>> scheduleToConfigIndices;  // what each run has
  bool isButtonFlyPlayed = false;
  Dict<std::string, std::vector<std::string>> purchasingShopIdToModelIds;  // what she has asked the store for
  int lastModelIndex = -1;
  std::vector<int> pools;
  int roundIndex = -1;  // below 0: the pool has never been filled
  SAVED_RECORD(list, activeIndex, scheduleToConfigIndices, isButtonFlyPlayed, purchasingShopIdToModelIds,
               lastModelIndex, pools, roundIndex)
};

class FantasySaleModule : public PageOfferModule {
 public:
  FantasySaleModule();
  Rows OnSale() const override;
  ShopItem* PackOf(const PageOfferConfig& row) const override;
  std::string IconOf(const PageOfferConfig& row, const GameReward& piece) const override;

  int LastIndex() const override;
  const bool* IsKnown() const override;
  std::vector<EventCollection> GetCollectionList() const override;
  void LaterInit() override;

  Rows InDressup() const override;  // a contest may wish for them also while the sale is closed
  bool IsSelling(std::string_view dressId) const override;
  void ResetForDebugging(int lastIndex) override;

 protected:
  Rows AllRows() const override;
  std::vector<SavedRun> Begun() const override;
  bool Begin(const ScheduledRun& run) override;
  void Remember(const ShopItem& pack, const Rows& pages) override;
  Rows PaidBy(const ShopItem& pack) override;
  void MarkPaid(const PageOfferConfig& row, RewardList& extra) override;
  std::string_view ReportOf(const ShopItem& pack) const override;

 private:
  bool IsBought(const PageOfferConfig& row) const;
  Rows Unbought() const;
  void ChooseSet(int index);
  void FillPool(std::size_t from);
};
