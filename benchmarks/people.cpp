// What people cost beside their drawing: new clothes, and a frame in which somebody just stands there.
#include <benchmark/benchmark.h>

#include "game/characters/figure/outfit.h"
#include "game/characters/figure/performer.h"
#include "tests/source_folder.h"

// Times two costs of a figure without drawing it: dressing a bare body in four garments, and
// stepping a performer by 1/60 s and reading her pose. Models and movements are loaded ahead of
// the loops, so reading files is not counted.
static void FitOutfit(benchmark::State& state) {
  const auto made = [](const std::string& name) {
    return ReadModel(SourceFile("/build/content/models/") + name + ".model");
  };
  const Model body = made("Body"), shirt = made("shirt_0008_01"), skirt = made("skirt_0005_01"),
              coat = made("Coat_LongWool"), boots = made("Shoes_KneeBoot");
  for (auto _ : state) benchmark::DoNotOptimize(Dress(body, {&shirt, &skirt, &coat, &boots}, 0));
}
BENCHMARK(FitOutfit)->Unit(benchmark::kMillisecond);

static void RestingFigure(benchmark::State& state) {
  const Movements movements(SourceFile("/content/movement"));
  Performer her(movements, "mila");
  her.Play("standby");
  for (auto _ : state) {
    her.Step(1 / 60.f);
    // DoNotOptimize keeps the compiler from dropping a pose that nobody uses.
    benchmark::DoNotOptimize(her.Pose({}).InScene());
  }
}
BENCHMARK(RestingFigure)->Unit(benchmark::kMillisecond);
