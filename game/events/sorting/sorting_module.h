// SortingModule: brings the sorting table, by the calendar.
#pragma once
#include "game/events/sorting/sorting_event.h"
#include "game/events/stage_game.h"

// StageGame gets the saved data, event and layout types here; what is left to add is where rows
// lie and how events are made.
class SortingModule : public StageGame<&StorageData::sortingSaveData, SortingEvent, SortingLayout> {
 public:
  SortingModule();

 protected:
  const CurrencyEventConfig* FindRow(int index) const override;
  std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) override;
};
