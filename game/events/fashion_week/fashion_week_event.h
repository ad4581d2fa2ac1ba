// FashionWeekEvent: one week. Buttons close her coat, one after the other, and beside each that is closed two presents wait:
// one for everybody, and one for who has bought the pass of this week.
#pragma once
#include "game/events/fashion_week/fashion_week_config.h"
#include "game/events/track_event.h"

ENUM(FWGuideStep, int, None = 0, FeedItem = 1, FeedInfo = 2, Finish = 3)  // FeedInfo: she was shown the coat

struct FashionWeekItemSaveData : TrackRun {
  FWGuideStep GuideStep = FWGuideStep::None;
  bool buyedIap = false;                                   // the pass
  std::vector<std::string> rewardedFree, rewardedPremium;  // ids of the levels whose presents she has
  bool IsRewarded(const FashionWeekRewardConfig& level, bool isFree) const;
  RECORD_OF(TrackRun, GuideStep, buyedIap, rewardedFree, rewardedPremium)
};

struct FashionWeekSaveData {
  ::Dict<std::string, FashionWeekItemSaveData> Dict;  // by the number of the run in the calendar
  std::vector<std::string> BuyIaps;                   // the collections whose pass she had
  int lastIndex = 0;
  SAVED_RECORD(Dict, BuyIaps, lastIndex)
};

class FashionWeekModule;

class FashionWeekEvent : public TrackEvent {
 public:
  FashionWeekEvent(FashionWeekModule& module, std::string key, const FashionWeekConfig& row);

  const FashionWeekLevels& Levels() const { return levels_; }
  const FashionWeekItemSaveData& Data() const;
  bool HasPass() const { return Data().buyedIap; }
  bool IsRewarded(const FashionWeekRewardConfig& level, bool isFree) const {
    return Data().IsRewarded(level, isFree);
  }

  // Empty, and nothing changes, unless it waits for her.
  RewardList DoReward(bool isFree, const FashionWeekRewardConfig& level);

  bool IsGuideEnable() const { return Row().Index == 1; }
  void ChangeGuideStep(FWGuideStep step);

  bool IsAllRewarded() const override;
  bool IsCanClaim() const override;  // a present waits
  float GetProgress() const override;
  int RewardFor(const Win& win) const override;
  std::vector<Goal> GetGoals() const override;
  void OnTold(const Goal& goal) override;                  // a new level: a dot leads to its presents
  std::vector<RewardConfig> GetPresents() const override;  // each kind once, clothes first
  std::string GetStory() const override;
  CommonUIState uiState() const override;

 protected:
  std::vector<std::string> Pictures() const override;

 private:
  const FashionWeekConfig& config_;
  const FashionWeekLevels levels_;
};
