// ZodiacEvent: the week of one sign. Her coins are never spent: they light one star after the other, and each star that shines
// holds a present.
#pragma once
#include "game/events/currency_event.h"
#include "game/events/zodiac/zodiac_config.h"

struct ZodiacItemSaveData : CurrencyRun {
  bool endCollected = false;  // it is over, and what she had forgotten is hers
  int showedCurrency = 0;     // coins up to which she has seen the line climb
  int curLevel = 0;           // the highest star that she has reached
  std::vector<int> collectedList;
  bool IsClaimed(const ZodiacRewardConfig& star) const;
  RECORD_OF(CurrencyRun, endCollected, showedCurrency, curLevel, collectedList)
};
struct ZodiacSaveData {
  ::Dict<std::string, ZodiacItemSaveData> Dict;  // by the number of the run in the calendar
  int lastIndex = 0;
  std::string firstGuideId;  // the sign under which she was shown around
  RECORD(Dict, lastIndex, firstGuideId)
};

class ZodiacModule;

class ZodiacEvent : public CurrencyEvent {
 public:
  ZodiacEvent(ZodiacModule& module, std::string key, const ZodiacEventConfig& row);

  const ZodiacEventConfig& Config() const { return config_; }
  const ZodiacTrack& Track() const { return track_; }
  const ZodiacItemSaveData& Data() const;
  bool IsClaimed(const ZodiacRewardConfig& star) const { return Data().IsClaimed(star); }
  int GetLevel(int coins) const;  // the highest star that so many light; 0: none

  RewardList DoReward(const ZodiacRewardConfig& star);  // empty, and nothing changes, unless it waits for her
  void SetShowedCurrency(int coins);

  bool IsAllRewarded() const override { return Data().collectedList.size() >= track_.size(); }
  bool IsShopEnable() const override { return CurrencyCount() < track_.back()->expAmount; }
  bool IsCanClaim() const override;
  float GetProgress() const override;
  int RewardFor(const Win& win) const override { return config_.missionReward.GetRewardAmount(win); }
  std::vector<Goal> GetGoals() const override;
  std::string GetStory() const override;
  CommonUIState uiState() const override;

 private:
  const ZodiacEventConfig& config_;
  const ZodiacTrack track_;
};
