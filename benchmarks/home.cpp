// What the home does in every frame beside the player: her visitor moves, and offers wait for their time.
#include <benchmark/benchmark.h>

#include "benchmarks/whole_game.h"
#include "engine/base/clock.h"
#include "engine/motion/bone_clips.h"
#include "engine/scene/scene.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"
#include "game/rewarded_video/home/home_rv_panel.h"
#include "game/rewarded_video/home/home_rv_unit.h"
#include "tests/source_folder.h"

static const std::string content = SourceFile("/build/content/");

// The cat and its ball, up to what the shaders need.
static void WalkCat(benchmark::State& state) {
  const BoneClips clips = BoneClips::Read(content + "pets/cat.clips");
  struct Walker {
    const BoneClip* clip;
    Ref<Rig> rig;
  };
  std::vector<Walker> walkers{{clips.Find("ball_in"), {}}, {clips.Find("ball_in/ball"), {}}};
  for (Walker& walker : walkers) {
    const char* model = &walker == &walkers[0] ? "models/Cat.model" : "models/Cat_ball.model";
    walker.rig = SceneObject::Create("walker")->Add<Rig>();
    walker.rig->Build(Skeleton(ReadModel(content + model).bones));
  }
  float seconds = 0;
  for (auto _ : state) {
    FrameClock::Current().Advance(1.0 / 60);
    seconds = seconds > 9 ? 0 : seconds + 1 / 60.f;
    for (const Walker& walker : walkers) {
      walker.rig->SetLocalPose(walker.clip->At(seconds));
      benchmark::DoNotOptimize(walker.rig->Bent().data());
    }
  }
  for (const Walker& walker : walkers) walker.rig->Owner()->Destroy();
}
BENCHMARK(WalkCat)->Unit(benchmark::kMicrosecond);  // under 50 µs

static void WaitForOffers(benchmark::State& state) {
  HomeRvSchedule schedule(HomeRvType::HomeRV, {1e9f, 1, 1, 1}, nullptr);
  for (auto _ : state) benchmark::DoNotOptimize(schedule.Tick(1 / 60.f, true));
}
BENCHMARK(WaitForOffers);  // under 1 µs

// The card at the edge of the home, with its present.
static void OpenVideoCard(benchmark::State& state) {
  UIManager& panels = StartWholeGame();
  HomeRvConfig coins;
  coins.rewards = {{"SoftCurrency", 150}};
  for (auto _ : state) {
    HomeRvUIPanel::OpenOffer(coins, 30).Forget();
    state.PauseTiming();
    panels.CloseUIWithoutPlayHide(panels.GetUIByType<HomeRvUIPanel>());
    RunFrames(2);
    state.ResumeTiming();
  }
  EndAllFrames();
}
BENCHMARK(OpenVideoCard)->Unit(benchmark::kMillisecond);  // under 1 ms
