// People in rooms: a pose of all bones, a model from its file, and whole pictures at 720 x 1280 in the quick way.
#include <benchmark/benchmark.h>

#include <filesystem>

#include "benchmarks/whole_game.h"
#include "engine/draw/gpu.h"
#include "engine/draw/mesh.h"
#include "engine/motion/animator.h"
#include "engine/motion/bone_clips.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"
#include "game/characters/role/role_factory.h"
#include "game/common/dressup.h"
#include "game/common/stage/stage.h"
#include "game/events/top_stylist/top_stylist_battle_scene.h"
#include "game/events/top_stylist/top_stylist_battle_view.h"
#include "game/events/top_stylist/top_stylist_rivals.h"
#include "tests/source_folder.h"

namespace {

// Measures figures from the bare pose up to whole pictures: two bone movements mixed, the largest
// model read, and three drawn scenes. The scenes share one DrawnGame, which starts the game with
// its window at first use and stays open between them; each benchmark arranges the stage and then
// hands its loop to Measure. So they depend on their order: the later ones hide the figures that
// may still stand there, and DrawDressUp, registered last, closes the game.
const std::string models = SourceFile("/build/content/models/");

// Two movements that turn every bone, fading into one another for ever.
void MixStates(benchmark::State& state) {
  const Skeleton skeleton(ReadModel(models + "Body.model").bones);
  const Ref<SceneObject> object = SceneObject::Create("figure");
  object->Add<Rig>()->Build(skeleton);
  const Ref<AnimatorController> controller(new AnimatorController);
  // Makes two states that lean opposite ways, "one" at 20 degrees and "other" at -20. In each clip
  // the first angle stays and the second grows with the step: at step 15 of "one" it is 20 * 15 /
  // 30 = 10 degrees.
  for (const float degrees : {20.f, -20.f}) {
    std::vector<std::vector<BonePose>> steps(30);
    for (std::size_t step = 0; step < steps.size(); ++step)
      for (int bone = 0; bone < skeleton.Count(); ++bone)
        steps[step].push_back({{0, 0.1f, 0}, Quaternion::Euler({degrees, degrees * float(step) / 30, 0})});
    const Ref<AnimationClip> clip(new AnimationClip);
    clip->movement = std::make_shared<BoneClip>(BoneClip::Make("", 30, steps));
    clip->length = clip->movement->Length();
    controller->states.push_back({degrees > 0 ? "one" : "other", clip, 0, true, 1});
  }
  Animator& animator = *object->Add<Animator>();
  animator.SetController(controller);
  // No run gets to the end of so long a fade. A short one would finish and leave a single state to
  // pose, at less than the cost that is to be measured.
  animator.CrossFade("other", 1e9f);
  for (auto _ : state) animator.Advance(1 / 60.f);
  object->Destroy();
  RunFrame(0);
}
BENCHMARK(MixStates)->Unit(benchmark::kMicrosecond);  // under 30

void ReadLargestModel(benchmark::State& state) {
  std::filesystem::path largest;
  // The test for an empty path comes first, because file_size throws for a file that does not
  // exist. Of files with equal size the first one met stays.
  for (const auto& file : std::filesystem::directory_iterator(models))
    if (largest.empty() || file.file_size() > std::filesystem::file_size(largest)) largest = file.path();
  // Reading is inside the loop on purpose: the figure covers the file and the building of the
  // mesh.
  for (auto _ : state) benchmark::DoNotOptimize(Mesh(ReadModel(largest)));
  state.SetLabel(largest.stem());
}
BENCHMARK(ReadLargestModel)->Unit(benchmark::kMillisecond);  // under 4

// The game with a window, opened once for both pictures.
class DrawnGame {
 public:
  // The game is made at the first call and never deleted, so nothing is shut down by itself when
  // the program ends. After Close this still returns the same object and opens nothing again,
  // which is why only the last benchmark may close it.
  static DrawnGame& Open() {
    static DrawnGame* const game = new DrawnGame;
    return *game;
  }
  void Close() {
    EndAllFrames();
    Drawing::Close();
    Window::Close();
  }
  void Measure(benchmark::State& state) {
    // Thirty frames pass between closing and asking again, so a popup that comes up in the
    // meantime is closed as well.
    for (; GameEntry::GetModule<UIManager>().HasPopup(); RunFrames(30))  // an offer that was due
      GameEntry::GetModule<UIManager>().CloseAllUIByLayer("PopupLayer");
    Stage::Current()->Uncover();
    // What begins when the stage is uncovered gets 90 frames to settle before the timing.
    RunFrames(90);
    for (auto _ : state) {
      RunFrame(1.0 / 60);
      // Without this a pass could end as soon as the frame is handed over, with the graphics
      // processor still at work on it.
      Gpu::Finish();
    }
    // With BENCH_PICTURE set, the scene just measured is saved to the path it holds. The capture
    // is only asked for here, and the two frames after it give it something to take. All three
    // scenes read the same variable.
    if (const char* path = std::getenv("BENCH_PICTURE")) {
      Drawing::CaptureFrame(path).Forget();
      RunFrames(2);
    }
  }
  Ref<Role> client;

