// FestivalModule: brings the festivals by the calendar. A row belongs to one festival: what she misses doesn't come again.
#pragma once
#include "game/events/festival/festival_event.h"

class FestivalModule : public SavedCurrencyEvent<&StorageData::festivalSaveData> {
 public:
  FestivalModule();
  void InitModule() override;
  FestivalEvent* CurEvent() const { return static_cast<FestivalEvent*>(CurrencyEventModule::CurEvent()); }
  const FestivalEventConfig* Latest() const { return FestivalTables::Find(LastIndex()); }
  void LaterInit() override;
  std::string_view Currency() const override;
  std::string_view Packs() const override;
  StoreSaleType Sale() const override;
  std::string PathOf(std::string_view panel) const override {
    return Format("ui/Festival/Festival_{0}", panel);
  }
  std::string BoardPath() const override;
  std::string TextOf(std::string_view use) const override;
  int Kind() const override;             // 1: bonbons
  bool IsCurrencyPaid() const override;  // also for furniture, when she needs no more cards

  DateTime EndOfLatest() const;  // the smallest date before there was any

  // One that ended with a card paid and not chosen. Null: there is none.
  std::unique_ptr<FestivalEvent> GetEndFestivalEvent();

 protected:
  const CurrencyEventConfig* FindRow(int index) const override { return FestivalTables::Find(index); }
  bool IsSound(const CurrencyEventConfig& row) const override;
  std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) override;
  int LeftOf(const CurrencyRun& run) const override;
  void OnBegin(CurrencyRun& run) override;
};
