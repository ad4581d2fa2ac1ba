// HiddenModule: brings the hidden treasure, by the calendar.
#pragma once
#include "game/events/stage_game.h"
#include "game/events/treasure/hidden_event.h"

class HiddenModule : public StageGame<&StorageData::hiddenSaveData, HiddenEvent, HiddenBoard> {
 public:
  HiddenModule();

 protected:
  const CurrencyEventConfig* FindRow(int index) const override;
  // Takes only a row of the hidden table, for the body casts it down to HiddenEventConfig without
  // a check.
  std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) override;
};
