/*
 * Runs the strategic asset logic on a fake module and a fake network detector and checks which
 * downloads begin, in which order, and how requests are answered. The fake module notes the ids of
 * begun downloads in a string and leaves each one running until the test ends it with success or
 * an error. A typical test starts the system with a few assets, asks for some, reads Begun to see
 * what is under way, then ends it and reads again. Settings changed in between take effect on the
 * running system.
 */
#include "game/assets/scheduler/asset_system.h"

#include "engine/draw/model_file.h"
#include "engine/loop/frame.h"
#include "game/assets/strategic/strategic_asset_logic.h"
#include "tests/game/core/core_test.h"

namespace {

// Downloads end when the test says so.
struct FakeModule : AssetModule {
  std::map<std::string, std::int64_t> sizes;  // -1: unknown
  std::map<std::string, TaskSource<DownloadAsyncResult>> running;
  std::map<std::string, std::string> bundles;
  std::string begun;

  // Fails on purpose: the system must start up and work all the same.
  Task<AsyncResult<>> InitializeAsync() override { co_return AsyncResult<>().DoFail(6, "no network"); }
  AsyncResult<std::int64_t> GetAssetDownloadSize(const std::string& id) override {
    // Sizes not given count as 100 bytes to fetch. 0 means that the asset is already there.
    const std::int64_t size = sizes.contains(id) ? sizes[id] : 100;
    return size < 0 ? AsyncResult<std::int64_t>().DoFail(2, "unknown")
                    : AsyncResult<std::int64_t>().DoSucceed(size);
  }
  Task<DownloadAsyncResult> PreDownloadAssetAsync(std::string id, Ref<IAssetProgress> progress) override {
    begun += id + " ";
    progresses[id] = progress;
    // The task stays open until End succeeds its source, and many downloads can be open side by
    // side.
    return running[id].Task();
  }
  std::string BundlesOf(const std::string& id) override { return bundles.contains(id) ? bundles[id] : ""; }
  void End(const std::string& id, const std::string& error = "") {
    // Copied and erased before the answer goes out, because whoever gets it may ask for the same
    // id again, which puts a new source under that id. An id that is not running makes at() throw.
    TaskSource<DownloadAsyncResult> source = running.at(id);
    running.erase(id);
    DownloadAsyncResult result;
    if (error.empty())
      result.DoSucceed();
    else
      result.DoFail(6, error);
    // The task itself succeeds even for a failed download; the failure is in the result.
    source.Succeed(result);
  }
  std::map<std::string, Ref<IAssetProgress>> progresses;
};

struct FakeDetector : Object, INetworkDetector {
  NetworkStatus status = NetworkStatus::Connected;
  NetworkStatus CurrStatus() const override { return status; }
  // The new status is already set when the listeners are called, so one that asks CurrStatus sees
  // it. They get the old and the new one.
  void Change(NetworkStatus to) { OnStatusChanged(std::exchange(status, to), to); }
};

// The wording matters: the system finds the lost connection in this text, and the answers carry
// just the part from "ConnectionError" on.
constexpr const char* connectionLost = "x\nWebRequest result : ConnectionError : No Internet Connection\n";

class AssetSystemTest : public CoreTest {
 protected:
  AssetSystemTest() { EndAllFrames(); }
  ~AssetSystemTest() override { EndAllFrames(); }

