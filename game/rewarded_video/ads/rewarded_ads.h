// RewardedAds: the videos of the ad service. No service is connected yet: a picture that counts five seconds stands in
// for its videos (RewardedAdView).
#pragma once
#include <functional>
#include <string>

#include "game/common/rewarded_video/rv_strategy_module.h"

class RewardedAds {
 public:
  using EndAction = std::function<void(bool isWatched, const RewardedAdsRevenueInfo& revenue)>;

  static bool IsReady();  // a video has been loaded
  static void ReportReady(bool isReady);
  static void Update(float seconds);  // in the service's place: on a phone a video is fetched first
  static Event<bool>& OnReadyChanged();

  // The answer comes once, also when she leaves it early or it can't be shown.
  static void Show(const std::string& location, EndAction endAction);
};
