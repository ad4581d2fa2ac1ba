// The wardrobe and the dress-up of a player who owns nearly all of 3,000 pieces.
#include <benchmark/benchmark.h>

#include "benchmarks/large_game.h"
#include "engine/loop/frame.h"
#include "engine/ui/recycling_list.h"
#include "game/common/home.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/piece_list.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/wardrobe_save_data.h"
#include "game/ui/panels/ui_manager.h"
#include "game/wardrobe/wardrobe_list.h"

// Measures the wardrobe and the dress-up on the large game that StartLargeGame sets up, from bare
// lists of pieces to opened panels and whole frames. Scroll serves both panels and times complete
// frames, so its results mean something only beside HomeFrame. The benchmarks of the open dress-up
// pass their loop to InDressup, which opens the panel for a mission, lends out the view and the
// role, and closes the panel afterwards.
static void BuildWardrobe(benchmark::State& state) {
  GamePropManager& props = StartLargeGame();
  for (auto _ : state) {
    WardrobeCollections collections;
    collections.Build();
    benchmark::DoNotOptimize(collections);
  }
  state.counters["pieces"] = double(props.GetAllDressConfigList().size());
}
BENCHMARK(BuildWardrobe)->Unit(benchmark::kMicrosecond);  // under 5 ms

static void GainPiece(benchmark::State& state) {
  GamePropManager& props = StartLargeGame();
  // The last piece of the catalogue, which must not be empty. The id is copied and used for every
  // pass.
  const std::string id = props.GetAllDressConfigList().back()->id;
  for (auto _ : state) {
    props.AddItem(id, 1);
    state.PauseTiming();  // as if she had never had it
    // Without this the next pass could find the id already in newList and have less to do.
    std::erase(GameEntry::GetModule<StorageManager>().Edit().wardrobe->newList, id);
    state.ResumeTiming();
  }
}
BENCHMARK(GainPiece)->Unit(benchmark::kMicrosecond);  // under 0.1 ms

