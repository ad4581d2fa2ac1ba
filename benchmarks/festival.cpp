// The board of a festival, and what each piece of furniture in a list asks while one runs.
#include "benchmarks/event_boards.h"
#include "game/decoration/room_deco_module.h"
#include "game/events/festival/festival_module.h"

namespace {

const DateTime sugarFair(2027, 2, 25, 9);

void OpenFestival(benchmark::State& state) {
  BeginEvents(sugarFair);
  OpenBoard(state, GameEntry::GetModule<FestivalModule>(), "ui/Festival/Festival_CardFlipLayer_B");
}
BENCHMARK(OpenFestival)->Unit(benchmark::kMillisecond);

void AskForFestivalSale(benchmark::State& state) {
  BeginEvents(sugarFair);
  for (const char* guide : {DecoGuideName::Opening, DecoGuideName::FirstKeys, DecoGuideName::FirstPiece})
    RoomDecoSaveData::SetPlayed(guide);
  if (FestivalSale::Current().coin.empty()) state.SkipWithError("nothing is on sale");
  for (auto _ : state) benchmark::DoNotOptimize(FestivalSale::Current());
  EndEvents();
}
BENCHMARK(AskForFestivalSale);

}  // namespace