  // Assets "a", "b" ... with falling priorities.
  void Start(int count, bool fillsInBackground = false) {
    // Ids are single letters from "a" on with priorities 50, 49 and so on, so the alphabet is the
    // expected order when nothing else decides. Tests with settings or sizes that matter from the
    // start set them before this.
    const auto catalogue = std::make_shared<AssetConfigurations>();
    for (int i = 0; i < count; ++i)
      catalogue->assets.push_back({.id = std::string(1, char('a' + i)), .priority = 50 - i});
    system->assetConfigurations = catalogue;
    system->assetModule = module;
    system->systemSettings = &settings;
    system->networkDetector = detector;
    settings.SetBgDownload(fillsInBackground);
    system->InitializeAsync().Forget();
    EXPECT_TRUE(system->StartUp());
  }
  Task<AsyncResult<>> Ask(std::vector<std::string> ids, int priority = 0,
                          DownloadTriggerMode mode = DownloadTriggerMode::ByRequest) {
    return system->PrepareAssetsAsync(std::move(ids), priority, nullptr, mode);
  }
  static void Frames(int count = 1, double seconds = 1.0 / 60) {
    for (int i = 0; i < count; ++i) RunFrame(seconds);
  }
  // Lets a frame run and gives the ids begun since the last call, each with a space after it. What
  // began during End is still included.
  std::string Begun() {
    Frames();
    return std::exchange(module->begun, "");
  }
  void End(const std::string& id, const std::string& error = "") {
    module->End(id, error);
    Frames();
  }

