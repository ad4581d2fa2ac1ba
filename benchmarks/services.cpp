// What the services may cost the main thread: an event, and a table that is changed from outside.
#include <benchmark/benchmark.h>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "engine/loop/frame.h"
#include "engine/loop/run_options.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/app_version.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/core/tables/static_data.h"
#include "game/services/external/analytics_module.h"
#include "game/services/external/external_manager.h"
#include "game/services/patches/game_remote_fetch_module.h"
#include "tests/source_folder.h"

// Times two services: logging an event while no server answers, and loading a table of 8,000 rows
// with a saved patch laid over it. Each benchmark keeps a ServiceBench for its whole run, whose
// constructor sets folders and a fresh state and whose destructor clears them away. The patched
// table travels by way of disk and settings: it is written as JSON, its changes are stored under
// the key of the fetch module, and PreInit has to run after that and before the first load.
struct PatchedRow : GameStaticData {
  std::string name, icon;
  int price = 0;
  float weight = 0;
  std::vector<int> levels;
  RECORD_OF(GameStaticData, name, icon, price, weight, levels)
};
REGISTER_TYPE(PatchedRow)

namespace {

// Players' settings in a folder of its own; the log says nothing.
struct ServiceBench {
  // `path` is declared further down but already has its value here, as members are initialised
  // before the constructor's body runs.
  ServiceBench() {
    GameFolders().readOnly = SourceFile("/build/content");
    GameFolders().persistent = path;
    EngineLog::SetFilter(LogKind::Error);
    RuntimeResetter::InitOnLoad();
    Preferences::Forget();
  }
  // Options and the hook are global, so they would reach into the next benchmark if they were left
  // as they are. The folder goes last, after the frames have ended and the settings are forgotten.
  ~ServiceBench() {
    EndAllFrames();
    Options() = {};
    StaticDataHook::DataUpdateFunc = nullptr;
    Preferences::Forget();
    Files::DeleteFolder(path);
  }
  const std::string path = "/tmp/bench-services";
};

// 15 parameters: under 20 µs. Nobody answers, so that the queue is as full as it gets.
void SendEvent(benchmark::State& state) {
  const ServiceBench bench;
  Options().services = "http://127.0.0.1:9";
  GameEntry::GetModule<StorageManager>().InitModule();
  ExternalManager::Instance().analytics->OnStartup();
  // Built once before the loop, so that the figure holds the logging and not the making of this
  // list.
  const GameAnalytics::Parameters parameters = {{"location_source", "wardrobe scene"},
                                                {"mission_uuid", "6f5f1a8c-5a0e-4d2b-9a68-2b0c7b6d9c11"},
                                                {"mission_id", "client_mission_1"},
                                                {"mission_type", "regular"},
                                                {"button_id", "backButton"},
                                                {"ui_type", "button"},
                                                {"event_id", "none"},
                                                {"number_of_dresses", 7},
                                                {"number_of_tries", 2},
                                                {"price", 4.99},
                                                {"currency", "USD"},
                                                {"is_free", false},
                                                {"reason", ""},
                                                {"scene", "home"},
                                                {"items", "necklace_1,necklace_2,shoes_6,dress_44,hair_12"}};
  for (auto _ : state) GameAnalytics::LogEvent("ui_interaction", parameters);
}
BENCHMARK(SendEvent)->Unit(benchmark::kMicrosecond);

using PatchedTable = Dict<std::string, PatchedRow>;

// 1 MB with ten changed rows: under 20 ms.
void LoadPatchedTable(benchmark::State& state) {
  const ServiceBench bench;
  // Overrides the folder from the constructor, so that the table is read from where it is written
  // below.
  GameFolders().readOnly = bench.path;
  PatchedTable table;
  for (int i = 0; i < 8000; ++i) {
    const std::string id = "bench_" + std::to_string(i);
    PatchedRow& row = table[id];
    row.id = id;
    row.name = "txt_Bench_Name_" + id;
    row.icon = "icons/" + id;
    row.price = i * 10;
    // Eighths give fractions that a float holds exactly, such as 5 / 8 = 0.625, so writing and
    // reading have more than whole numbers to deal with.
    row.weight = static_cast<float>(i) / 8;
    row.levels = {i, 2 * i, 3 * i};
  }
  std::string text, changes;
  WriteJson(text, &table, InfoOf<PatchedTable>());
  Files::Write(bench.path + "/_GameData/bench.json", text);
  // Touches rows 0, 700 and so on up to 6300, all below 8,000, and only two fields of each. The
  // comma stands before each entry but the first, since JSON allows none at the end. Doubled
  // braces come out as single ones: i = 700 gives `, "bench_700": {"price": 7, "name":
  // "cheaper"}`.
  for (int i = 0; i < 10; ++i)
    changes += Format(R"({0}"bench_{1}": {{"price": 7, "name": "cheaper"}})", i ? ", " : "", i * 700);
  // The name "bench" in the patch has to match the one given to LoadStaticTable. Of the closing
  // braces after the 1, the first ends the placeholder and the others, in pairs, close the table,
  // configData and the whole text.
  Preferences::SetText(
      GameRemoteFetchModule::SAVE_KEY,
      Format(R"({{"projectVersion": "{0}", "configData": {{"bench": {{{1}}}}}}})", appVersion, changes));
  GameEntry::GetModule<GameRemoteFetchModule>().PreInit();
  for (auto _ : state) LoadStaticTable("bench", &table, InfoOf<PatchedTable>());
  // Unpatched, this row costs 700 * 10 = 7000, so a 7 can only come from the patch.
  if (table["bench_700"].price != 7) state.SkipWithError("the patch was not applied");
  state.counters["MB"] = static_cast<double>(text.size()) / 1e6;
}
BENCHMARK(LoadPatchedTable)->Unit(benchmark::kMillisecond);

}  // namespace
