// What every start and every frame of the game pays for. The limits stand beside the measures.
#include <benchmark/benchmark.h>

#include "engine/base/clock.h"
#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/base/task_loop.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/preferences.h"
#include "game/core/basics/global_event.h"
#include "game/core/tables/static_data.h"

// Times the loading of tables, the saving of a document, the dispatch of an event and a frame with
// many waiting routines. The records here serve the first two: their RECORD lists let WriteJson
// and StaticDataService handle them by type, and LoadTables goes through the same list to write
// one file for each table. Folder gives both a directory of their own and removes it afterwards.
// Set-up stays in front of the timed loops.
struct BenchRow : GameStaticData {
  std::string name, icon;
  int price = 0;
  float weight = 0;
  bool enabled = false;
  std::vector<int> levels;
  RECORD_OF(GameStaticData, name, icon, price, weight, enabled, levels)
};
REGISTER_TYPE(BenchRow)
struct BenchTables {
  using Table = Dict<std::string, BenchRow>;
  Table benchA, benchB, benchC, benchD, benchE, benchF, benchG, benchH;
  RECORD(benchA, benchB, benchC, benchD, benchE, benchF, benchG, benchH)
};
REGISTER_TYPE(BenchTables)

struct BenchEntry {
  std::string id;
  int count = 0, star = 1, source = 0;
  RECORD(id, count, star, source)
};
REGISTER_TYPE(BenchEntry)
struct BenchDocument {
  std::vector<BenchEntry> entries;
  RECORD(entries)
};
REGISTER_TYPE(BenchDocument)

namespace {

struct Folder {
  // Copied before the constructor's body overwrites the global folders; the destructor needs it to
  // put them back.
  const Folders before = GameFolders();
  const std::string path = "/tmp/fashion-bench";
  Folder() {
    GameFolders().readOnly = GameFolders().persistent = path;
    EngineLog::SetFilter(LogKind::Error);
    Preferences::Forget();
  }
  ~Folder() {
    Preferences::Forget();
    Files::DeleteFolder(path);
    GameFolders() = before;
    EngineLog::SetFilter(LogKind::Log);
  }
};

// 10 MB of tables in less than 80 ms.
void LoadTables(benchmark::State& state) {
  const Folder folder;
  BenchTables tables;
  std::size_t bytes = 0;
  for (const TypeInfo::Field& field : BenchTables::Info().fields) {
    BenchTables::Table table;
    for (int i = 0; i < 7000; ++i) {
      // The field's name gives both file and keys: benchA becomes benchA.json with benchA_0 to
      // benchA_6999.
      const std::string id = field.name + "_" + std::to_string(i);
      BenchRow& row = table[id];
      row.id = id;
      row.name = "txt_Bench_Name_" + id;
      row.icon = "icons/" + id;
      row.price = i * 10;
      row.weight = static_cast<float>(i) / 8;
      row.levels = {i, 2 * i, 3 * i};
    }
    std::string text;
    WriteJson(text, &table, InfoOf<BenchTables::Table>());
    bytes += text.size();
    Files::Write(folder.path + "/_GameData/" + field.name + ".json", text);
  }
  for (auto _ : state) StaticDataService<BenchTables>::Instance().Init();
  state.counters["MB"] = static_cast<double>(bytes) / 1e6;
}
BENCHMARK(LoadTables)->Unit(benchmark::kMillisecond);

// 500 KB: the main thread gives less than 3 ms, and all is on the disk after 50 ms.
void SaveDocument(benchmark::State& state) {
  const Folder folder;
  BenchDocument document;
  for (int i = 0; i < 8700; ++i) document.entries.push_back({"necklace_" + std::to_string(i), i, 2, 1});
  for (auto _ : state) {
    Preferences::SetText("document", WriteJson(document));
    Preferences::Save();
    // With 1 the wait for the disk belongs to the measure. With 0 it is kept out, but still done,
    // so that no round starts while the last one's writing goes on.
    if (state.range(0)) {
      DiskWriter::Wait();
    } else {
      state.PauseTiming();
      DiskWriter::Wait();
      state.ResumeTiming();
    }
  }
  state.counters["KB"] = static_cast<double>(WriteJson(document).size()) / 1e3;
}
// Real time, because a thread that waits for the disk uses hardly any CPU time.
BENCHMARK(SaveDocument)->ArgName("durable")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond)->UseRealTime();

struct Listener : Object {
  int heard = 0;
  void Hear() { ++heard; }
};

// Less than 200 ns to ten handlers.
void DispatchMessage(benchmark::State& state) {
  std::vector<Ref<Listener>> listeners;
  for (int i = 0; i < 10; ++i) {
    listeners.push_back(MakeRef<Listener>());
    GlobalEvent::AddEvent<&Listener::Hear>("bench", listeners.back().Get());
  }
  for (auto _ : state) GlobalEvent::DispatchEvent("bench", 1);
  // The event outlives this function and was given plain pointers, so the handlers leave before
  // the listeners do.
  for (const Ref<Listener>& listener : listeners)
    GlobalEvent::RemoveEvent<&Listener::Hear>("bench", listener.Get());
}
BENCHMARK(DispatchMessage);

// Neither wait ends during the benchmark: a million seconds are 60 million frames, and nothing
// sets isOver. The lambda may hold it by reference, since the local lives in the routine's own
// frame for as long as it waits.
Routine WaitLong(bool forTime) {
  bool isOver = false;
  if (forTime)
    co_await Seconds(1e6f);
  else
    co_await Until([&] { return isOver; });
}

// 10,000 waiting routines take less than 0.5 ms of a frame.
void WaitingRoutines(benchmark::State& state) {
  const auto owner = MakeRef<Listener>();
  RoutineHost host(owner.Get());
  for (int i = 0; i < 10'000; ++i) host.Start(WaitLong(state.range(0)));
  for (auto _ : state) {
    // The clock goes first, so that the routines see the new time.
    FrameClock::Current().Advance(1.0 / 60);
    RunRoutines();
  }
  host.StopAll();
}
BENCHMARK(WaitingRoutines)->ArgName("time")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

}  // namespace
