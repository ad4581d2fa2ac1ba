/*
 * Checks which analytics events leave the game when assets are downloaded. The fixture listens to
 * everything that is sent and writes it down as lines of text, which a test reads and empties
 * after each step. One test drives single downloads through their start and end; the other drives
 * the events that are held back until the player's country is known.
 */
#include "game/assets/game/game_asset_analytics.h"
#include "game/assets/game/game_asset_settings.h"
#include "game/downloads/country_download_events.h"
#include "tests/game/core/core_test.h"

namespace {

class DownloadEventsTest : public CoreTest {
 protected:
  DownloadEventsTest() {
    // Only the values are written, without their keys, so the expected lines also fix the order of
    // the parameters.
    GameAnalytics::OnEvent().Add(&owner, [this](const std::string& name, const AnalyticsParameters& parameters) {
      told += name;
      for (const auto& [key, value] : parameters) told += " " + value.Text();
      told += "\n";
    });
  }
  ~DownloadEventsTest() override { GameAnalytics::OnEvent().RemoveAll(&owner); }

  // Takes one download through its whole life in the order that the analytics expect: requested,
  // begun, start told, ended, end told. An empty error means success.
  Ref<DownloadInfo> Download(DownloadTriggerMode mode, const std::string& error) {
    const Ref<DownloadInfo> info = MakeRef<DownloadInfo>("coat", 100, 0);
    info->MarkAsRequested(mode, 0);
    info->Begin(MakeRef<AssetProgress>());
    analytics.OnDownloadWillStart(*info);
    // The clock moves between start and end, which is the 2 in the expected lines.
    now = now.AddSeconds(2);
    DownloadAsyncResult result;
    if (error.empty())
      result.DoSucceed();
    else
      result.DoFail(6, error);
    info->End(result);
    analytics.OnDownloadDidEnd(*info);
    return info;
  }
  std::string Told() { return std::exchange(told, ""); }

  GameAssetAnalytics analytics;
  Object owner;
  std::string told;
};

TEST_F(DownloadEventsTest, TellsWhatAPlayerWaitedForAndWhatFailed) {
  Download(DownloadTriggerMode::ByRequest, "");
  EXPECT_EQ(Told(), "");
  Download(DownloadTriggerMode::ByLoad, "");
  EXPECT_EQ(Told(), "liveupdate_download_start coat\nliveupdate_download_end coat 2 1 none\n");
  // The prefix and the line break are dropped from the reason, and 92 of the 150 letters remain.
  const std::string reason = "WebRequest result : " + std::string(150, 'x') + "\n";
  Download(DownloadTriggerMode::ByLoad, reason);
  const std::string shown(92, 'x');
  EXPECT_EQ(Told(), "liveupdate_download_start coat\nliveupdate_download_end coat 2 0 " + shown + "\n");
  // A download in the background tells no start or end, only that it failed.
  Download(DownloadTriggerMode::InBackground, "no reason");
  EXPECT_EQ(Told(), "download_failed coat unknown\n");
}

TEST_F(DownloadEventsTest, DetailsWaitForTheCountryAndLeaveOnlyForSome) {
  GameSettings::Instance().AddModule(GameAssetLogicSettings::Info());
  const auto tell = [](CountryDownloadEvents& events) {
    // The last call repeats the first. Only one start is expected below, so a group's start is
    // told once.
    events.SendRequestStartEvent("coats", "On Demand by Player", "dressup");
    events.SendRequestEndEvent("coats", "On Demand by Player", "", AsyncResult<>().DoFail(1, "a\r\nb\nc"));
    events.SendRequestEndEvent("coats", "On Demand by Player", "", AsyncResult<>().DoSucceed());
    events.SendRequestStartEvent("coats", "On Demand by Player", "dressup");
  };
  CountryDownloadEvents here, elsewhere;
  tell(here);
  tell(elsewhere);
  here.OnGeoFetched("");
  EXPECT_EQ(Told(), "");
  // The held events leave together in their old order, with the line breaks of the error turned
  // into spaces.
  here.OnGeoFetched("US");
  EXPECT_EQ(Told(),
            "aa_request_start ANDROID coats On Demand by Player dressup\n"
            "aa_request_end ANDROID coats On Demand by Player 0 failed a b c\n"
            "aa_request_end ANDROID coats On Demand by Player 0 succeed\n");
  elsewhere.OnGeoFetched("NL");
  EXPECT_EQ(Told(), "");
}

}  // namespace
