// What every event with a currency of its own has in its tables, and saves of each run.
#pragma once
#include <cstdint>
#include <string>
#include <vector>

#include "game/common/event_runs.h"

struct CurrencyEventConfig : GameStaticData {
  int Index = 0;  // its runs take the rows in turn, from 1; the first one has the guide
  std::string CollectionId, SceneDecoration;
  std::string place, card;                      // pictures behind its popups and its card
  std::string guest, waits, sells, ends, half;  // who stands there: in each popup, and on the card
  bool boardAtPlace = false;                    // played there, and not where its board was drawn
  std::string wears;                            // who has all of it on, once it is hers; else `guest`
  RECORD_OF(GameStaticData, Index, CollectionId, SceneDecoration, place, card, guest, waits, sells, ends,
            half, boardAtPlace, wears)
  std::vector<std::string> Pictures() const { return {place, card, guest, waits, sells, ends, half}; }
  std::vector<std::string> Pieces() const;  // of its collection, the rarest first
  void NamePictures();  // those that the row leaves out are called like itself: "pictures/fw_001_opens"
};

// The row of a table with this index. Null: there is none.
template <class Rows>
auto RowWith(int index, const Rows& rows) -> decltype(&rows.begin()->second) {
  for (const auto& [id, row] : rows)
    if (row.Index == index) return &row;
  return nullptr;
}

struct ExchangeSaveData {  // of an older game: what its latest run had left
  int count = 0;
  SAVED_RECORD(count)
};

struct CurrencyRun {
  std::string id;
  int configIndex = 1;         // of its row
  int targetIndex = 0;         // of its row in the calendar
  std::int64_t startTime = 0;  // in ticks, where the calendar has no date
  bool previewPopupPlayed = false, mainPopPlayed = false, selfiePopupPlayed = false;  // she has seen it
  bool isButtonFlyPlayed = false, isOfferFlyPlayed = false;  // its buttons have come to their places
  bool inExchanged = false,
       endExchanged = false;  // it is over: the rest was put aside; she was asked about it
  int exchangedCount = 0;     // that rest
  SAVED_RECORD(id, configIndex, targetIndex, startTime, previewPopupPlayed, mainPopPlayed, selfiePopupPlayed,
               isButtonFlyPlayed, isOfferFlyPlayed, inExchanged, endExchanged, exchangedCount)
  operator SavedRun() const { return {targetIndex, DateTime(startTime), inExchanged}; }
};
