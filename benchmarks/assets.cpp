// What the boot waits for: the state of every asset is known before the first screen.
#include <benchmark/benchmark.h>

#include "engine/assets/asset_catalogue.h"
#include "engine/base/json.h"
#include "engine/device/files.h"
#include "engine/loop/frame.h"
#include "game/assets/scheduler/asset_system.h"

// A catalogue of which every second asset is still to be downloaded.
static std::shared_ptr<AssetConfigurations> WriteCatalogue(int count) {
  EndAllFrames();
  GameFolders().readOnly = GameFolders().persistent = "/tmp/bench-assets";
  AssetCatalogue shipped, remote;
  const auto configurations = std::make_shared<AssetConfigurations>();
  for (int i = 0; i < count; ++i) {
    const std::string id = "models/Dress_" + std::to_string(i);
    const bool isRemote = i % 2 == 1;
    if (isRemote) remote.bundles.push_back({"bundle" + std::to_string(i), 1000, std::string(32, '0')});
    (isRemote ? remote : shipped)
        .assets.push_back(
            {{id, id + ".model"}, "Model", id + ".model", static_cast<int>(remote.bundles.size()) - 1});
    if (!isRemote) shipped.assets.back().bundle = -1;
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
  AssetStore::Initialize();
  const Ref<AssetModule> module = MakeRef<AssetModule>();
  for (auto _ : state)
    for (const auto& asset : configurations->assets)
      benchmark::DoNotOptimize(module->GetAssetDownloadSize(asset.id));
}
BENCHMARK(AskAllDownloadSizes)->Unit(benchmark::kMillisecond);

static void StartAssetSystem(benchmark::State& state) {
  const auto configurations = WriteCatalogue(2000);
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
