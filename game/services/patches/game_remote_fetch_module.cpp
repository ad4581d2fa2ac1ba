/*
 * Holds two sets of table patches and applies them to each table's text as it loads. PreInit takes
 * the stored ones, so tables that load before the service answers are patched too. FetchDataAsync
 * waits for the answer, takes the patches again and then stores them. Take fills tables_ and
 * gameConfig_, and Update, called through the static data hook, only reads them.
 */
#include "game/services/patches/game_remote_fetch_module.h"

#include "engine/device/preferences.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/analytics/game_analytics_util.h"
#include "game/core/log/log_util.h"
#include "game/core/start/app_version.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/core/tables/settings.h"
#include "game/core/tables/static_data.h"
#include "game/services/external/external_manager.h"
#include "game/services/external/external_settings.h"
#include "game/services/external/remote_config_module.h"
#include "game/services/patches/game_config.h"
#include "game/services/patches/table_patch.h"

GAME_MODULE(GameRemoteFetchModule)

static const char* const gameConfigKey = "omx2_remote_config";

static void Tell(const char* step, bool isSuccess, const std::string& information,
                 GameAnalytics::Parameters more = {}) {
  GameAnalytics::Parameters parameters{{"configStep", step}, {"result", isSuccess ? "Success" : "Failure"}};
  if (!information.empty()) more["information"] = information;
  // Of a value that is split into several pieces only the first is sent.
  for (const auto& [name, value] : more)
    parameters[name] = GameAnalyticsUtil::SplitParamValue(value.Text()).front();
  GameAnalytics::LogEvent("gameConfig", std::move(parameters));
}

void GameRemoteFetchModule::PreInit() {
  // The status None keeps this first reading out of the analytics; FetchDataAsync takes the texts
  // again and reports them.
  Take(FetchStatus::None, Preferences::GetText(SAVE_KEY), Preferences::GetText(SAVE_KEY_GAME_CONFIG));
  StaticDataHook::DataUpdateFunc = &Update;
  // The hook is static and doesn't end with the module, so a reset has to clear it.
  RuntimeResetter::Register("GameRemoteFetchModule", [] { StaticDataHook::DataUpdateFunc = nullptr; });
}

static void Store(const char* key, const std::string& text) {
  // An unchanged text costs no write.
  if (text == Preferences::GetText(key)) return;
  Preferences::SetText(key, text);
  Preferences::Save();
}

Task<> GameRemoteFetchModule::FetchDataAsync(float timeout) {
  // Lives until the coroutine ends, the stores included. IsPreInitialized looks at the flag that
  // is handed over here.
  const StartDelay delay(isFetching_);
  const std::string& patchKey = ExternalSettings::Get().patchKey;
  const ConfigResponse response = co_await ExternalManager::Instance().remoteConfig->RequestConfigAsync(
      {patchKey, gameConfigKey}, timeout);
  std::string patch = Preferences::GetText(SAVE_KEY), gameConfig = Preferences::GetText(SAVE_KEY_GAME_CONFIG);
  const bool isFetched = response.status == ResponseStatus::Succeed;
  if (isFetched) {
    // Find can't answer null here, because a success has an entry for every key asked for. An
    // empty patch does count: it replaces the stored one and so withdraws it.
    patch = *response.values.Find(patchKey);
    // An empty one says nothing: the last stays.
    if (const std::string& sent = *response.values.Find(gameConfigKey); !sent.empty()) gameConfig = sent;
  }
  Take(isFetched ? FetchStatus::Fetched : FetchStatus::Cached, patch, gameConfig);
  // Only now: whatever goes wrong while one is read must not go wrong again at every start.
  Store(SAVE_KEY, patch);
  Store(SAVE_KEY_GAME_CONFIG, gameConfig);
}

void GameRemoteFetchModule::Take(FetchStatus status, const std::string& patch,
                                 const std::string& gameConfig) {
  // Cleared first, so that a refused patch leaves no changes of an earlier one behind.
  tables_ = {};
  if (!patch.empty()) {
    const std::string problem = Read(patch);
    if (!problem.empty()) LogUtil::LogWarning(typeid(*this), "Take", problem);
    // A stored patch for the version before is no fault.
    if (status == FetchStatus::Fetched || (status == FetchStatus::Cached && problem.empty()))
      Tell("gotRemoteConfig", problem.empty(), problem.empty() ? "" : Format("[{0}]: {1}", status, problem));
  }
  // The switch counts only with debug settings enabled, and 1 means off, whatever the key's name
  // suggests. It silences the game configuration alone; the patch in tables_ still applies.
  const bool isSwitchedOff =
      DebugSettings::Instance().isEnabled && Preferences::GetInt(SAVE_KEY_DISABLED) == 1;
  gameConfig_ = ReadGameConfig(isSwitchedOff ? "" : gameConfig);
}

std::string GameRemoteFetchModule::Read(const std::string& text) {
  try {
    const JsonValue patch = JsonValue::Parse(text);
    const JsonValue* version = patch.Find("projectVersion");
    if (!version) return "[projectVersion]: version NOT exists in fetched data";
    // The versions are compared as text and must be equal: a patch for 1.2.0 is refused by 1.2.1.
    if (version->TextOr("") != appVersion)
      return Format("[projectVersion]: version NOT matched: {0} <-> {1}", version->text, appVersion);
    const JsonValue* tables = patch.Find("configData");
    if (!tables || tables->kind != JsonValue::Record)
      return "[configData]: config data NOT exists in fetched data";
    // Set only after every check has passed. It is a copy, because `patch` ends with this method.
    tables_ = *tables;
    return "";
  } catch (const JsonError& error) {
    return std::string("data parse exception: ") + error.what();
  }
}

// Answers the table with its changes, if there are any for it.
static std::string Apply(std::string_view tableName, const std::string& text, const JsonValue& tables,
                         bool addsRows) {
  const JsonValue* patch = tables.Find(tableName);
  if (!patch) return text;
  // Starts with the table as it came, so if PatchTable throws, the table loads without changes.
  TablePatchResult result{text, "", false};
  try {
    result = PatchTable(tableName, text, *patch, addsRows);
  } catch (const JsonError& error) {
    result.messages = Format("[{0}]: parse exception: {1}", tableName, error.what());
  }
  if (!result.messages.empty()) LogUtil::LogWarning(typeid(GameRemoteFetchModule), "Update", result.messages);
  // Sent at each load of a table that has a patch, even if the patch changed nothing.
  Tell("ApplyRemoteConfig", result.isChanged, result.isChanged ? "" : result.messages,
       {{"configName", tableName}, {"configContent", patch->Print()}});
  return result.text;
}

std::string GameRemoteFetchModule::Update(std::string_view tableName, const std::string& text) {
  const GameRemoteFetchModule& module = GameEntry::GetModule<GameRemoteFetchModule>();
  // The inner call runs first: the service's patch may add rows, and the game configuration then
  // changes only rows that exist. Where both set a field the latter wins: 80 from the patch and 90
  // from the configuration give 90.
  return Apply(tableName, Apply(tableName, text, module.tables_, true), module.gameConfig_, false);
}
