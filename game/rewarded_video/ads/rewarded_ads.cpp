/*
 * Tells whether a video can be shown, and shows it through RewardedAdView. Readiness is one
 * optional flag: Update or another caller writes it through ReportReady, which also tells the
 * listeners, and while it is empty the simulation settings decide. Show sets the waiting time
 * back, and Update counts it up again for the next video.
 */
#include "game/rewarded_video/ads/rewarded_ads.h"

#include "engine/base/type_info.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/core/start/singleton.h"
#include "game/core/tables/settings.h"
#include "game/rewarded_video/ads/rewarded_ad_view.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/remote_config_module.h"
#include "game/services/external/service_line.h"

struct RewardedAdsSimulationSettings : SimulationSettingsModule<RewardedAdsSimulationSettings> {
  bool adReady = true;
  double revenue = 0.01;  // dollars for each video
  RECORD_OF(SettingsModule, adReady, revenue)
};
REGISTER_TYPE(RewardedAdsSimulationSettings)

static std::optional<bool>& Reported() {
  static std::optional<bool> reported;
  return reported;
}

// With nothing reported and no settings at hand, the answer is no.
bool RewardedAds::IsReady() {
  const auto* settings = RewardedAdsSimulationSettings::SettingsInstance();
  return Reported().value_or(settings && settings->adReady);
}

void RewardedAds::ReportReady(bool isReady) {
  RuntimeResetter::Register("RewardedAds", [] { Reported().reset(); });
  Reported() = isReady;
  OnReadyChanged()(isReady);
}

static float loaded = 0;  // seconds since the fetching of the next one began

void RewardedAds::Update(float seconds) {
  if (ServiceLine::IsSimulated()) return;
  constexpr float untilReady = 2;
  const Ref<INetworkDetector>& network = GameAssetLogic::Instance().NetworkDetector();
  const bool isReachable = ExternalManager::Instance().remoteConfig->IsReadyToFetch() &&
                           (!network || network->CurrStatus() != NetworkStatus::Disconnected);
  // A break in the connection starts the wait over: after 1.5 seconds and a break, the full 2
  // seconds are due again. Without a detector the network counts as present.
  loaded = isReachable ? loaded + seconds : 0;
  const bool isReady = loaded >= untilReady;
  // An empty flag equals neither true nor false, so the first call reports even a false; later
  // only changes are reported.
  if (isReady != Reported()) ReportReady(isReady);
}

Event<bool>& RewardedAds::OnReadyChanged() {
  static Event<bool> changed;
  return changed;
}

void RewardedAds::Show(const std::string&, EndAction endAction) {
  const Ref<RewardedAdView> ad = IsReady() ? RewardedAdView::Open() : nullptr;
  if (!ad) return endAction(false, {});
  loaded = 0;
  ad->OnEnd = [endAction](bool isWatched) {
    const auto* settings = RewardedAdsSimulationSettings::SettingsInstance();
    endAction(isWatched, {"simulate ad", isWatched && settings ? settings->revenue : 0});
  };
}