  AssetSystemSettings settings;
  const Ref<FakeModule> module = MakeRef<FakeModule>();
  const Ref<FakeDetector> detector = MakeRef<FakeDetector>();
  // The system keeps a plain pointer to the settings. Declared after them, it is destroyed before
  // them.
  Ref<StrategicAssetLogic> system = MakeRef<StrategicAssetLogic>();
};

TEST_F(AssetSystemTest, TheBackgroundFillLeavesASlotForRequests) {
  Start(10, true);
  // The background takes two places and leaves the third free, so "i" can begin at once although
  // two downloads are running.
  EXPECT_EQ(Begun(), "a b ");
  const Task<AsyncResult<>> low = Ask({"i"}, 1), high = Ask({"j", "h"}, 2);
  // "j" ranks higher but came when the places were full, and running downloads are not broken off
  // for it.
  EXPECT_EQ(Begun(), "i ");
  End("a");
  EXPECT_EQ(Begun(), "j ");
  End("b");
  End("i");
  // The last waiting request goes first, then the background gets a place again.
  EXPECT_EQ(Begun(), "h c ");
  EXPECT_EQ(low.Result().Status, AsyncResultStatus::Succeeded);
  End("j");
  End("h");
  EXPECT_EQ(high.Result().Status, AsyncResultStatus::Succeeded);
  // These are a, b, i, j and h.
  EXPECT_EQ(system->DownloadedAssetCount(), 5);
  settings.SetBgDownload(false);
  // Empties the list of what the background had begun before it was switched off.
  Begun();
  End("c");
  EXPECT_EQ(Begun(), "");
  settings.SetBgDownload(true);  // is noticed at once
  EXPECT_NE(module->begun, "");
}

TEST_F(AssetSystemTest, NoRequestLowersADemand) {
  Start(6);
  // At least one download stays possible: "f" begins alone and the others wait for it.
  settings.SetMaxTotalConcurrent(0);  // would stop everything for good
  Ask({"f"}, 0).Forget();
  Ask({"c"}, 5, DownloadTriggerMode::ByLoad).Forget();
  Ask({"b"}, 4).Forget();
  // Asks for "c" again with less priority in a weaker mode. The stronger demand from before must
  // stay, so "c" comes before "b".
  Ask({"c"}, 1, DownloadTriggerMode::InBackground).Forget();
  EXPECT_EQ(Begun(), "f ");
  End("f");
  EXPECT_EQ(Begun(), "c ");
}

TEST_F(AssetSystemTest, LostConnectionsAnswerEverybodyAndDownloadsGoOn) {
  Start(6);
  settings.SetMaxTotalConcurrent(1);
  const Task<AsyncResult<>> active = Ask({"a"}), waiting = Ask({"b", "c"});
  detector->Change(NetworkStatus::Disconnected);
  Frames();
  ASSERT_TRUE(waiting.IsDone());
  // Requests that wait are answered when the network goes, and new ones at once. One whose
  // download is running waits for that download to end.
  EXPECT_EQ(waiting.Result().Code, 8);
  EXPECT_EQ(WebRequestErrorOf(waiting.Result().Error, ""), "ConnectionError : No Internet Connection");
  EXPECT_EQ(Ask({"d"}).Result().Code, 8);
  EXPECT_FALSE(active.IsDone());
  End("a", connectionLost);
  EXPECT_EQ(active.Result().Code, 9);
  EXPECT_EQ(active.Result().Error, "[Failed] a: ConnectionError : No Internet Connection\n");
  module->begun = "";
  detector->Change(NetworkStatus::Connected);
  // The answered requests left their downloads in the queue, and these go on without being asked
  // for again. "a" has failed once and comes last.
  for (const char* id : {"b", "c", "d", "a"}) {
    EXPECT_EQ(Begun(), id + std::string(" "));
    End(id);
  }
  EXPECT_TRUE(system->IsAssetsPrepared({"a", "b", "c", "d"}));
}

// The phone believes that it has a network, and nobody answers.
TEST_F(AssetSystemTest, WhoAsksForManyIsToldAtTheThirdLostConnection) {
  Start(8);
  settings.SetMaxTotalConcurrent(2);
  const Task<AsyncResult<>> asked = Ask({"a", "b", "c", "d", "e", "f"});
  EXPECT_EQ(Begun(), "a b ");
  End("a", connectionLost);
  EXPECT_EQ(Begun(), "c ");
  End("b", connectionLost);
  EXPECT_EQ(Begun(), "d ");
  // The third lost connection in a row: nothing new begins from here on, and "e" and "f" are not
  // tried. The request is answered when "d" ends too.
  End("c", connectionLost);
  EXPECT_FALSE(asked.IsDone());  // one is still under way
  End("d", connectionLost);
  EXPECT_TRUE(asked.IsDone());
  EXPECT_EQ(Begun(), "");
  const Task<AsyncResult<>> ahead = Ask({"g"}, 9, DownloadTriggerMode::InBackground);
  // A demand from the background does not try the network again, but the request below does, and
  // its success sets the background going as well.
  EXPECT_EQ(Begun(), "");
  const Task<AsyncResult<>> again = Ask({"e"});  // she may always try
  EXPECT_EQ(Begun(), "e ");
  End("e");
  EXPECT_EQ(again.Result().Status, AsyncResultStatus::Succeeded);
  EXPECT_TRUE(Begun().starts_with("g "));  // somebody answers again
}

TEST_F(AssetSystemTest, StartsWithoutANetwork) {
  detector->status = NetworkStatus::Disconnected;
  module->sizes["a"] = 0;
  Start(2, true);
  // Nothing has to be fetched for "a", so it counts as prepared without a network. "b" has to wait
  // for one.
  EXPECT_EQ(Ask({"a"}).Result().Status, AsyncResultStatus::Succeeded);
  EXPECT_EQ(Begun(), "");
  detector->Change(NetworkStatus::Connected);
  EXPECT_EQ(Begun(), "b ");
}

TEST_F(AssetSystemTest, AFailingAssetStepsBackAndIsGivenUp) {
  settings.SetMaxTotalConcurrent(2);
  Start(3, true);
  // Of two places one is kept for requests, so the background downloads one at a time.
  EXPECT_EQ(Begun(), "a ");
  End("a", "broken");
  EXPECT_EQ(Begun(), "b ");  // behind the others
  End("b");
  EXPECT_EQ(Begun(), "c ");
  End("c");
  int tries = 1;
  // About 1.2 seconds pass in each round, six minutes in all, which is enough for the pauses
  // between the tries. The first try was above, so five in all means four more here before the
  // asset is given up.
  for (int second = 0; second < 300; ++second) {
    Frames(1, 0.3);
    Frames(3, 0.3);
    if (Begun().empty()) continue;
    ++tries;
    End("a", "broken");
  }
  EXPECT_EQ(tries, 5);
  const Task<AsyncResult<>> anew = Ask({"a"});  // is tried at once
  EXPECT_EQ(Begun(), "a ");
  End("a");
  EXPECT_EQ(anew.Result().Status, AsyncResultStatus::Succeeded);
}

TEST_F(AssetSystemTest, ABrokenBundleIsNotFetchedForEachOfItsAssets) {
  for (const char* id : {"a", "b", "c"}) module->bundles[id] = "client";
  settings.SetMaxTotalConcurrent(1);
  Start(4);
  const Task<AsyncResult<>> client = Ask({"a", "b", "c"}), other = Ask({"d"});
  EXPECT_EQ(Begun(), "a ");
  // All three are in the bundle that has just failed, so the request is answered without trying
  // "b" and "c", and the place goes to "d".
  End("a", "broken");
  ASSERT_TRUE(client.IsDone());
  EXPECT_EQ(client.Result().Status, AsyncResultStatus::Failed);
  EXPECT_EQ(Begun(), "d ");
  const Task<AsyncResult<>> anew = Ask({"b"});
  End("d");
  // A new request may try the bundle again.
  EXPECT_EQ(Begun(), "b ");
}

TEST_F(AssetSystemTest, UnknownIdsDontStopTheirGroup) {
  module->sizes["a"] = -1;  // its size could not be asked: it is downloaded like the others
  Start(2);
  const Task<AsyncResult<>> mixed = Ask({"a", "", "nothing", "a"});
  // The empty and the unknown id are logged and left out, and the one named twice is downloaded
  // once. The answer then depends on "a" alone.
  EXPECT_TRUE(log.Has("empty ids: [1], invalid ids: [1] - {nothing}"));
  End("a", "broken");
  EXPECT_EQ(mixed.Result().Code, 9);
  const Task<AsyncResult<>> again = Ask({"a"});
  Frames();  // a failure holds the next downloads back until the next frame
  End("a");
  EXPECT_EQ(again.Result().Status, AsyncResultStatus::Succeeded);
  // With no known id left there is nothing to wait for, so the answer is there at once. With
  // SetPrepareExtra the same id is downloaded although the catalogue doesn't have it.
  EXPECT_EQ(Ask({"nothing"}).Result().Code, 4);
  settings.SetPrepareExtra(true);
  const Task<AsyncResult<>> extra = Ask({"nothing"});
  End("nothing");
  EXPECT_EQ(extra.Result().Status, AsyncResultStatus::Succeeded);
}

TEST_F(AssetSystemTest, ARequestMadeOnAnAnswerIsAnsweredToo) {
  Start(1);
  int answers = 0;
  // Asks again from inside the answer, while the system is still handing answers out. The explicit
  // object parameter copies the lambda into the coroutine, so its captures last as long as the
  // coroutine does.
  const auto insist = [&answers, this](this auto) -> Task<> {
    while ((co_await Ask({"a"})).Status != AsyncResultStatus::Succeeded) ++answers;
    ++answers;
  };
  insist().Forget();
  End("a", "broken");
  EXPECT_EQ(answers, 1);
  // The new try begins in a later frame, because a failure holds downloads back until then.
  Frames(2);
  End("a");
  EXPECT_EQ(answers, 2);
}

TEST_F(AssetSystemTest, ALoadShowsItsDownloadAsNineTenths) {
  Start(1);
  const Ref<AssetProgress> progress = MakeRef<AssetProgress>();
  system->LoadAssetAsync<Model>("a", progress).Forget();
  module->progresses["a"]->Update(0.5f);
  // Half of the download is 0.5 * 0.9 = 0.45; the last tenth is left for loading.
  EXPECT_FLOAT_EQ(progress->Progress(), 0.45f);
  settings.SetLoadMode(AssetSystemLoadMode::FailIfNotDownloaded);
  // In this mode the load doesn't wait for the download that is still running, but fails at once.
  EXPECT_EQ(system->LoadAssetAsync<Model>("a").Result().Error, "assetId: a, not prepared");
  End("a", "broken");
  EXPECT_TRUE(progress->IsCompleted() && !progress->IsSuccessful());
}

TEST_F(AssetSystemTest, GroupsAreDownloadedByStrategyAndPriority) {
  StrategicAssetSystemSettings strategies;
  strategies.strategies = {{.id = "Primary", .visibility = DownloadVisibility::Indicative, .priority = 1}};
  system->strategyConfigurations = &strategies;
  Start(6);
  settings.SetMaxTotalConcurrent(1);
  const auto group = [](const char* id, std::vector<std::string> assets, int priority = 0) {
    return MakeRef<AssetGroup>(id, std::move(assets), priority);
  };
  system->RegisterBuiltInAssetGroup(group("built in", {"a", "b"}, 65535));
  system->RegisterPrimaryAssetGroup(group("primary", {"c"}));
  system->RegisterPrimaryAssetGroup(group("empty", {}));
  const Ref<StrategicProgress> progress = MakeRef<StrategicProgress>();
  const auto prepared = system->PrepareOnGameStartAsync(progress);
  // The visibility comes from the strategy and is set before anything has been downloaded.
  EXPECT_EQ(progress->Visibility, DownloadVisibility::Indicative);
  std::string order;
  while (!prepared.IsDone()) {
    const std::string next = Begun();
    // Without this check the loop would go on forever if no download began while the request is
    // still open.
    ASSERT_FALSE(next.empty());
    order += next;
    End(next.substr(0, 1), next == "b " ? "broken" : "");
  }
  // The priority 1 of the strategy counts before the group's own 65535, so "c" overtakes "b".
  EXPECT_EQ(order, "a c b ");  // one is under way before the others are asked for
  EXPECT_EQ(prepared.Result().Code, 6);
  EXPECT_TRUE(progress->IsCompleted() && !progress->IsSuccessful());
  // The broken "b" spoils its own group and the whole answer, but not the other group.
  EXPECT_FALSE(system->IsAssetGroupPrepared("built in"));
  EXPECT_TRUE(system->IsAssetGroupPrepared("primary"));
}

TEST_F(AssetSystemTest, AGroupBelongsToItsLastTrigger) {
  Start(2);
  const Ref<AssetGroup> group = MakeRef<AssetGroup>("g", std::vector<std::string>{"a"});
  system->RegisterOnDemandByPlayerAssetGroup(group, "open", true);
  const Ref<StrategicProgress> progress = MakeRef<StrategicProgress>();
  // Registered for true, so false finds no group; that is a success with empty content.
  EXPECT_TRUE(system->PrepareOnDemandByPlayerAsync("open", false, progress).Result().Content.empty());
  EXPECT_TRUE(progress->IsSuccessful());  // nothing to do is done
  system->RegisterBaseOnGameLogicAssetGroup(group, "level_up", "4");
  // Registering the group for the game logic has taken it away from the player's trigger.
  EXPECT_TRUE(system->PrepareOnDemandByPlayerAsync("open", true, nullptr).Result().Content.empty());
  const auto prepared = system->PrepareBaseOnGameLogicAsync("level_up", "4", nullptr);
  End("a");
  EXPECT_EQ(prepared.Result().Content.front(), group);
}

// However many places requests keep for themselves.
TEST_F(AssetSystemTest, OnePlaceIsAlwaysLeftForTheBackground) {
  settings.SetMaxTotalConcurrent(2);
  settings.SetMinRequestConcurrent(5);
  Start(3, true);
  // 2 - 5 would leave less than nothing for the background, yet it still gets one.
  EXPECT_EQ(Begun(), "a ");
}

}  // namespace
