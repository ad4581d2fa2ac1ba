// The shop: at the start, when it opens, while it scrolls, and asked by the dress-up about each piece.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "engine/base/background.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/scroll_view.h"
#include "game/common/dress_shops.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/shop/panel/shop_main_view.h"
#include "game/shop/shop_module.h"

// Starts the whole game with pictures unpacked in the background, then times the shop's start, its
// opening, its frames while it scrolls, and 3,000 questions about single pieces. Closing the shop
// and waiting for its pictures happen with the timer paused. Each benchmark ends all frames when
// it is done, and StartShop also puts back the shop table it has enlarged.
static UIManager& StartGame() {
  UIManager& panels = StartWholeGame();
  SetBackgroundImmediate(false);  // pictures are unpacked beside the frame, as in a game that draws
  return panels;
}

static void StartShop(benchmark::State& state) {  // with 500 rows
  StartGame();
  auto& rows = StaticDataService<ShopTables>::Instance().GameData.shopItemConfigs;
  const auto shipped = rows;
  // Whole rounds are added, so 200 shipped rows end at 600 and not at 500. The inner loop reads
  // the copy because `rows` itself is growing.
  for (int copy = 1; rows.size() < 500; ++copy)
    for (const auto& [id, row] : shipped) {
      ShopItemConfig& more = rows[id + "_" + std::to_string(copy)] = row;
      more.id = id + "_" + std::to_string(copy);
    }
  // A new module for each pass, so that none starts with what an earlier one has set up in it.
  for (auto _ : state) MakeRef<ShopModule>()->InitModule();
  rows = shipped;
  EndAllFrames();
}
BENCHMARK(StartShop)->Unit(benchmark::kMillisecond);

static void OpenShop(benchmark::State& state) {
  UIManager& panels = StartGame();
  panels.CloseUIWithoutPlayHide(panels.OpenUI("ui/ShopMainView").Result().Get());
  RunFrame(1.0 / 60);
  for (auto _ : state) {
    const Ref<UIPanel> shop = panels.OpenUI("ui/ShopMainView").Result();
    state.PauseTiming();
    panels.CloseUIWithoutPlayHide(shop.Get());
    RunFrame(1.0 / 60);
    // Pictures still being unpacked for the closed shop would otherwise compete with the next
    // timed opening.
    WaitForBackground();
    state.ResumeTiming();
  }
  EndAllFrames();
}
BENCHMARK(OpenShop)->Unit(benchmark::kMillisecond);

// A whole frame, without drawing; with the shop closed to compare.
static void ScrollShop(benchmark::State& state) {
  UIManager& panels = StartGame();
  Ref<ShopMainView> shop;
  // With argument 0 `shop` stays empty and the loop below runs bare frames.
  if (state.range(0)) shop = panels.OpenUI<ShopMainView>("ui/ShopMainView").Result();
  RunFrames(60);
  float y = 0;
  for (auto _ : state) {
    // Moves by 7 a frame: 1498 is followed by 1505, which is past the limit, and then by 0.
    if (shop) shop->list->content->anchoredPosition.y = y = y > 1500 ? 0 : y + 7;
    RunFrame(1.0 / 60);
  }
  EndAllFrames();
}
BENCHMARK(ScrollShop)->ArgName("open")->Arg(0)->Arg(1)->Unit(benchmark::kMillisecond);

static void AskOffers(benchmark::State& state) {  // about 3,000 pieces
  StartGame();
  std::vector<std::string> ids;
  // Walks through the catalogue as often as it takes, so ids may repeat: 1,100 pieces give 3,300
  // after three rounds, and the resize cuts them to 3,000. The catalogue must not be empty.
  while (ids.size() < 3000)
    for (const PropItemConfig_Dress* dress : GameEntry::GetModule<GamePropManager>().GetAllDressConfigList())
      ids.push_back(dress->id);
  ids.resize(3000);
  for (auto _ : state)
    for (const std::string& id : ids) benchmark::DoNotOptimize(DressShops::IsActiveShopItem(id));
  EndAllFrames();
}
BENCHMARK(AskOffers)->Unit(benchmark::kMillisecond);
