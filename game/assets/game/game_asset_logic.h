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
    co_return co_await _assetLogic->LoadAssetAsync<TObject>(assetId, assetProgress);
  }
  template <class TObject>
  Task<GroupLoadResult<TObject>> LoadAssetsAsync(std::vector<std::string> assetIds,
                                                 Ref<IAssetProgress> assetProgress = nullptr) {
    co_await WaitForStart("LoadAssetsAsync", assetIds.empty()
                                                 ? "empty"
                                                 : Format("{0}(s)[{1}]", assetIds.front(), assetIds.size()));
    co_return co_await _assetLogic->LoadAssetsAsync<TObject>(assetIds, assetProgress);
  }
  void UnloadAsset(const Ref<IObjectHandle<>>& objectHandle) { _assetLogic->UnloadAsset(objectHandle); }

  Task<> UntilStarted();
  bool IsComplete() const {  // nothing is left to download
    return _assetLogic->DownloadedAssetCount() >= _assetLogic->TotalAssetCount();
  }

  // Fetches groups of assets that a step of the player needs now; `interactionId` names the step.
  Task<> PrepareOnDemandAsync(std::vector<Ref<AssetGroup>> groups, std::string interactionId,
                              Ref<StrategicProgress> progress);

  // The same ahead of need, at a moment of the game.
  Task<> PrepareBaseOnGameLogicAsync(std::vector<Ref<AssetGroup>> groups, std::string timingId,
                                     std::string timingValue);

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
  Task<> FillInBackground();
  Task<> WaitForStart(std::string methodKey, std::string assetKey);
  void LoadSystemSettings();
  void MakeNetworkDetector();

  Ref<StrategicAssetLogic> _assetLogic = MakeRef<StrategicAssetLogic>();
  std::optional<AsyncResult<>> _startupResult;
};