 private:
  DrawnGame() {
    StartWholeGame(SourceFile("/build/content"), true);
    // The role is made while frames go by, so they have to be run until the task is done; only
    // then is there a result to take.
    const Task<Ref<Role>> making = RoleFactory::Create("mila");
    while (!making.IsDone()) RunFrame(1.0 / 60);
    client = making.Result();
    Stage::Current()->Enter(Stage::Client, client);
    Stage::Current()->Show(Stage::Client, true);
    Home::Leave();
    GameStateMgr::Instance().ChangeState(GameStateType::None);
  }
};

void DrawTwoFigures(benchmark::State& state) {
  DrawnGame& game = DrawnGame::Open();
  Stage::Current()->Enter(Stage::Adviser, Home::Player());
  Stage::Current()->Look("dialog_left", true);
  game.Measure(state);
}
BENCHMARK(DrawTwoFigures)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Iterations(100);  // under 12

// The evening show: four on the stage, one with her neighbour in sight, and their cards.
void DrawScoreShow(benchmark::State& state) {
  DrawnGame& game = DrawnGame::Open();
  Stage::Current()->Show(Stage::Adviser, false);
  Stage::Current()->Show(Stage::Player, false);
  Stage::Current()->Show(Stage::Client, false);
  // Runs frames until a task is done and hands back its result. A task passed as a temporary lives
  // until the call returns, so it may be given directly.
  const auto result = [](const auto& task) {
    while (!task.IsDone()) RunFrame(1.0 / 60);
    return task.Result();
  };
  TopStylists all = TopStylistRivals::Invite(4);
  // Each rival is waited for before the next is called, and the scene opens only when all four are
  // there.
  for (const Ref<TopStylistCompetitor>& one : all) result(TopStylistRivals::Come(one));
  const Ref<TopStylistBattleScene> scene = TopStylistBattleScene::Open(all);
  for (const Ref<TopStylistCompetitor>& one : all) scene->Enter(one);
  const Ref<TopStylistBattleView> view = result(TopStylistBattleView::Open());
  view->ShowCompetitors(all);
  view->SetCurrent(all.front());
  game.Measure(state);
  // Everything opened here is taken down again, as the next benchmark goes on in the same game.
  view->ClosePanel();
  scene->Close();
  TopStylistRivals::Leave(all);
}
BENCHMARK(DrawScoreShow)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Iterations(100);  // under 16

void DrawDressUp(benchmark::State& state) {
  DrawnGame& game = DrawnGame::Open();
  Stage::Current()->Show(Stage::Adviser, false);
  Stage::Current()->Show(Stage::Player, false);
  // The client made together with the game is the one who gets dressed, so she is not hidden
  // above. The dress has to carry a tag, while any shoes meet the second requirement.
  Dressup::Open({.title = "Garden brunch",
                 .requirements = {{.category = DressCategory::Dress, .tag = DressTag2::Romantic},
                                  {.category = DressCategory::Shoes}},
                 .bonusTags = {DressTag1::Cute},
                 .role = game.client})
      .Forget();
  game.Measure(state);
  game.Close();
}
BENCHMARK(DrawDressUp)
    ->Unit(benchmark::kMillisecond)
    ->MeasureProcessCPUTime()
    ->UseRealTime()
    ->Iterations(100);  // under 12

}  // namespace
