// What the festivals keep in the player's document.
#pragma once
#include "game/events/currency_run.h"
#include "game/events/festival/festival_config.h"

struct FestivalPick {
  int position = 0;      // of the card, from 1
  std::string rewardId;  // the row of what lay behind it
  SAVED_RECORD(position, rewardId)
};

struct FestivalItemSaveData : CurrencyRun {
  bool inPick = false;                   // she has paid for a card, and not chosen it yet
  std::vector<FestivalPick> playedList;  // as she opened them
  RECORD_OF(CurrencyRun, inPick, playedList)
};

struct FestivalSaveData {
  ::Dict<std::string, FestivalItemSaveData> Dict;  // by the id of its row in the calendar
  int lastIndex = 0;
  std::vector<FestivalType> tutorialCompleteList;  // where she was shown around
  std::optional<ExchangeSaveData> exchangeData;
  SAVED_RECORD(Dict, lastIndex, tutorialCompleteList, exchangeData)
};
