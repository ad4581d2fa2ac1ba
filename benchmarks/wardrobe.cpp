// The wardrobe and the dress-up as they may once be: 3,000 pieces, and the player owns nearly all of them.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "engine/base/json.h"
#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/draw/font.h"
#include "engine/draw/sprites.h"
#include "engine/loop/frame.h"
#include "engine/loop/run_options.h"
#include "engine/scene/scene.h"
#include "engine/ui/recycling_list.h"
#include "engine/ui/style.h"
#include "game/common/home.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/dressup_view.h"
#include "game/dressup/panel/piece_list.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/wardrobe_save_data.h"
#include "game/ui/panels/ui_manager.h"
#include "game/wardrobe/wardrobe_list.h"

namespace fs = std::filesystem;

// The shipped content with its clothes and collections many times over.
static std::string ContentWithManyClothes() {
  const std::string shipped = SOURCE_DIR "/build/content", large = "/tmp/bench-wardrobe/content";
  fs::remove_all("/tmp/bench-wardrobe");
  fs::create_directories(large + "/_GameData");
  for (const auto& entry : fs::directory_iterator(shipped))
    if (entry.path().filename() != "_GameData")
      fs::create_symlink(entry.path(), fs::path(large) / entry.path().filename());
  for (const auto& entry : fs::directory_iterator(shipped + "/_GameData"))
    fs::copy(entry, large + "/_GameData");
  const auto multiply = [&](const std::string& table, int times) {
    std::string text;
    Files::Read(shipped + "/_GameData/" + table, text);
    const JsonValue rows = JsonValue::Parse(text);
    JsonValue all = rows;
    for (int copy = 1; copy < times; ++copy) {
      const std::string number = "_" + std::to_string(copy);
      for (const auto& [id, row] : rows.members) {
        JsonValue& more = all[id + number] = row;
        more["id"].text += number;
        if (row.Find("collectionId")) more["collectionId"].text += number;
      }
    }
    Files::Write(large + "/_GameData/" + table, all.Print());
  };
  multiply("propConfigDress.json", 15);
  multiply("propConfigWardrobe.json", 15);
  return large;
}

static GamePropManager& StartLargeGame() {
  static const bool isStarted = [] {
    EndAllFrames();
    RuntimeResetter::InitOnLoad();
    EngineLog::SetFilter(LogKind::Error);
    Options().isHeadless = true;
    GameFolders().readOnly = ContentWithManyClothes();
    GameFolders().persistent = GameFolders().temporary = "/tmp/bench-wardrobe/player";
    Style::Load(GameFolders().readOnly + "/style/style.json");
    Fonts::Load(GameFolders().readOnly + "/fonts");
    Sprites::Load(GameFolders().readOnly + "/sprites");
    Screen::SetSize({720, 1560});
    Scenes::Load("Init");
    for (int i = 0; i < 3000 && !Home::Player(); ++i) RunFrame(1.0 / 60);
    for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
    GamePropManager& props = GameEntry::PropManager();
    int left = 300;  // to be bought
    for (const PropItemConfig_Dress* dress : props.GetAllDressConfigList())
      if (--left < 0) props.AddItem(dress->id, 1);
    return true;
  }();
  (void)isStarted;
  return GameEntry::PropManager();
}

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
  const std::string id = props.GetAllDressConfigList().back()->id;
  for (auto _ : state) {
    props.AddItem(id, 1);
    state.PauseTiming();  // as if she had never had it
    std::erase(GameEntry::StorageManager().Edit().wardrobe->newList, id);
    state.ResumeTiming();
  }
}
BENCHMARK(GainPiece)->Unit(benchmark::kMicrosecond);  // under 0.1 ms

static void OpenWardrobe(benchmark::State& state) {
  StartLargeGame();
  UIManager& panels = GameEntry::UIManager();
  for (auto _ : state) {
    const Ref<UIPanel> wardrobe = panels.OpenUI("ui/WardrobeView").Result();
    state.PauseTiming();
    panels.CloseUIWithoutPlayHide(wardrobe.Get());
    RunFrame(1.0 / 60);
    state.ResumeTiming();
  }
}
BENCHMARK(OpenWardrobe)->Unit(benchmark::kMicrosecond);  // under 3 ms

