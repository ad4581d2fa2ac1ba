// An event whose currency isn't spent: the more she has of it, the more levels of a track she reaches, and on each wait
// presents. What she has reached and never collected is hers at the end. The zodiac and Fashion Week are such events.
#pragma once
#include "game/common/home_popups.h"
#include "game/events/currency_event_module.h"

struct TrackRun : CurrencyRun {
  bool endCollected = false;  // it is over, and what she had forgotten is hers
  int showedCurrency = 0;     // up to which she has seen the track climb
  int curLevel = 0;           // the highest that she has reached
  RECORD_OF(CurrencyRun, endCollected, showedCurrency, curLevel)
};

class RewardTrack {
 public:
  explicit RewardTrack(std::vector<int> needs)
      : needs_(std::move(needs)) {}  // of its currency, each level more

  int Length() const { return int(needs_.size()); }
  int NeedOf(int level) const { return level < 1 ? 0 : needs_[std::size_t(std::min(level, Length())) - 1]; }
  int Last() const { return NeedOf(Length()); }
  int LevelOf(int count) const;   // the highest that so much reaches; 0: none
  float FillOf(int count) const;  // 2.5: half way from the second level to the third
  int CountOf(float fill) const;

 private:
  std::vector<int> needs_;
};

class TrackEventModule;

class TrackEvent : public CurrencyEvent {
 public:
  TrackEvent(TrackEventModule& module, std::string key, const CurrencyEventConfig& row);

  const RewardTrack& Track() const { return track_; }
  int Level() const;
  int ShowedCurrency() const;
  void SetShowedCurrency(int count);
  bool IsShopEnable() const override { return CurrencyCount() < track_.Last(); }

 private:
  TrackEventModule& trackModule_;
  const RewardTrack track_;
};

class TrackEventModule : public CurrencyEventModule {
 public:
  using CurrencyEventModule::CurrencyEventModule;
  virtual RewardTrack TrackOf(const CurrencyEventConfig& row) const = 0;

  // Grants what waited on the levels of ended runs. `person`: the picture of who says goodbye.
  RewardList GetEndRewards(std::string* person = nullptr);
  Task<PopupShowResult> ShowEndRewards(const char* title,
                                       const char* info);  // and tells her, with these texts

 protected:
  // What waits for her on the levels that she has reached.
  virtual std::vector<RewardConfig> WaitingOf(const CurrencyEventConfig& row, const TrackRun& run) const = 0;
  void OnCurrencyChanged(int count) override;
  int LeftOf(const CurrencyRun& run) const override;  // what has reached a level is used
};
