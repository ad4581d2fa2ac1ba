// The little shops beside her podium, in the week of a fairy tale: looked at on each way home, asked for each piece of a dress-up,
// opened and turned.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "engine/base/text.h"
#include "engine/ui/scroll_view.h"
#include "game/events/collection_offers/birthstone_offer.h"
#include "game/events/collection_offers/dynamic_offer.h"
#include "game/events/collection_offers/fantasy_sale.h"
#include "game/events/collection_offers/hair_offer.h"
#include "game/events/collection_offers/page_offer_popup.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"

// Times how four offer modules answer and how the popup of the fantasy sale opens and scrolls.
// StartOffers fixes the clock before the game starts, and hands out the modules by their common
// base, so that two of the benchmarks can ask them all in one loop; the other two work with the
// popup alone. The clock is global, so each benchmark ends with EndOffers, which puts it back for
// those that follow.
static std::array<CollectionOffer*, 4> StartOffers() {
  DateTime::SetSource([] { return DateTime(2027, 1, 30, 9); });
  StartWholeGame();
  GameEntry::GetModule<FantasySaleModule>().ResetForDebugging(12);
  GameEntry::GetModule<BirthstoneOfferModule>().ResetForDebugging(1);
  GameEntry::GetModule<DynamicOfferModule>().ResetForDebugging(1);
  GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  return {&GameEntry::GetModule<BirthstoneOfferModule>(), &GameEntry::GetModule<DynamicOfferModule>(),
          &GameEntry::GetModule<HairOfferModule>(), &GameEntry::GetModule<FantasySaleModule>()};
}

static void EndOffers() {
  // Ends the frames while the date is still the fixed one.
  EndAllFrames();
  DateTime::SetSource(nullptr);
}

static void CheckCollectionOffers(benchmark::State& state) {
  const auto offers = StartOffers();
  for (auto _ : state)
    for (CollectionOffer* offer : offers) benchmark::DoNotOptimize(offer->CheckGenerateEvent());
  EndOffers();
}
BENCHMARK(CheckCollectionOffers)->Unit(benchmark::kMicrosecond);

static void AskCollectionOffers(benchmark::State& state) {  // 3,000 pieces
  const auto offers = StartOffers();
  std::vector<std::string> ids;
  // The shipped ids are taken over and over until there are enough, then cut: 1,100 pieces give
  // 3,300 after three passes, of which 3,000 stay.
  while (ids.size() < 3000)
    for (const PropItemConfig_Dress* dress : GameEntry::GetModule<GamePropManager>().GetAllDressConfigList())
      ids.push_back(dress->id);
  ids.resize(3000);
  for (auto _ : state)
    for (const std::string& id : ids)
      for (const CollectionOffer* offer : offers) benchmark::DoNotOptimize(offer->IsSelling(id));
  EndOffers();
}
BENCHMARK(AskCollectionOffers)->Unit(benchmark::kMicrosecond);

static void OpenFiveTales(benchmark::State& state) {
  StartOffers();
  const auto open = [] {
    FantasySaleModule& tales = GameEntry::GetModule<FantasySaleModule>();
    // Show is not awaited and no frame runs before the lookup: the popup has to exist as soon as
    // Show comes back.
    PageOfferPopup::Show(tales, tales.OnSale(), "auto").Forget();
    return GameEntry::GetModule<UIManager>().GetUIByType<PageOfferPopup>();
  };
  const auto close = [](PageOfferPopup* popup) {
    GameEntry::GetModule<UIManager>().CloseUIWithoutPlayHide(popup);
    RunFrame(1.0 / 60);
  };
  // One opening before the timing, so that what only the first one costs is left out.
  close(open());
  for (auto _ : state) {
    PageOfferPopup* const popup = open();
    state.PauseTiming();
    close(popup);
    state.ResumeTiming();
  }
  EndOffers();
}
BENCHMARK(OpenFiveTales)->Unit(benchmark::kMillisecond);

static void TurnFiveTales(benchmark::State& state) {  // a whole frame, without drawing; closed to compare
  StartOffers();
  FantasySaleModule& tales = GameEntry::GetModule<FantasySaleModule>();
  if (state.range(0)) PageOfferPopup::Show(tales, tales.OnSale(), "auto").Forget();
  RunFrames(300);
  PageOfferPopup* const popup = GameEntry::GetModule<UIManager>().GetUIByType<PageOfferPopup>();
  float place = 0;
  for (auto _ : state) {
    // Moves on by a hundredth in each frame and jumps back to 0 once past 1. Without a popup only
    // the bare frame is timed.
    if (popup) popup->scrollRect->SetHorizontalPosition(place = place > 1 ? 0 : place + 0.01f);
    RunFrame(1.0 / 60);
  }
  EndOffers();
}
BENCHMARK(TurnFiveTales)->ArgName("open")->Arg(0)->Arg(1)->Unit(benchmark::kMicrosecond);
