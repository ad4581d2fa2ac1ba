/*
 * Takes the asset system from its first call to notes that can be read, against a server that the
 * test can open, close and give other answers. The fixture writes the catalogue and the settings
 * to disk before the system starts, since what it starts with comes from there. Boot then begins
 * anew in the same process: what was in memory goes, what is on the disk stays, so a test can boot
 * twice to see what lasts. Load makes one string of a success or a failure, and RunUntil waits for
 * what arrives without being asked for.
 */
#include "game/assets/game/game_asset_logic.h"

#include "engine/device/preferences.h"
#include "engine/loop/run_options.h"
#include "game/assets/game/asset_download_control.h"
#include "tests/engine/assets/asset_test.h"
#include "tests/game/core/log_capture.h"

namespace {

// The whole way from the boot to a loaded asset, with real downloads.
class GameAssetLogicTest : public testing::Test, protected AssetFiles {
 protected:
  GameAssetLogicTest() {
    RuntimeResetter::InitOnLoad();  // another test may have left its own
    Ship("hello", "Hello");
    bundle = Upload("letters", {{"a", "Alpha"}, {"b", "Beta"}});
    WriteCatalogues();
    // "hello" was shipped with the game, while "a" and "b" lie together in the uploaded bundle.
    // Ids and guids are both listed here, and the system knows an asset by this list: without it
    // even the shipped one can't be loaded, as ADamagedCatalogueMeansNoAssets shows.
    Files::Write(
        folder + "/game/asset_system/asset_configurations.json",
        R"({"assets":[{"id":"hello","guid":"guid-hello"},{"id":"a","priority":1},{"id":"b","priority":2}]})");
    Configure(server.Address(), true);
    Options().isDevelopment = false;
  }
  ~GameAssetLogicTest() override {
    RuntimeResetter::InitOnLoad();
    Preferences::Forget();
    Options() = {};
  }
  // Replaces both settings files as a whole. A test that calls it does so before Boot. The short
  // intervals of 0.1 keep the waiting for another try within a few frames.
  void Configure(const std::string& place, bool hasNetwork) {
    Files::Write(folder + "/game/settings/qz/game_settings.json",
                 R"({"AssetSystemSettings":{},
      "GameAssetLogicSettings":{"remotePlace":")" +
                     place + R"(","intervalOnConnected":0.1,"intervalOnDisconnected":0.1}})");
    Files::Write(
        folder + "/game/settings/qz/simulation_settings.json",
        std::string(
            R"({"GameAssetLogicSimulationSettings":{"simulateNetwork":true,"simulateReachability":)") +
            (hasNetwork ? "2}}" : "0}}"));
  }
  // Ends the running frames before the singletons are reset, so that nothing goes on with the old
  // ones. Forget drops the preferences held in memory and not the saved ones:
  // KeepsThePlayersDownloadSettings finds its 7 again afterwards. A failed ASSERT in here leaves
  // Boot, but the test that called it goes on.
  void Boot() {
    EndAllFrames();
    RuntimeResetter::InitOnLoad();
    Preferences::Forget();
    Finish(GameAssetLogic::Instance().InitializeAsync());
    Finish(GameAssetLogic::Instance().StartUpAsync());
    ASSERT_TRUE(GameAssetLogic::Instance().IsRunning());
  }
  // Gives the text of the note, or the error when the load failed, so that a test compares one
  // string in either case.
  static std::string Load(const std::string& id) {
    const LoadResult<Note> result = Finish(GameAssetLogic::Instance().LoadAssetAsync<Note>(id));
    return result.Status == AsyncResultStatus::Succeeded ? result.Content->Content()->text : result.Error;
  }
  std::string bundle;
  LogCapture log;
};

TEST_F(GameAssetLogicTest, DownloadsWhatALoadNeeds) {
  const auto early = GameAssetLogic::Instance().LoadAssetAsync<Note>("hello");  // waits for the boot
  EXPECT_FALSE(early.IsDone());
  Finish(GameAssetLogic::Instance().InitializeAsync());
  Finish(GameAssetLogic::Instance().StartUpAsync());
  EXPECT_EQ(Finish(early).Content->Content()->text, "Hello");
  EXPECT_EQ(Load("a"), "Alpha");
  // Nobody has loaded "b" here. It came with "a" in the same bundle, which is why the server
  // counts one request for both.
  EXPECT_TRUE(RunUntil([] { return GameAssetLogic::Instance().IsAssetPrepared("b"); }));
  EXPECT_EQ(server.Requests(bundle), 1);
  EXPECT_EQ(Load("nothing"), "assetId: nothing, prepare failed");
  // Made from the guid alone, so the id "hello" has to be found through the catalogue.
  const GameAsset<Note> asset(AssetReference<Note>("guid-hello"));
  EXPECT_EQ(GameAssetLogic::Instance().GetAssetId(&asset), "hello");
}

// Whoever asks for several finds each at the place of its id.
TEST_F(GameAssetLogicTest, AnswersOneHandleForEachId) {
  Boot();
  // An unknown id doesn't fail the group: its place holds an empty handle, shown below as "-". An
  // id asked for twice is answered twice.
  const GroupLoadResult<Note> loaded =
      Finish(GameAssetLogic::Instance().LoadAssetsAsync<Note>({"b", "nothing", "hello", "b"}));
  ASSERT_EQ(loaded.Status, AsyncResultStatus::Succeeded) << loaded.Error;
  std::string texts;
  for (const auto& handle : loaded.Content) texts += (handle ? handle->Content()->text : "-") + " ";
  EXPECT_EQ(texts, "Beta - Hello Beta ");
}

