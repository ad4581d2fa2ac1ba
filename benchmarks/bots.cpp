// Rivals are dressed while the player looks on: she never waits for one.
#include <benchmark/benchmark.h>

#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/device/files.h"
#include "game/bots/bot_data_initializer.h"
#include "game/bots/ootd_bot_generator.h"
#include "game/common/mission/requirement.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"
#include "tests/source_folder.h"

// Every piece that ships, again under other names until there are so many.
static std::vector<const PropItemConfig_Dress*> Clothes(std::size_t least) {
  RuntimeResetter::InitOnLoad();
  GameFolders().readOnly = SourceFile("/build/content");
  GameFolders().persistent = "/tmp/bench-items";
  EngineLog::SetFilter(LogKind::Error);
  GameEntry::GetModule<GameConfigManager>().InitModule();
  GameEntry::GetModule<ScoreManager>().InitModule();
  const auto shipped = GameEntry::GetModule<GamePropManager>().GetAllDressConfigList();
  // Static, so the copies live to the end of the program and the pointers handed out stay good
  // after the return. Each copy has its own allocation, so growing the vector does not move it.
  static std::vector<std::unique_ptr<PropItemConfig_Dress>> copies;
  std::vector<const PropItemConfig_Dress*> clothes = shipped;
  // The size is checked only after a whole round of the shipped pieces: 1,000 of them with 2,500
  // wanted give 3,000. At least one piece must ship, or the list would never grow.
  for (int copy = 0; clothes.size() < least; ++copy)
    for (const PropItemConfig_Dress* dress : shipped) {
      copies.push_back(std::make_unique<PropItemConfig_Dress>(*dress));
      // Keeps the ids apart: a piece "a" comes again as "a_0", then "a_1".
      copies.back()->id += Format("_{0}", copy);
      clothes.push_back(copies.back().get());
    }
  return clothes;
}

static void Dress(benchmark::State& state, const std::vector<BasicRequirement>& wishes) {
  BotDataModel wardrobe;
  // An argument of 1 means the shipped pieces alone, since Clothes takes it as a minimum.
  BotDataInitializer::Initialize(wardrobe, Clothes(static_cast<std::size_t>(state.range(0))));
  OOTDBotGenerator generator;
  generator.Initialize(wardrobe);
  OOTDBotRequirement request{.basics = wishes,
                             .exclude = FromRequirementConfigs({}),
                             .bonusTags = {DressTag1::Cute, DressTag1::Trendy}};
  for (auto _ : state) {
    // Every round asks for another score, from 400 to 1399: 437 is followed by 874, 1311 and 748.
    // Together with the flip below no two rounds in a row ask the same.
    request.score.benchmark = 400 + (request.score.benchmark + 37) % 1000;
    request.score.expectHigher = !request.score.expectHigher;
    benchmark::DoNotOptimize(generator.GenerateBot(request));
  }
}

static void DressRival(benchmark::State& state) { Dress(state, {}); }
BENCHMARK(DressRival)->Arg(1)->Arg(3000)->Unit(benchmark::kMicrosecond);  // under 200 µs, and 500

// Three wishes without a kind, and a theme: some 3,000 ways to meet them.
static void DressRivalWithWidestWishes(benchmark::State& state) {
  Dress(state, {{.tag = DressTag2::Casual},
                {.tag = DressTag2::Party},
                {.color = DressColor::Blue},
                FromThemeStyle(DressTag2::Elegant)});
}
BENCHMARK(DressRivalWithWidestWishes)->Arg(1)->Arg(3000)->Unit(benchmark::kMicrosecond);  // under 3 ms

static void FillRivalsWardrobe(benchmark::State& state) {
  const std::vector<const PropItemConfig_Dress*> clothes = Clothes(3000);
  BotDataModel wardrobe;
  // The same wardrobe is filled again in every round, so from the second on Initialize starts with
  // one already filled.
  for (auto _ : state) BotDataInitializer::Initialize(wardrobe, clothes);
}
BENCHMARK(FillRivalsWardrobe)->Unit(benchmark::kMillisecond);  // under 5 ms
