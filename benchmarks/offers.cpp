// Piggies and trails of presents.
#include <benchmark/benchmark.h>

#include "benchmarks/large_game.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/scroll_view.h"
#include "game/core/saving/installation_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/events/offer_trail_popup.h"
#include "game/events/piggy_bank/piggy_bank_module.h"
#include "game/ui/panels/ui_manager.h"

static void PiggyTakesHerShare(benchmark::State& state) {
  StartLargeGame();
  GameEntry::GetModule<StorageManager>().Edit().installationData->installVersion = 1;  // long ago
  PiggyBankModule& bank = GameEntry::GetModule<PiggyBankModule>();
  // Comes after the installation is made old and before the first Collect, so that a piggy can be
  // running by then.
  bank.CheckGenerateEvent();
  // Made once outside the loop, so only the piggy's part of a reward is timed.
  const RewardList rewards = GameEntry::GetModule<RewardModule>().GenerateRewards(
      PropSource::MissionReward, {{"SoftCurrency", 460}, {"HardCurrency", 2}, {"Booster_Dress", 1}});
  for (auto _ : state) bank.Collect(rewards, false);
  // Stays 0 if no piggy is running, which shows that the loop had nothing to fill.
  state.counters["gems"] = bank.Current() ? bank.Current()->Amount() : 0;
}
BENCHMARK(PiggyTakesHerShare)->Unit(benchmark::kNanosecond);  // under 1 us

static OfferTrail LongTrail() {  // 40 presents
  // None is taken, so the trail is at its beginning whenever it is opened.
  OfferTrail trail{.taken = [] { return 0; }};
  for (int i = 0; i < 5; ++i)
    for (const Ref<ShopItem>& step : OfferTrail::StepsOf("ProgressOffer_001")) trail.steps.push_back(step);
  return trail;
}

// Doesn't wait for Show to finish: the popup is looked up at once, with no frame between, so Show
// must have put it among the panels before it returns.
static Ref<OfferTrailPopup> Open(const OfferTrail& trail) {
  OfferTrailPopup::Show("ui/popup_progress_shop", trail, "auto").Forget();
  return GameEntry::GetModule<UIManager>().GetUIByType<OfferTrailPopup>();
}

// The frame lets the closing take effect before another popup is opened.
static void Close(const Ref<OfferTrailPopup>& popup) {
  GameEntry::GetModule<UIManager>().CloseUIWithoutPlayHide(popup.Get());
  RunFrame(1.0 / 60);
}

static void OpenTrail(benchmark::State& state) {
  StartLargeGame();
  const OfferTrail trail = LongTrail();
  // Opened and closed once beforehand, so that whatever only a first opening loads stays out of
  // the time.
  Close(Open(trail));
  for (auto _ : state) {
    const Ref<OfferTrailPopup> popup = Open(trail);
    state.PauseTiming();
    Close(popup);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenTrail)
    ->Unit(benchmark::kMicrosecond)
    ->Iterations(100);  // under 3 ms of CPU; only here it also waits for its pictures

static void ScrollTrail(benchmark::State& state) {
  StartLargeGame();
  const Ref<OfferTrailPopup> popup = Open(LongTrail());
  // Two seconds of the game, so that the opening is over before the scrolling is timed.
  for (int i = 0; i < 120; ++i) RunFrame(1.0 / 60);
  float place = 1;
  for (auto _ : state) {
    // One sweep from top to bottom takes about a hundred frames, then it starts again at 1. Small
    // steps bring new presents into view little by little, as a finger does.
    place = place < 0.01f ? 1 : place - 0.01f;
    popup->m_ScrollRect->SetVerticalPosition(place);
    RunFrame(1.0 / 60);
  }
  // The popup would otherwise stay open in the game that later benchmarks share.
  Close(popup);
}
BENCHMARK(ScrollTrail)->Unit(benchmark::kMicrosecond);  // under 0.1 ms more than HomeFrame
