// Starting the game, its idle frames, and screens that are made from templates.
#include <benchmark/benchmark.h>

#include <cstdlib>

#include "engine/base/log.h"
#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/loop/frame.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "tests/source_folder.h"

// Times the game as a process of its own, from its start to its exit. The commands go into a
// script that --drive reads, and std::system waits until the game has ended. The rounds share one
// data folder, which is deleted only after the last, so later rounds find what the first has
// saved.
static void Play(benchmark::State& state, std::string_view commands, bool draws) {
  const std::string script = "/tmp/bench-start", data = "/tmp/bench-start-data";
  Files::Write(script, commands);
  const std::string command = SourceFile("/build/play/game/fashion --data ") + data + " --drive " + script +
                              (draws ? " --offscreen" : " --headless") + " >/dev/null 2>&1";
  for (auto _ : state)
    if (std::system(command.c_str()) != 0) return state.SkipWithError("the game did not start");
  Files::DeleteFolder(data);
}

// From nothing to the end of the first frame, and out again: 150 ms without drawing, 300 ms with it.
static void StartGame(benchmark::State& state) { Play(state, "", state.range(0)); }
// Real time, because the work is done in another process, whose CPU time the library would not
// count here.
BENCHMARK(StartGame)
    ->ArgName("draws")
    ->Arg(0)
    ->Arg(1)
    ->Unit(benchmark::kMillisecond)
    ->UseRealTime()
    ->Iterations(5);

// Until she stands in her home: 1 s without drawing.
static void OpenHome(benchmark::State& state) { Play(state, "gone GameLoadingView 60", false); }
BENCHMARK(OpenHome)->Unit(benchmark::kMillisecond)->Iterations(5)->UseRealTime();

// 1,000 objects on a screen, 100 tweens: more than 5,000 frames a second.
static void IdleFrame(benchmark::State& state) {
  EndAllFrames();
  const Ref<Template> described = Template::Parse(
      "idle", R"(<Object name="screen" size="886, 1575"><component type="Canvas"/></Object>)");
  const Ref<SceneObject> screen = Instantiate(described->Roots().front().Get(), nullptr);
  const Ref<Template> part = Template::Parse("part", R"(<Area size="20, 20"/>)");
  for (int i = 0; i < 1000; ++i) {
    const Ref<SceneObject> object = Instantiate(part->Roots().front().Get(), screen.Get());
    // The first hundred objects move and the other nine hundred stand still.
    if (i < 100) Tween::MoveAnchored(object.Get(), {100, 100}, 1).BackAndForth(-1);
  }
  for (auto _ : state) RunFrame(1.0 / 60);
  EndAllFrames();
}
BENCHMARK(IdleFrame)->Unit(benchmark::kMicrosecond);

// A panel of 100 nodes: 2 ms from its file, 0.5 ms again.
static void OpenPanel(benchmark::State& state) {
  EndAllFrames();
  // Kept to be put back at the end, since other benchmarks in the same process read their content
  // from these folders.
  const Folders before = GameFolders();
  GameFolders().readOnly = "/tmp/bench-panel";
  std::string text = R"(<Area name="panel" anchor="fill"><component type="CanvasGroup"/>)";
  // Three nodes to a row, the touch area, its frame and its title: 33 rows make 99, and the panel
  // itself is the hundredth.
  for (int i = 0; i < 33; ++i)
    text += Format(R"(<TouchArea name="row{0}" size="300, 80" offset="0, {0}"><component type="Button"/>
      <Area name="frame" anchor="fill" margin="10" color="#E080A0"/><Text name="title" anchor="fill" text="Row {0}"/></TouchArea>)",
                   i);
  Files::Write("/tmp/bench-panel/templates/ui/Panel.xml", text + "</Area>");
  const Ref<SceneObject> screen = SceneObject::Create("screen");
  // Made once before the timing, so that with first:0 the template has already been read when the
  // loop begins. This panel stays on the screen throughout.
  Instantiate("ui/Panel", screen.Get());
  for (auto _ : state) {
    // With first:1 the templates are dropped in each round, so the file is read and parsed again
    // within the time.
    if (state.range(0)) Template::Forget();
    const Ref<SceneObject> panel = Instantiate("ui/Panel", screen.Get());
    state.PauseTiming();
    // Each panel goes before the next one comes, outside the time, so that the screen doesn't fill
    // up from round to round.
    panel->Destroy();
    RunFrame(1.0 / 60);
    state.ResumeTiming();
  }
  EndAllFrames();
  GameFolders() = before;
}
BENCHMARK(OpenPanel)->ArgName("first")->Arg(1)->Arg(0)->Unit(benchmark::kMicrosecond);
