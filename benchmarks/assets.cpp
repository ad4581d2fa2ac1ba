// What the boot waits for: the state of every asset is known before the first screen.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "engine/assets/asset_catalogue.h"
#include "engine/base/json.h"
#include "engine/device/files.h"
#include "engine/loop/frame.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/downloads/ahead/group_downloader.h"
#include "game/downloads/asset_groups.h"

// A catalogue of which every second asset is still to be downloaded.
static std::shared_ptr<AssetConfigurations> WriteCatalogue(int count) {
  EndAllFrames();
  // Both folders are the same directory, so the catalogues written below readOnly also lie below
  // persistent. The setting is global and outlives this call.
  GameFolders().readOnly = GameFolders().persistent = "/tmp/bench-assets";
  AssetCatalogue shipped, remote;
  const auto configurations = std::make_shared<AssetConfigurations>();
  for (int i = 0; i < count; ++i) {
    const std::string id = "models/Dress_" + std::to_string(i);
    const bool isRemote = i % 2 == 1;
    // The bundle goes in before its asset, so that size() - 1 below is the index of the asset's
    // own bundle: asset 1 gets bundle 0, asset 3 gets bundle 1.
    if (isRemote) remote.bundles.push_back({"bundle" + std::to_string(i), 1000, std::string(32, '0')});
    (isRemote ? remote : shipped)
        .assets.push_back(
            {{id, id + ".model"}, "Model", id + ".model", static_cast<int>(remote.bundles.size()) - 1});
    // For a shipped asset the same expression would give the bundle of the remote asset before it,
    // 0 for asset 2, although the shipped catalogue has no bundles at all. -1 takes its place.
    if (!isRemote) shipped.assets.back().bundle = -1;
    // Shipped and remote assets are both listed; priorities go round from 0 to 6, so asset 7 has 0
    // again.
    configurations->assets.push_back({.id = id, .priority = i % 7});
  }
  const std::string folder = GameFolders().readOnly + "/asset_system/";
  Files::Write(folder + "shipped_assets.json", WriteJson(shipped));
  Files::Write(folder + "remote_assets.json", WriteJson(remote));
  return configurations;
}

static void OpenCatalogues(benchmark::State& state) {
  WriteCatalogue(2000);
  for (auto _ : state) AssetStore::Initialize();
}
BENCHMARK(OpenCatalogues)->Unit(benchmark::kMillisecond);

static void AskAllDownloadSizes(benchmark::State& state) {
  const auto configurations = WriteCatalogue(2000);
  // The store is set up after the files have been written and before the module is asked for
  // sizes.
  AssetStore::Initialize();
  const Ref<AssetModule> module = MakeRef<AssetModule>();
  // One round asks for all 2,000 sizes: 2 ms in the report are 1 µs for an asset.
  for (auto _ : state)
    for (const auto& asset : configurations->assets)
      benchmark::DoNotOptimize(module->GetAssetDownloadSize(asset.id));
}
BENCHMARK(AskAllDownloadSizes)->Unit(benchmark::kMillisecond);

static void StartAssetSystem(benchmark::State& state) {
  const auto configurations = WriteCatalogue(2000);
  // Stands outside the loop because a system gets only its address: the settings must outlive
  // every system made below.
  AssetSystemSettings settings;
  for (auto _ : state) {
    const auto system = MakeRef<AssetSystem>();
    system->assetModule = MakeRef<AssetModule>();
    system->assetConfigurations = configurations;
    system->systemSettings = &settings;
    system->InitializeAsync().Result();
  }
}
BENCHMARK(StartAssetSystem)->Unit(benchmark::kMillisecond);

// ---- what the game fetches ahead, by its own tables

static void GroupsOfMission(benchmark::State& state) {  // under 0.2 ms
  StartWholeGame();
  for (auto _ : state) benchmark::DoNotOptimize(AssetGroups::Mission("0011", true));
}
BENCHMARK(GroupsOfMission)->Unit(benchmark::kMicrosecond);

// All preparations of a start with everything on the device: under 5 ms. (The game leaves them out then.)
static void PrepareStart(benchmark::State& state) {
  StartWholeGame();
  GameAssetLogic& assets = GameAssetLogic::Instance();
  for (auto _ : state) {
    AssetGroups::List groups = AssetGroups::Mission("0001", true);
    // The braces copy the four lists into a temporary that lives until the loop ends, so the
    // references stay valid.
    for (const AssetGroups::List& more : {AssetGroups::BuiltIn(), AssetGroups::Primary(),
                                          AssetGroups::PreDownload(), AssetGroups::Mission("0002", false)})
      groups.insert(groups.end(), more.begin(), more.end());
    groups.push_back(AssetGroups::LevelUp(3, true));
    for (int collection = 1; collection <= 10; ++collection)
      groups.push_back(AssetGroups::Collection("collection_" + std::to_string(collection), true));
    const auto prepared = assets.PrepareAsync(groups, StrategicLogicUtil::GetPrimaryTrigger());
    // Frames are run only while the preparation is unfinished, ten at the most: a start that is
    // done at once costs none.
    for (int i = 0; i < 10 && !prepared.IsDone(); ++i) RunFrame(1.0 / 60);
  }
}
BENCHMARK(PrepareStart)->Unit(benchmark::kMillisecond);

static void ChooseNextGroup(benchmark::State& state) {  // under 0.05 ms
  LevelAssetConfigurations levels;
  for (int level = 4; level <= 300; ++level) levels.levelInfos.push_back({level, {"a", "b"}});
  EventAssetConfigurations events;
  std::vector<ActivityScheduleConfig> schedule;
  for (int event = 0; event < 30; ++event) {
    events.eventInfos.push_back({.eventId = "event" + std::to_string(event)});
    // 30 events with 20 entries each make 600 entries beside the 297 levels from 4 to 300.
    for (int entry = 1; entry <= 20; ++entry) events.eventInfos.back().entryInfos.push_back({entry, {"a"}});
    schedule.emplace_back().eventType = events.eventInfos.back().eventId;
    schedule.back().StartDate = "2099-01-01";
  }
  // Built once, before the timing: only the choice itself is repeated.
  GroupDownloader downloader({}, levels, EventAssetOrganizer(events, schedule), 21);
  for (auto _ : state) benchmark::DoNotOptimize(downloader.ChooseNext(200));
}
BENCHMARK(ChooseNextGroup)->Unit(benchmark::kMicrosecond);
