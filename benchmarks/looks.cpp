// Get the look, and the offers that complete a collection.
#include <benchmark/benchmark.h>

#include "benchmarks/event_boards.h"
#include "game/common/activities.h"
#include "game/events/collection_unlock/collection_unlock.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/panels/ui_manager.h"

// Three collections are on offer, and a piece comes from elsewhere. All else that follows a new piece is in it.
static void GainPieceBesideOffers(benchmark::State& state) {
  StartWholeGame();
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  for (const char* collection : {"collection_6", "collection_7", "collection_9"})
    props.AddItem(collection, 1);
  for (auto _ : state) props.AddItem("Dress_SeaPearl", 1);
  EndAllFrames();
}
BENCHMARK(GainPieceBesideOffers)->Unit(benchmark::kMillisecond);  // under 0.05 ms

static void OpenLookPage() {
  GameEntry::GetModule<GameEventManager>().OpenEventExpend(GetTheLookModule::Get().Current()->eventId());
}

static void BeginLook() {
  BeginEvents(DateTime(2027, 2, 6, 9));
  OpenLookPage();
  RunFrames(120);
}

static void OpenLook(benchmark::State& state) {
  BeginLook();
  for (auto _ : state) {
    state.PauseTiming();
    Activities::Open(ActivityType::Mission);
    RunFrames(60);
    state.ResumeTiming();
    OpenLookPage();
  }
  EndEvents();
}
BENCHMARK(OpenLook)->Unit(benchmark::kMillisecond);  // under 3 ms

static void LookPageFrame(benchmark::State& state) {
  BeginLook();
  for (auto _ : state) RunFrames(1);
  EndEvents();
}
BENCHMARK(LookPageFrame)->Unit(benchmark::kMillisecond);  // under 0.1 ms, and the home behind it