// What a moving list adds to a frame that stands still.
static void Scroll(benchmark::State& state, SceneObject& list) {
  ScrollView& scroll = *list.Get<ScrollView>();
  for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
  float place = 1;
  for (auto _ : state) {
    place = place < 0.01f ? 1 : place - 40 / std::max(1.f, scroll.HiddenSize().y);
    scroll.SetVerticalPosition(place);
    RunFrame(1.0 / 60);
  }
}

static void ScrollWardrobe(benchmark::State& state) {
  StartLargeGame();
  const Ref<UIPanel> wardrobe = GameEntry::UIManager().OpenUI("ui/WardrobeView").Result();
  Scroll(state, *wardrobe->Owner()->GetInChildren<WardrobeList>()->Owner());
  GameEntry::UIManager().CloseUIWithoutPlayHide(wardrobe.Get());
  RunFrame(1.0 / 60);
}
BENCHMARK(ScrollWardrobe)->Unit(benchmark::kMicrosecond);  // under 0.3 ms more than HomeFrame

static void HomeFrame(benchmark::State& state) {
  StartLargeGame();
  for (auto _ : state) RunFrame(1.0 / 60);
}
BENCHMARK(HomeFrame)->Unit(benchmark::kMicrosecond);

static DressupOrder Mission() {
  return {.requirements = {{.category = DressCategory::Dress, .tag = DressTag2::Romantic},
                           {.category = DressCategory::Shoes}},
          .bonusTags = {DressTag1::Cute}};
}

static void BuildDressupLists(benchmark::State& state) {
  StartLargeGame();
  for (auto _ : state) {
    DressupLists lists(Mission());
    benchmark::DoNotOptimize(lists);
  }
}
BENCHMARK(BuildDressupLists)->Unit(benchmark::kMicrosecond);  // under 10 ms

static void ListDresses(benchmark::State& state) {
  StartLargeGame();
  DressupLists lists(Mission());
  std::size_t pieces = 0;
  for (auto _ : state) {
    const DressupLists::Sections dresses = lists.Of(DressCategory::Dress);
    pieces = dresses.recommended.size() + dresses.owned.size() + dresses.forSale.size();
  }
  state.counters["pieces"] = double(pieces);
}
BENCHMARK(ListDresses)->Unit(benchmark::kMicrosecond);  // under 0.5 ms

// Runs `measure` with the player's own character dressed for a mission.
static void InDressup(const std::function<void(DressupView&, Role&)>& measure) {
  StartLargeGame();
  DressupOrder order = Mission();
  order.role = Home::Player();
  Dressup::Open(order).Forget();
  for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
  DressupView& view = *GameEntry::UIManager().GetUIByType<DressupView>();
  measure(view, *order.role);
  GameEntry::UIManager().CloseUIWithoutPlayHide(&view);
  RunFrame(1.0 / 60);
}

static void OpenCategory(benchmark::State& state) {
  InDressup([&](DressupView& view, Role&) {
    for (auto _ : state) {
      view.menu->Choose(DressCategory::Dress);
      state.PauseTiming();
      view.menu->Choose(DressCategory::None);
      state.ResumeTiming();
    }
  });
}
BENCHMARK(OpenCategory)->Unit(benchmark::kMicrosecond);  // under 2 ms

static void ScrollCategory(benchmark::State& state) {
  InDressup([&](DressupView& view, Role&) {
    view.menu->Choose(DressCategory::Dress);
    Scroll(state, *view.list->Owner());
  });
}
BENCHMARK(ScrollCategory)->Unit(benchmark::kMicrosecond);  // under 0.3 ms more than HomeFrame

static void FollowHerClothes(benchmark::State& state) {
  InDressup([&](DressupView& view, Role& role) {
    view.menu->Choose(DressCategory::Dress);
    for (int i = 0; i < 60; ++i) RunFrame(1.0 / 60);
    for (auto _ : state) role.onChanged();
  });
}
BENCHMARK(FollowHerClothes)->Unit(benchmark::kMicrosecond);  // under 0.2 ms
