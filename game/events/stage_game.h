// StageGame: the control of a game of five boards, with a box for each (stage_boxes.h). Each run takes the next map of boards.
//
//   class HiddenModule : public StageGame<&StorageData::hiddenSaveData, HiddenEvent, HiddenBoard> { ... };
#pragma once
#include "engine/base/random.h"
#include "game/events/currency_event_module.h"
#include "game/events/debug_rows.h"
#include "game/events/stage_boxes.h"

template <auto record, class Event, class Board>
class StageGame : public SavedCurrencyEvent<record> {
 public:
  using SavedCurrencyEvent<record>::SavedCurrencyEvent;
  Event* CurEvent() const { return static_cast<Event*>(CurrencyEventModule::CurEvent()); }

  // This run begins anew on the first board of another map.
  void AddDebugRows(DebugRows& rows) {
    rows.AddNumber(
        std::string(this->Form().name) + " map",
        [this] { return CurEvent() ? CurEvent()->Data().mapIndex : 0; },
        [this](int map) {
          if (!CurEvent() || map < 1 || map > Board::MAPS) return;
          auto& run = this->Edit().Dict[CurEvent()->key];
          std::remove_reference_t<decltype(run)> anew;
          static_cast<CurrencyRun&>(anew) = run;
          anew.mapIndex = map;
          run = std::move(anew);
        });
  }

 protected:
  // Which map a run takes is drawn later, so all of them must be there.
  bool IsSound(const CurrencyEventConfig&) const override {
    for (int map = 1; map <= Board::MAPS; ++map)
      for (int stage = 1; stage <= StageEventConfig::STAGES; ++stage)
        if (!Board::Find(map, stage)) return false;
    return true;
  }

  void OnBegin(CurrencyRun& run) override {
    auto& saved = this->Edit();
    saved.lastMapIndex = saved.lastMapIndex == 0 ? GameRandom().Range(1, Board::FIRST_MAPS + 1)
                                                 : saved.lastMapIndex % Board::MAPS + 1;
    static_cast<typename decltype(saved.Dict)::mapped_type&>(run).mapIndex = saved.lastMapIndex;
  }
};
