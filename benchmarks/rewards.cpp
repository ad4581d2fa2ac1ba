// Presents: the popup that brings them home, what flies, and what is offered to who lacks something.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/shop/no_enough/no_enough_offers.h"

// Builds a fixed list of ten rewards and times the popup that presents them, the frames in which
// they fly, and the search for offers in an enlarged shop table. The popup benchmark makes the
// list anew for each opening, within the timed part, while the flying one makes it once before its
// loop. What merely prepares the next pass runs with the timer paused. The search changes the
// shared shop table and has to put it back.
static RewardList TenRewards() {
  return GameEntry::GetModule<RewardModule>().GenerateRewards(PropSource::Default, {{"Coat_EasyBlazer", 1},
                                                                                    {"SoftCurrency", 600},
                                                                                    {"HardCurrency", 15},
                                                                                    {"Bag_StrawSun", 1},
                                                                                    {"Booster_Dress", 3},
                                                                                    {"SkipAds", 2},
                                                                                    {"Booster_Bag", 1},
                                                                                    {"dress_0001_01", 1},
                                                                                    {"Booster_Coat", 2},
                                                                                    {"Booster_Ring", 4}});
}

static void OpenTenRewards(benchmark::State& state) {
  UIManager& panels = StartWholeGame();
  const auto open = [&] {
    const Ref<RewardPresentationPopup> popup = RewardPresentationPopup::OpenAsync(TenRewards()).Result();
    return popup;
  };
  // One round before the loop keeps whatever is done only at the first opening out of the figures.
  panels.CloseUIWithoutPlayHide(open().Get());
  RunFrames(2);
  for (auto _ : state) {
    const Ref<RewardPresentationPopup> popup = open();
    // Without this closing the popups would pile up from pass to pass.
    state.PauseTiming();
    panels.CloseUIWithoutPlayHide(popup.Get());
    RunFrames(2);
    state.ResumeTiming();
  }
  EndAllFrames();
}
BENCHMARK(OpenTenRewards)->Unit(benchmark::kMillisecond);  // under 1 ms

// The frames of a whole show, in which ten things come up and fly home.
static void FlyTenRewards(benchmark::State& state) {
  StartWholeGame();
  const RewardList rewards = TenRewards();
  for (auto _ : state) {
    // A show may end at any iteration, and then the next one is started untimed, so that the timed
    // frames belong to a running show however many are asked for.
    if (!MultiplyRewardPop::IsPlaying()) {
      state.PauseTiming();
      MultiplyRewardPop::Show(rewards).Forget();
      RunFrames(2);
      state.ResumeTiming();
    }
    RunFrame(1.0 / 60);
  }
  EndAllFrames();
}
BENCHMARK(FlyTenRewards)->Unit(benchmark::kMillisecond);  // under 0.1 ms more than HomeFrame

static void FindOffers(benchmark::State& state) {  // among 300 rows
  StartWholeGame();
  auto& rows = StaticDataService<ShopTables>::Instance().GameData.shopItemConfigs;
  // A copy, for two reasons: the loop below must not walk through the map it is inserting into,
  // and the table is restored from it at the end.
  const auto shipped = rows;
  // The size is checked only after a whole round, so the table may end above 300: 80 shipped rows
  // grow to 160, 240 and then 320. At least one shipped row is needed, or the table would never
  // grow.
  for (int copy = 1; rows.size() < 300; ++copy)
    for (const auto& [id, row] : shipped) {
      ShopItemConfig& more = rows[id + "_" + std::to_string(copy)] = row;
      // The copy still carries the id of its source, and this brings it in line with its key.
      more.id = id + "_" + std::to_string(copy);
    }
  for (auto _ : state)
    benchmark::DoNotOptimize(NoEnoughOffers::PagesFor({{"Booster_Dress", 5}, {"SoftCurrency", 700}}));
  // The table outlives this benchmark, and later ones would find the extra rows in it.
  rows = shipped;
  EndAllFrames();
}
BENCHMARK(FindOffers)->Unit(benchmark::kMicrosecond);  // under 100 µs
