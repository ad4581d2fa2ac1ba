// HiddenModule: brings the hidden treasure, by the calendar.
#pragma once
#include "game/events/currency_event.h"
#include "game/events/treasure/hidden_event.h"

class HiddenModule : public SavedCurrencyEvent<&StorageData::hiddenSaveData> {
 public:
  HiddenModule();
  HiddenEvent* CurEvent() const { return static_cast<HiddenEvent*>(CurrencyEventModule::CurEvent()); }
  void OpenEventLayer() override;

 protected:
  const CurrencyEventConfig* FindRow(int index) const override;
  bool IsSound(const CurrencyEventConfig& row) const override;
  std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) override;
  void OnBegin(CurrencyRun& run) override;
};
