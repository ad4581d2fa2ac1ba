// ZodiacModule: brings the signs when the sun has entered them, by the calendar. A row of the zodiac belongs to one run: a sign
// that she misses is gone until the next year.
#pragma once
#include "game/events/zodiac/zodiac_event.h"

class ZodiacModule : public SavedCurrencyEvent<&StorageData::zodiacSaveData, TrackEventModule> {
 public:
  ZodiacModule();
  ZodiacEvent* CurEvent() const { return static_cast<ZodiacEvent*>(CurrencyEventModule::CurEvent()); }
  const ZodiacEventConfig* Sign() const { return ZodiacTables::Find(LastIndex()); }  // of the latest run
  std::string_view Currency() const override;
  std::string_view CurrencyOf(const CurrencyRun& run) const override;
  std::string_view Packs() const override;
  std::string PathOf(std::string_view panel) const override { return Format("ui/Zodiac/Zodiac_{0}", panel); }
  std::string BoardPath() const override { return PathOf(Kind() == 1 ? "MainPopup_B" : "MainPopup_A"); }
  int Kind() const override { return Sign() && !Sign()->IsSun() ? 1 : 0; }
  RewardTrack TrackOf(const CurrencyEventConfig& row) const override;

 protected:
  const CurrencyEventConfig* FindRow(int index) const override { return ZodiacTables::Find(index); }
  bool IsSound(const CurrencyEventConfig& row) const override;
  std::unique_ptr<CurrencyEvent> MakeEvent(std::string key, const CurrencyEventConfig& row) override;
  std::vector<RewardConfig> WaitingOf(const CurrencyEventConfig& row, const TrackRun& run) const override;
};
