// MazeModule: brings the maze. The first one comes with her level and stays for days of her own; until it is over, no event by
// the calendar begins. Later ones come by the calendar.
#pragma once
#include "game/events/currency_event_module.h"
#include "game/events/maze/maze_event.h"

class MazeModule : public SavedCurrencyEvent<&StorageData::mazeSaveData>, public IEventFirstTimeHandle {
 public:
  MazeModule();
  void LaterInit() override;
  MazeEvent* CurEvent() const { return static_cast<MazeEvent*>(CurrencyEventModule::CurEvent()); }
  DateTime EndOf(const CurrencyRun& run) const override;
  DateTime GetFirstActivityEndTime() const override;

  bool CanEndEarly() const;  // the first one, once all its clothes are hers, and until she was asked
  void SetMazeEarlier(bool isEnding);  // her answer
  std::optional<MazeEarlierData> CheckCreateForMazeEarlier() override { return std::nullopt; }

 protected:
  const CurrencyEventConfig* FindRow(int index) const override;
  bool IsSound(const CurrencyEventConfig& row) const override;
  std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) override;
  bool IsEnable() const override;
  bool MayBegin(const ScheduledRun& run) const override;
  int NextIndex(const ScheduledRun&) const override {
    return LastIndex() + 1;
  }  // she was put at its start, so it counts as seen
  void OnCurrencyChanged(int count) override;
};
