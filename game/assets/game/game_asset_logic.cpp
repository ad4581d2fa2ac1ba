/*
 * Puts the parts of the strategic asset logic together and holds its users back until it has
 * started. InitializeAsync gives it the place of downloads, the settings, the catalogue, the
 * network detector and the listener; StartUpAsync then leaves its outcome in _startupResult.
 * WaitForStart watches that one field, and loads and preparations pass through it first. A failed
 * start lets them go on as well, so they get their answer from the logic below.
 */
#include "game/assets/game/game_asset_logic.h"

#include "engine/assets/asset_store.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/device/preferences.h"
#include "engine/loop/run_options.h"
#include "engine/scene/scene_object.h"
#include "game/assets/game/game_asset_analytics.h"
#include "game/assets/game/game_asset_settings.h"
#include "game/assets/game/game_asset_util.h"
#include "game/assets/game/progress_lines.h"

static Reachability GetNetworkReachabilityStatus() {
  if (GameAssetLogicSimulationSettings::EnableSimulateNetwork())
    return GameAssetLogicSimulationSettings::SimulateReachabilityStatus();
  // When the store needs no network the answer is a local connection, even if the device has none.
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
  // A second call keeps the module, detector and listener it finds, but reads the settings and the
  // catalogue anew.
  if (!logic.assetModule) logic.assetModule = MakeRef<AssetModule>();
  logic.systemSettings = AssetSystemSettings::SettingsInstance();
  logic.strategyConfigurations = StrategicAssetSystemSettings::SettingsInstance();
  // Needs the settings object set just above, as the saved values are read into it.
  LoadSystemSettings();
  logic.assetConfigurations =
      co_await LoadStreamingConfigurationAsync<class AssetConfigurations>(GameAssetUtil::CONFIGURATION_PATH);
  // Has to come before the listener, which subscribes to this detector.
  MakeNetworkDetector();
  if (!logic.systemListener) {
    const Ref<GameAssetAnalytics> analytics = MakeRef<GameAssetAnalytics>();
    logic.systemListener = analytics;
    logic.networkDetector->OnStatusChanged.Add<&GameAssetAnalytics::OnNetworkStatusChanged>(analytics.Get());
  }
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
  // With nothing saved, the settings keep the values they came with.
  if (!saved.empty() && _assetLogic->systemSettings)
    Guarded("LoadSystemSettings", [&] { ReadJson(saved, *_assetLogic->systemSettings); });
}

void GameAssetLogic::OnSystemSettingChanged() {
  Preferences::SetText(GameAssetUtil::STORAGE_KEY_SYSTEM_SETTINGS, WriteJson(SystemSettings()));
  Preferences::Save();
}

Task<AsyncResult<>> GameAssetLogic::StartUpAsync() {
  // Only a success is final. After a failure the result stays set while the next try runs, so
  // loads don't wait for that try.
  if (IsRunning()) co_return *_startupResult;
  SystemSettings().SetBgDownload(false);
  _startupResult = co_await _assetLogic->StartUpAsync();
  co_return *_startupResult;
}

// The strings are taken by value because this coroutine may sleep for longer than the caller's own
// live.
Task<> GameAssetLogic::WaitForStart(std::string methodKey, std::string assetKey) {
  if (_startupResult) co_return;
  const auto tell = [&](const char* end) {
    const ExpectedLog expected;
    LogUtil::LogWarning(this, methodKey,
                        "[GameAssetLogic] " + assetKey + ": wait for asset logic running" + end);
  };
  tell("");
  co_await UntilStarted();
  tell(", end");
}

Task<> GameAssetLogic::UntilStarted() {
  // Ends on destruction too, or whoever waits would hang for good.
  co_await Until([this] { return _startupResult || IsDestroyed(); });
}

Task<AsyncResult<>> GameAssetLogic::PrepareAsync(std::vector<Ref<AssetGroup>> groups, StrategyTrigger trigger,
                                                 Ref<StrategicProgress> progress) {
  co_await WaitForStart("PrepareAsync", trigger.subject);
  // The groups are registered under the trigger before it is set off below.
  for (const Ref<AssetGroup>& group : groups) _assetLogic->RegisterAssetGroup(group, trigger);
  if (!progress && ProgressLines::AreWatched()) progress = MakeRef<StrategicProgress>();
  const bool isInBackground = trigger.strategyId == StrategicLogicUtil::STRATEGY_ID_IN_BACKGROUND;
  const Task<StrategicAssetLogic::GroupsResult> prepared = _assetLogic->PrepareTriggeredAssetGroupsAsync(
      {trigger}, progress,
      isInBackground ? DownloadTriggerMode::InBackground : DownloadTriggerMode::ByRequest);
  // Told between the call and the wait: after the wait nothing would be under way any more, and
  // ProgressLines drops what is complete.
  if (progress)
    for (const Ref<AssetGroup>& group : groups)
      ProgressLines::Tell("[P] " + group->GroupId, progress->GetAssetGroupProgress(group), {0, 1, 0, 1});
  AsyncResult<> result;
  co_return result.DoResult(co_await prepared);
}

GameAssetLogic::Watched::Watched(Ref<IAssetProgress> given) : progress(std::move(given)) {
  // Without a given progress and without an overlay it stays null, and the load runs without one.
  if (!progress && ProgressLines::AreWatched()) progress = MakeRef<AssetProgress>();
}

void GameAssetLogic::Watched::Tell(const std::string& assetKey) const {
  // A null progress, or another kind of IAssetProgress, gives null here and so no line.
  if (auto* shown = dynamic_cast<AssetProgress*>(progress.Get()))
    ProgressLines::Tell("[L] " + assetKey, shown, {1, 0.92156863f, 0.015686275f, 1});
}

std::string GameAssetLogic::GetAssetId(const LoadableAsset<>* asset) const {
  // Without a catalogue or a valid key the answer is the same as for an unknown asset: empty.
  if (!asset || !AssetConfigurations() || !asset->AssetKeyIsValid()) return {};
  const Asset* entry = AssetConfigurations()->GetAssetByKey(asset->AssetKey());
  return entry ? entry->id : "";
}
