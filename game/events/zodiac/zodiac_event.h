// ZodiacEvent: the week of one sign. Her coins are never spent: they light one star after the other, and each star that shines
// holds a present.
#pragma once
#include "game/events/track_event.h"
#include "game/events/zodiac/zodiac_config.h"

struct ZodiacItemSaveData : TrackRun {
  std::vector<int> collectedList;
  bool IsClaimed(const ZodiacRewardConfig& star) const;
  RECORD_OF(TrackRun, collectedList)
};
struct ZodiacSaveData {
  ::Dict<std::string, ZodiacItemSaveData> Dict;  // by the calendar's rows
  int lastIndex = 0;
  std::string firstGuideId;  // the sign under which she was shown around
  std::optional<ExchangeSaveData> exchangeData;
  SAVED_RECORD(Dict, lastIndex, firstGuideId, exchangeData)
};

class ZodiacModule;

class ZodiacEvent : public TrackEvent {
 public:
  ZodiacEvent(ZodiacModule& module, std::string key, const ZodiacEventConfig& row);

  const ZodiacEventConfig& Config() const { return config_; }
  const ZodiacTrack& Stars() const { return stars_; }
  const ZodiacItemSaveData& Data() const;
  bool IsClaimed(const ZodiacRewardConfig& star) const { return Data().IsClaimed(star); }

  RewardList DoReward(const ZodiacRewardConfig& star);  // empty, and nothing changes, unless it waits for her

  bool IsAllRewarded() const override { return Data().collectedList.size() >= stars_.size(); }
  bool IsCanClaim() const override;
  float GetProgress() const override;
  int RewardFor(const Win& win) const override { return config_.missionReward.GetRewardAmount(win); }
  std::vector<Goal> GetGoals() const override;
  std::string GetStory() const override;
  std::vector<RewardConfig> GetPresents() const override;
  bool IsAssetReady() const override;
  CommonUIState uiState() const override;

 private:
  const ZodiacEventConfig& config_;
  const ZodiacTrack stars_;
};
