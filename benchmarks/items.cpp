// What opponents and lists ask for by the thousand: scores of outfits and items by their ids. And the
// catalogue, which every start of the game waits for.
#include <benchmark/benchmark.h>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/files.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"
#include "tests/source_folder.h"

// Loads the catalogue and the scores without a home or a frame. The folders are set before
// InitModule, which reads the tables from them. The result refers to the service's own data, not
// to a copy, so a later InitModule changes what it shows.
static const PropConfigJsonDress& StartItems() {
  RuntimeResetter::InitOnLoad();
  GameFolders().readOnly = SourceFile("/build/content");
  GameFolders().persistent = "/tmp/bench-items";
  EngineLog::SetFilter(LogKind::Error);
  GameEntry::GetModule<GameConfigManager>().InitModule();
  GameEntry::GetModule<ScoreManager>().InitModule();
  return StaticDataService<PropConfigJsonDress>::Instance().GameData;
}

static void ScoreOutfit(benchmark::State& state) {
  const PropConfigJsonDress& clothes = StartItems();
  GamePropSaveData goods;
  std::vector<PropBagData> entries;
  // The first twenty pieces in the catalogue's order, whatever they are. All of them share one
  // goods record.
  for (const auto& [id, item] : clothes.propConfigDress)
    if (entries.size() < 20) entries.emplace_back(&item, &goods);
  std::vector<PropBagData*> outfit;
  // Pointers are taken only now that entries is complete, since a growing vector moves its
  // elements.
  for (PropBagData& entry : entries) outfit.push_back(&entry);
  const std::vector<DressTag1> bonus = {DressTag1::Cute, DressTag1::Trendy};
  for (auto _ : state)
    benchmark::DoNotOptimize(
        GameEntry::GetModule<ScoreManager>().GetCalculateTotalPowerByBagList(outfit, bonus));
}
BENCHMARK(ScoreOutfit);  // under 2 µs

static void FindItem(benchmark::State& state) {
  // The ids are copied beforehand, so that the loop times the lookup and not the walk through the
  // catalogue.
  std::vector<std::string> ids;
  for (const auto& [id, item] : StartItems().propConfigDress) ids.push_back(id);
  std::size_t next = 0;
  for (auto _ : state) {
    benchmark::DoNotOptimize(GameEntry::GetModule<GameConfigManager>().GetItemConfig(ids[next]));
    next = next + 1 < ids.size() ? next + 1 : 0;
  }
}
BENCHMARK(FindItem);  // under 50 ns

// From text to the finished index, as many clothes as the game may once have.
static void BuildCatalogue(benchmark::State& state) {
  StartItems();
  std::string text, table = "{";
  Files::Read(GameFolders().readOnly + "/_GameData/propConfigDress.json", text);
  // Cuts off the outer braces and adds a comma, so that copies can be strung together: {"a":{...}}
  // becomes "a":{...}, with the comma at its end.
  const std::string rows = text.substr(1, text.rfind('}') - 1) + ",";
  // Counts opening braces, the outer one among them, and adds whole copies until there are 3,000.
  // In copy 2 the key Hat becomes Hat_2 and its id 2_Hat, so no key comes twice.
  for (int copy = 0; std::ranges::count(table, '{') < 3000; ++copy)
    table += Replace(rows, "\":{\"id\":\"", Format("_{0}\":{{\"id\":\"{0}_", copy));
  // The last comma gives way to the closing brace.
  table.back() = '}';
  // Static, so that the hook can read it without a capture. It is assigned on a separate line
  // because the library may call this function more than once.
  static std::string clothes;
  clothes = table;
  StaticDataHook::DataUpdateFunc = [](std::string_view name, const std::string& text) {
    return name == "propConfigDress" ? clothes : text;
  };
  for (auto _ : state) GameEntry::GetModule<GameConfigManager>().InitModule();
  state.counters["items"] =
      static_cast<double>(StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress.size());
  // Without the hook the shipped tables are loaded again, for the benchmarks that follow.
  StaticDataHook::DataUpdateFunc = nullptr;
  GameEntry::GetModule<GameConfigManager>().InitModule();
}
BENCHMARK(BuildCatalogue)->Unit(benchmark::kMillisecond);  // under 30 ms
