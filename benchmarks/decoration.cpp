// Her studios: how they are built from the tables, and what she waits for while she furnishes them.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/panels/keys_panel.h"
#include "game/decoration/panels/selection_view.h"
#include "game/decoration/room_deco_module.h"
#include "game/items/inventory/game_prop_manager.h"

namespace {

// All studios are furnished and earn; she knows her way.
RoomDecoModule& StartFurnished() {
  StartWholeGame();
  RoomDecoModule& studios = GameEntry::GetModule<RoomDecoModule>();
  for (const char* guide : {DecoGuideName::Opening, DecoGuideName::Menu, DecoGuideName::FirstKeys,
                            DecoGuideName::FirstPiece, DecoGuideName::NewStudio, DecoGuideName::Home})
    RoomDecoSaveData::SetPlayed(guide);
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::RoomDecoKey, 100);
  studios.keys.MarkShown();
  for (DecoStudio* studio : studios.elements.Studios()) {
    studio->Mark(DecoUnlockStatus::FullyUnlocked);
    for (DecoPlacement* place : studio->placements) {
      place->Mark(DecoUnlockStatus::FullyUnlocked);
      // A place that already holds something keeps it; an empty one gets the first piece of its
      // first category, which therefore must have one.
      if (!place->Item()) place->PutIn(place->categories[0]->items[0], true);
    }
    studio->MarkDone();
    studios.income.OpenIfDue();
    studios.income.BeginStudio(*studio);
  }
  return studios;
}

// Opens the studio view and runs frames until she can browse, at most 1,000, some 17 seconds of
// game time. After 60 more the state is checked again; the result is null if she is not browsing
// then, so a caller that uses it has to test it.
StudioVisit* Visit() {
  GameEntry::GetModule<UIManager>().OpenUI("ui/room_deco/DecoMainView").Forget();
  for (int i = 0; i < 1000; ++i) {
    RunFrame(1.0 / 60);
    if (StudioVisit::Current() && StudioVisit::Current()->IsBrowsing()) break;
  }
  RunFrames(60);
  StudioVisit* const visit = StudioVisit::Current();
  return visit && visit->IsBrowsing() ? visit : nullptr;
}

void BuildStudios(benchmark::State& state) {  // 4 with 133 pieces
  StartWholeGame();
  const DecoConfigJson& tables = StaticDataService<DecoConfigJson>::Instance().GameData;
  const RoomDecoSettings settings = RoomDecoSettings::Load();
  for (auto _ : state) {
    // The events come first, so that they are destroyed after the elements made with them. Both
    // end within the round and count in the time.
    DecoEvents events;
    DecoElements elements(events);
    elements.Build(tables, settings);
    benchmark::DoNotOptimize(elements.Studios().data());
  }
  EndAllFrames();
}
BENCHMARK(BuildStudios)->Unit(benchmark::kMillisecond);  // under 1 ms

void AskIncome(benchmark::State& state) {  // every second
  const DecoIncome& income = StartFurnished().income;
  // With a limit of 0 the question below would say nothing about studios that earn, so no round is
  // run.
  if (income.Limit() == 0) state.SkipWithError("nothing earns");
  for (auto _ : state) benchmark::DoNotOptimize(income.IsFull());
  EndAllFrames();
}
BENCHMARK(AskIncome)->Unit(benchmark::kMicrosecond);  // under 5 µs

void ListFurniture(benchmark::State& state) {  // 300 pieces of one kind
  DecoStudio& studio = *StartFurnished().elements.Studio("studio_001");
  DecoPlacement& place = *studio.Placement("sofa");
  // A copy, so that the studio's own category stays as it is.
  DecoCategory many = *place.categories[0];
  // Reads from the growing list itself and so repeats its pieces in order: with 4 of them the
  // fifth is the first again. It needs at least one to start from.
  for (size_t i = 0; many.items.size() < 300; ++i) many.items.push_back(many.items[i]);
  if (StudioVisit* visit = Visit()) visit->Tap(place);
  RunFrames(120);
  const auto sheet = GameEntry::GetModule<UIManager>().GetUIByType<DecoSelectionView>();
  // Also guards the loop, which uses the sheet without a test: after an error it does not run.
  if (!sheet) state.SkipWithError("the sheet has not opened");
  for (auto _ : state) sheet->list->ShowCategory(many, place);
  EndAllFrames();
}
BENCHMARK(ListFurniture)->Unit(benchmark::kMillisecond);  // under 0.5 ms

void StudioFrame(benchmark::State& state) {  // with ten signs
  StartFurnished();
  if (!Visit()) state.SkipWithError("she is not in her studio");
  for (auto _ : state) RunFrame(1.0 / 60);
  EndAllFrames();
}
BENCHMARK(StudioFrame)->Unit(benchmark::kMillisecond);  // under 0.05 ms

void ScrollKeys(benchmark::State& state) {
  StartFurnished();
  Visit();
  const auto keys =
      GameEntry::GetModule<UIManager>().OpenUI<DecoKeysPanel>("ui/room_deco/DecoKeysPanel").Result();
  RunFrames(200);
  float y = 0;
  for (auto _ : state) {
    // Down 7 in each frame as far as -1505, which takes 215 frames, then back to 0. The double
    // assignment keeps y and the panel in step.
    keys->_listViewContent->Rect()->anchoredPosition.y = y = y < -1500 ? 0 : y - 7;
    RunFrame(1.0 / 60);
  }
  EndAllFrames();
}
BENCHMARK(ScrollKeys)->Unit(benchmark::kMillisecond);  // under 0.1 ms

}  // namespace