TEST_F(GameAssetLogicTest, BootsWithoutANetworkAndGoesOnWhenItComes) {
  server.Close();
  Configure(server.Address(), false);
  Boot();
  EXPECT_EQ(Load("hello"), "Hello");
  EXPECT_EQ(Load("a"), "assetId: a, prepare failed");
  server.Open();
  // The value is itself a text with JSON in it, hence the escaped quotes. It changes the
  // reachability from 0 to 2 while the system is running, without another Boot.
  SimulationSettings::Instance().OverrideFromJson(
      R"({"GameAssetLogicSimulationSettings":"{\"settings\":{\"simulateReachability\":2}}"})");
  EXPECT_TRUE(RunUntil([] { return GameAssetLogic::Instance().IsAssetsPrepared({"a", "b"}); }));
  // With the server closed again, "Alpha" can come from nowhere but the disk.
  server.Close();
  Boot();
  EXPECT_EQ(Load("a"), "Alpha");  // survived the restart
}

TEST_F(GameAssetLogicTest, KeepsTryingWhileTheServerIsAway) {
  server.Set(bundle, {"<html>We are away</html>", 503});
  Boot();
  EXPECT_EQ(Load("a"), "assetId: a, prepare failed");
  GameAssetLogic::Instance().SystemSettings().SetBgDownload(true);
  // Under the same bundle name, now with the content that the catalogue promises. From here on "b"
  // has to arrive without a load of its own.
  server.Set(bundle, {PackBundle({{"notes/a.txt", "Alpha"}, {"notes/b.txt", "Beta"}})});
  EXPECT_TRUE(RunUntil([] { return GameAssetLogic::Instance().IsAssetPrepared("b"); }));
  EXPECT_EQ(Load("a"), "Alpha");
}

TEST_F(GameAssetLogicTest, ADamagedCatalogueMeansNoAssets) {
  // An empty file, one that isn't JSON, and good JSON without a list of assets. The boot succeeds
  // with each of them, and it is the load that fails.
  for (const char* text : {"", "<html>", "{}"}) {
    Files::Write(folder + "/game/asset_system/asset_configurations.json", text);
    Boot();
    EXPECT_EQ(Load("hello"), "assetId: hello, prepare failed");
  }
}

TEST_F(GameAssetLogicTest, KeepsThePlayersDownloadSettings) {
  Boot();
  GameAssetLogic::Instance().SystemSettings().SetMaxTotalConcurrent(7);
  GameAssetLogic::Instance().OnSystemSettingChanged();
  // Has to come before the next Boot, which forgets the preferences in memory and can then find
  // the 7 on the disk alone.
  DiskWriter::Wait();
  // The whole text is compared, so another field, order or default changes the result. Only the
  // first value was set here.
  EXPECT_EQ(
      Preferences::GetText("asset_system_settings"),
      R"({"maxTotalConcurrent":7,"minRequestConcurrent":1,"bgDownload":false,"loadMode":1,"progressMode":3,"prepareExtra":false,"loadExtra":false})");
  Boot();
  EXPECT_EQ(GameAssetLogic::Instance().SystemSettings().MaxTotalConcurrent(), 7);
}

// What a button waits for: tried again until it is here, and told once.
TEST_F(GameAssetLogicTest, KeepsFetchingWhatAButtonNeeds) {
  server.Set(bundle, {"<html>We are away</html>", 503});
  Boot();
  AssetDownloadControl& downloads = AssetDownloadControl::Instance();
  std::string ready;
  // Appends instead of assigning, so a second telling would show as "packpack".
  const unsigned listener =
      downloads.OnAssetReadyAction.Add([&](const std::string& group) { ready += group; });
  int tries = 0;
  const AssetDownloadData request{
      "pack", [&tries] {
        ++tries;
        return std::vector{MakeRef<AssetGroup>("pack", std::vector<std::string>{"a"})};
      }};
  downloads.Download(request);
  downloads.Download(request);
  // Three seconds of game time at an interval of 0.1, enough for many tries. The function that
  // names the groups is still called once, for both requests together: the tries that follow use
  // its first answer.
  for (int i = 0; i < 30; ++i) RunFrame(0.1);
  EXPECT_EQ(tries, 1);
  EXPECT_TRUE(downloads.InDownloading("pack") && !downloads.IsAssetReady("pack"));
  server.Set(bundle, {PackBundle({{"notes/a.txt", "Alpha"}, {"notes/b.txt", "Beta"}})});
  // The short sleep gives the real download real time, as frames alone would rush through the 400
  // turns. The loop ends as soon as the group is told.
  for (int i = 0; i < 400 && ready.empty(); ++i) {
    RunFrame(0.1);
    std::this_thread::sleep_for(std::chrono::milliseconds(1));
  }
  EXPECT_EQ(ready, "pack");
  EXPECT_TRUE(downloads.IsAssetReady("pack"));
  downloads.Download(request);
  EXPECT_EQ(ready, "pack");
  // The listener refers to a local string, so it must go before the test returns.
  downloads.OnAssetReadyAction.Remove(listener);
}

}  // namespace
