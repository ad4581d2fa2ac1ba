// FashionWeekModule: brings the weeks by the calendar, and sells the pass of each. She meets every week once.
#pragma once
#include "game/events/fashion_week/fashion_week_event.h"

class ShopItem;

class FashionWeekModule : public SavedCurrencyEvent<&StorageData::fashionWeekSaveData, TrackEventModule> {
 public:
  FashionWeekModule();
  void InitModule() override;
  void LaterInit() override;
  FashionWeekEvent* CurEvent() const {
    return static_cast<FashionWeekEvent*>(CurrencyEventModule::CurEvent());
  }
  std::vector<EventCollection> GetCollectionList() const override;
  RewardTrack TrackOf(const CurrencyEventConfig& row) const override;

  bool HasWaitingRewards() const;  // in any week that isn't settled

  ShopItem* Pass() const;  // null when the shop doesn't have it
  Event<> BuyIAPFinish;    // the pass is hers

 protected:
  const CurrencyEventConfig* FindRow(int index) const override { return FashionWeekTables::Find(index); }
  bool IsSound(const CurrencyEventConfig& row) const override;
  std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) override;
  std::vector<RewardConfig> WaitingOf(const CurrencyEventConfig& row, const TrackRun& run) const override;

 private:
  void OnPassBought();
};