static void OpenWardrobe(benchmark::State& state) {
  StartLargeGame();
  UIManager& panels = GameEntry::GetModule<UIManager>();
  for (auto _ : state) {
    const Ref<UIPanel> wardrobe = panels.OpenUI("ui/WardrobeView").Result();
    // Closing and the frame after it are left out, yet each pass needs them to open the wardrobe
    // from the same state.
    state.PauseTiming();
    panels.CloseUIWithoutPlayHide(wardrobe.Get());
    RunFrame(1.0 / 60);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenWardrobe)->Unit(benchmark::kMicrosecond);  // under 3 ms

// What a moving list adds to a frame that stands still.
static void Scroll(benchmark::State& state, SceneObject& list) {
  // `list` has to be the very object that carries the ScrollView, which is why the callers pass
  // the owner of their list.
  ScrollView& scroll = *list.Get<ScrollView>();
  // Lets the panel finish what its opening began, so that the timed frames hold the scrolling
  // alone.
  for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
  float place = 1;
  for (auto _ : state) {
    // Turns 40 units into a share of the hidden height: with 8,000 units hidden a frame moves by
    // 0.005, and the way from 1 to 0.01 takes about 198 frames. The height is asked for anew each
    // time, so a change in it keeps the speed. The lower bound of 1 prevents a division by zero
    // when nothing is hidden.
    place = place < 0.01f ? 1 : place - 40 / std::max(1.f, scroll.HiddenSize().y);
    scroll.SetVerticalPosition(place);
    RunFrame(1.0 / 60);
  }
}

static void ScrollWardrobe(benchmark::State& state) {
  StartLargeGame();
  const Ref<UIPanel> wardrobe = GameEntry::GetModule<UIManager>().OpenUI("ui/WardrobeView").Result();
  Scroll(state, *wardrobe->Owner()->GetInChildren<WardrobeList>()->Owner());
  GameEntry::GetModule<UIManager>().CloseUIWithoutPlayHide(wardrobe.Get());
  RunFrame(1.0 / 60);
}
BENCHMARK(ScrollWardrobe)->Unit(benchmark::kMicrosecond);  // under 0.3 ms more than HomeFrame

// The yardstick for the scrolling benchmarks: the same game and the same step of 1/60 s, with no
// panel opened.
static void HomeFrame(benchmark::State& state) {
  StartLargeGame();
  for (auto _ : state) RunFrame(1.0 / 60);
}
BENCHMARK(HomeFrame)->Unit(benchmark::kMicrosecond);

// One order for all dress-up benchmarks, so that their figures can be compared. It names no role;
// InDressup adds one before it opens the panel.
static DressupOrder Mission() {
  return {.requirements = {{.category = DressCategory::Dress, .tag = DressTag2::Romantic},
                           {.category = DressCategory::Shoes}},
          .bonusTags = {DressTag1::Cute}};
}

static void BuildDressupLists(benchmark::State& state) {
  StartLargeGame();
  for (auto _ : state) {
    // Made anew in each pass, so that nothing worked out by an earlier one can be reused. Every
    // category is asked about, but only the dresses are listed.
    DressupLists lists(Mission());
    for (const DressCategory kind : AllOf<DressCategory>()) benchmark::DoNotOptimize(lists.Has(kind));
    benchmark::DoNotOptimize(lists.Of(DressCategory::Dress));
  }
}
BENCHMARK(BuildDressupLists)->Unit(benchmark::kMicrosecond);  // under 10 ms

static void ListDresses(benchmark::State& state) {
  StartLargeGame();
  // Kept for the whole run, unlike in BuildDressupLists, so that the loop times the listing alone.
  DressupLists lists(Mission());
  std::size_t pieces = 0;
  for (auto _ : state) {
    const DressupLists::Sections dresses = lists.Of(DressCategory::Dress);
    // All three sections count towards the total, so 10 recommended, 300 owned and 40 for sale are
    // reported as 350.
    pieces = dresses.recommended.size() + dresses.owned.size() + dresses.forSale.size();
  }
  state.counters["pieces"] = double(pieces);
}
BENCHMARK(ListDresses)->Unit(benchmark::kMicrosecond);  // under 0.5 ms

// Runs `measure` with the player's own character dressed for a mission.
static void InDressup(const std::function<void(DressupMainControl&, Role&)>& measure) {
  StartLargeGame();
  DressupOrder order = Mission();
  order.role = Home::Player();
  // The opening is not waited for here. The sixty frames below give it time, and the view must be
  // there by then, since the result of GetUIByType is dereferenced.
  Dressup::Open(order).Forget();
  for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
  DressupMainControl& view = *GameEntry::GetModule<UIManager>().GetUIByType<DressupMainControl>();
  // The view is closed right after this call, so `measure` must not keep a reference to it.
  measure(view, *order.role);
  GameEntry::GetModule<UIManager>().CloseUIWithoutPlayHide(&view);
  RunFrame(1.0 / 60);
}

static void OpenCategory(benchmark::State& state) {
  InDressup([&](DressupMainControl& view, Role&) {
    for (auto _ : state) {
      view.menu->Choose(DressCategory::Dress);
      state.PauseTiming();
      // Back to no category, so that choosing dresses is a real change in every pass.
      view.menu->Choose(DressCategory::None);
      state.ResumeTiming();
    }
  });
}
BENCHMARK(OpenCategory)->Unit(benchmark::kMicrosecond);  // under 2 ms

static void ScrollCategory(benchmark::State& state) {
  InDressup([&](DressupMainControl& view, Role&) {
    // The category comes first, as it decides what the list has to scroll through.
    view.menu->Choose(DressCategory::Dress);
    Scroll(state, *view.list->Owner());
  });
}
BENCHMARK(ScrollCategory)->Unit(benchmark::kMicrosecond);  // under 0.3 ms more than HomeFrame

static void FollowHerClothes(benchmark::State& state) {
  InDressup([&](DressupMainControl& view, Role& role) {
    view.menu->Choose(DressCategory::Dress);
    // The list that was just chosen settles before the timing begins.
    for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
    // Raises the signal without changing any clothes, so the figure is the cost of those who
    // listen to it and not of dressing her.
    for (auto _ : state) role.onChanged();
  });
}
BENCHMARK(FollowHerClothes)->Unit(benchmark::kMicrosecond);  // under 0.2 ms
