#include "game/assets/game/game_asset_logic.h"

#include "engine/assets/asset_store.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/loop/run_options.h"
#include "engine/scene/scene_object.h"
#include "game/assets/game/game_asset_settings.h"
#include "game/assets/game/game_asset_util.h"

static Reachability GetNetworkReachabilityStatus() {
  if (GameAssetLogicSimulationSettings::EnableSimulateNetwork())
    return GameAssetLogicSimulationSettings::SimulateReachabilityStatus();
  return AssetStore::NeedsNetwork() ? DeviceReachability() : Reachability::ViaLocalArea;
}

// A development run has all that was built. With --services it fetches what doesn't ship, as a phone does.
static std::string RemotePlace() {
  if (!Options().services.empty()) return Options().services + "/remote";
  const auto* settings = GameAssetLogicSettings::SettingsInstance();
  return Options().isDevelopment || !settings ? "" : settings->remotePlace;
}

Task<AsyncResult<>> GameAssetLogic::InitializeAsync() {
  StrategicAssetLogic& logic = *_assetLogic;
  AssetStore::SetRemotePlace(RemotePlace());
  if (!logic.assetModule) logic.assetModule = MakeRef<AssetModule>();
  logic.systemSettings = AssetSystemSettings::SettingsInstance();
  logic.strategyConfigurations = StrategicAssetSystemSettings::SettingsInstance();
  LoadSystemSettings();
  logic.assetConfigurations =
      co_await LoadStreamingConfigurationAsync<class AssetConfigurations>(GameAssetUtil::CONFIGURATION_PATH);
  MakeNetworkDetector();
  co_return co_await logic.InitializeAsync();
}

void GameAssetLogic::MakeNetworkDetector() {
  if (_assetLogic->networkDetector) return;
  const Ref<SceneObject> object = SceneObject::Create("NetworkReachabilityDetector");
  object->SurviveSceneChanges();
  const Ref<NetworkReachabilityDetector> detector = object->Add<NetworkReachabilityDetector>();
  detector->SetDetectInterval(GameAssetLogicSettings::DetectIntervalOnConnected(),
                              GameAssetLogicSettings::DetectIntervalOnDisconnected());
  detector->ReachabilityStatusProvideFunc = &GetNetworkReachabilityStatus;
  _assetLogic->networkDetector = detector;
}

void GameAssetLogic::LoadSystemSettings() {
  const std::string saved = Preferences::GetText(GameAssetUtil::STORAGE_KEY_SYSTEM_SETTINGS);
  if (!saved.empty() && _assetLogic->systemSettings)
    Guarded("LoadSystemSettings", [&] { ReadJson(saved, *_assetLogic->systemSettings); });
}

void GameAssetLogic::OnSystemSettingChanged() {
  Preferences::SetText(GameAssetUtil::STORAGE_KEY_SYSTEM_SETTINGS, WriteJson(SystemSettings()));
  Preferences::Save();
}

Task<AsyncResult<>> GameAssetLogic::StartUpAsync() {
  if (IsRunning()) co_return *_startupResult;
  SystemSettings().SetBgDownload(false);
  _startupResult = co_await _assetLogic->StartUpAsync();
  if (IsRunning()) FillInBackground().Forget();
  co_return *_startupResult;
}

// Whatever no request has brought follows by itself, once the first pictures aren't held up by it.
Task<> GameAssetLogic::FillInBackground() {
  co_await RealSeconds(2);
  SystemSettings().SetBgDownload(true);
}

Task<> GameAssetLogic::WaitForStart(std::string methodKey, std::string assetKey) {
  if (_startupResult) co_return;
  const std::string message = "[GameAssetLogic] " + assetKey + ": wait for asset logic running";
  LogUtil::LogWarning(this, methodKey, message);
  co_await Until([this] { return _startupResult || IsDestroyed(); });
  LogUtil::LogWarning(this, methodKey, message + ", end");
}

Task<> GameAssetLogic::UntilStarted() {
  co_await Until([this] { return _startupResult || IsDestroyed(); });
}

Task<> GameAssetLogic::PrepareOnDemandAsync(std::vector<Ref<AssetGroup>> groups, std::string interactionId,
                                            Ref<StrategicProgress> progress) {
  for (const Ref<AssetGroup>& group : groups)
    _assetLogic->RegisterOnDemandByPlayerAssetGroup(group, interactionId, true);
  co_await WaitForStart("PrepareOnDemandAsync", interactionId);
  co_await _assetLogic->PrepareOnDemandByPlayerAsync(interactionId, true, progress);
}

Task<> GameAssetLogic::PrepareBaseOnGameLogicAsync(std::vector<Ref<AssetGroup>> groups, std::string timingId,
                                                   std::string timingValue) {
  for (const Ref<AssetGroup>& group : groups)
    _assetLogic->RegisterBaseOnGameLogicAssetGroup(group, timingId, timingValue);
  co_await _assetLogic->PrepareBaseOnGameLogicAsync(timingId, timingValue, nullptr);
}

std::string GameAssetLogic::GetAssetId(const LoadableAsset<>* asset) const {
  if (!asset || !AssetConfigurations() || !asset->AssetKeyIsValid()) return {};
  const Asset* entry = AssetConfigurations()->GetAssetByKey(asset->AssetKey());
  return entry ? entry->id : "";
}
