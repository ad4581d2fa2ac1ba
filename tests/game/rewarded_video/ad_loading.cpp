// On a phone a video is fetched over the network before it can be shown.
#include "game/rewarded_video/ads/rewarded_ads.h"
#include "game/services/external/remote_config_module.h"
#include "tests/game/services/external/service_test.h"

// Checks that a video is ready only once the network has been reached and enough time has passed
// since; readiness outlives a test, so the destructor restores it.
struct AdLoading : ServiceTest {
  ~AdLoading() override { RewardedAds::ReportReady(true); }
};

TEST_F(AdLoading, NeedsANetworkAndTwoSeconds) {
  service.server.Close();
  StartAgain();
  RemoteConfigModule& config = *ExternalManager::Instance().remoteConfig;
  config.Setup();
  ASSERT_TRUE(RunUntil([&] { return config.IsFetchEnded(); }));
  // Ten seconds would be plenty with a network, and they aren't credited later.
  RewardedAds::Update(10);
  EXPECT_FALSE(RewardedAds::IsReady());

  service.server.Open();
  config.Setup();
  ASSERT_TRUE(RunUntil([&] { return config.IsReadyToFetch(); }));
  RewardedAds::Update(1.5f);
  EXPECT_FALSE(RewardedAds::IsReady());
  RewardedAds::Update(1);
  EXPECT_TRUE(RewardedAds::IsReady());
}
