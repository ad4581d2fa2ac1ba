// SortingModule: brings the sorting table, by the calendar.
#pragma once
#include "game/events/currency_event.h"
#include "game/events/sorting/sorting_event.h"

class SortingModule : public SavedCurrencyEvent<&StorageData::sortingSaveData> {
 public:
  SortingModule();
  SortingEvent* CurEvent() const { return static_cast<SortingEvent*>(CurrencyEventModule::CurEvent()); }
  void OpenEventLayer() override;

 protected:
  const CurrencyEventConfig* FindRow(int index) const override;
  bool IsSound(const CurrencyEventConfig& row) const override;
  std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) override;
  void OnBegin(CurrencyRun& run) override;
};
