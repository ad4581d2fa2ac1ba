// GameAssetLogic: the game's way to everything that has an id, also to what is still to be downloaded.
//
//   const auto result = co_await GameAssetLogic::Instance().LoadAssetAsync<Model>("models/Coat_RainCape");
//   if (result.Status == AsyncResultStatus::Succeeded) Wear(*result.Content->Content());
//   GameAssetLogic::Instance().UnloadAsset(result.Content);    // exactly once
//
// The boot initialises it, then starts it up. Loads asked for before that wait until the start has ended.
#pragma once
#include <memory>
#include <optional>
#include <string>
#include <vector>

#include "engine/device/files.h"
#include "game/assets/strategic/json_file.h"
#include "game/assets/strategic/strategic_asset_logic.h"
#include "game/core/start/singleton.h"

class GameAssetLogic : public GeneralDefaultSingleton<GameAssetLogic>, public ILogTarget {
 public:
  using AssetSystemSettings = AssetSystemSettings;
  using INetworkDetector = INetworkDetector;

  Task<AsyncResult<>> InitializeAsync();
  Task<AsyncResult<>> StartUpAsync();  // again after a failure; later calls answer the first success
  bool IsRunning() const { return _startupResult && _startupResult->Status == AsyncResultStatus::Succeeded; }

  template <class TObject>
  Task<LoadResult<TObject>> LoadAssetAsync(std::string assetId, Ref<IAssetProgress> assetProgress = nullptr) {
    co_await WaitForStart("LoadAssetAsync", assetId);
    Watched watched(assetProgress);
    const Task<LoadResult<TObject>> load = _assetLogic->LoadAssetAsync<TObject>(assetId, watched.progress);
    watched.Tell(assetId);
    co_return co_await load;
  }
  template <class TObject>
  Task<GroupLoadResult<TObject>> LoadAssetsAsync(std::vector<std::string> assetIds,
                                                 Ref<IAssetProgress> assetProgress = nullptr) {
    const std::string key =
        assetIds.empty() ? "empty" : Format("{0}(s)[{1}]", assetIds.front(), assetIds.size());
    co_await WaitForStart("LoadAssetsAsync", key);
    Watched watched(assetProgress);
    const Task<GroupLoadResult<TObject>> load =
        _assetLogic->LoadAssetsAsync<TObject>(assetIds, watched.progress);
    watched.Tell(key);
    co_return co_await load;
  }
  void UnloadAsset(const Ref<IObjectHandle<>>& objectHandle) { _assetLogic->UnloadAsset(objectHandle); }

  Task<> UntilStarted();
  int DownloadedCount() const { return _assetLogic->DownloadedAssetCount(); }  // with what ships
  bool IsComplete() const {  // nothing is left to download
    return _assetLogic->DownloadedAssetCount() >= _assetLogic->TotalAssetCount();
  }

  // Fetches groups of assets that a moment of the game needs (strategy.h). Before the start has ended they wait for it.
  Task<AsyncResult<>> PrepareAsync(std::vector<Ref<AssetGroup>> groups, StrategyTrigger trigger,
                                   Ref<StrategicProgress> progress = nullptr);

  bool IsAssetPrepared(const std::string& assetId) const { return _assetLogic->IsAssetPrepared(assetId); }
  bool IsAssetsPrepared(const std::vector<std::string>& assetIds) const {
    return _assetLogic->IsAssetsPrepared(assetIds);
  }
  std::string GetAssetId(const LoadableAsset<>* asset) const;  // in the catalogue; empty when it isn't there

  // Null when the catalogue could not be read.
  const class AssetConfigurations* AssetConfigurations() const {
    return _assetLogic->assetConfigurations.get();
  }
  const Ref<INetworkDetector>& NetworkDetector() const { return _assetLogic->networkDetector; }
  AssetSystemSettings& SystemSettings() const { return *_assetLogic->systemSettings; }
  void OnSystemSettingChanged();  // keeps them for the next start

  // A JSON file of the read-only folder. None when it can't be read; the reason is logged.
  template <class TConfig>
  Task<std::shared_ptr<TConfig>> LoadStreamingConfigurationAsync(std::string configPath) {
    if (configPath.empty()) co_return nullptr;
    co_return co_await StrategicLogicUtil::LoadJsonObjectAsync<TConfig>(
        this, GameFolders().readOnly + "/" + configPath);
  }

 private:
  struct Watched {  // a load that the overlay of developers follows, while there is one
    explicit Watched(Ref<IAssetProgress> given);
    void Tell(const std::string& assetKey) const;
    Ref<IAssetProgress> progress;
  };
  Task<> WaitForStart(std::string methodKey, std::string assetKey);
  void LoadSystemSettings();
  void MakeNetworkDetector();

  Ref<StrategicAssetLogic> _assetLogic = MakeRef<StrategicAssetLogic>();
  std::optional<AsyncResult<>> _startupResult;
};
