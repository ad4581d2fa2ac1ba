// What the player waits for in the interface: panels that open, lists that scroll, texts that are looked up.
#include <benchmark/benchmark.h>

#include "engine/device/files.h"
#include "engine/device/screen.h"
#include "engine/draw/font.h"
#include "engine/draw/sprites.h"
#include "engine/draw/text_layout.h"
#include "engine/loop/frame.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/recycling_list.h"
#include "engine/ui/style.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/start/singleton.h"
#include "game/core/tables/multilingual_module.h"
#include "game/ui/panels/ui_inspector.h"
#include "game/ui/panels/ui_manager.h"
#include "tests/source_folder.h"

// Starts just the part of the game that the interface needs, then times a popup's opening, frames
// of a list with 10,000 rows, and the look-up of a text. The order of the start matters: the
// frames of an earlier benchmark end first, the folders are set before style, fonts and sprites
// are loaded from them, and the root with the UIInspector is instantiated before FindComponent
// looks for it. Each benchmark gets a new start and ends its frames when it is done.
static UIManager& StartUi() {
  EndAllFrames();
  RuntimeResetter::InitOnLoad();
  GameFolders().readOnly = SourceFile("/build/content");
  GameFolders().persistent = "/tmp/bench-ui";
  Screen::SetSize({720, 1560});
  Style::Load(GameFolders().readOnly + "/style/style.json");
  Fonts::Load(GameFolders().readOnly + "/fonts");
  Sprites::Load(GameFolders().readOnly + "/sprites");
  ForgetTexts();
  GameMultilingualModule::LoadMultilingualData();
  for (const Ref<SceneObject>& root : Template::Load("scenes/Init")->Roots())
    if (root->Get<UIInspector>()) Instantiate(root.Get(), nullptr);
  UIManager& manager = GameEntry::GetModule<UIManager>();
  manager.Init(Scenes::FindComponent<UIInspector>());
  return manager;
}

static void OpenPopup(benchmark::State& state) {
  UIManager& manager = StartUi();
  for (auto _ : state) {
    const Ref<UIPanel> panel = manager.OpenUI("ui/ConfirmPopup").Result();
    // Closing is untimed, but it is needed in each pass, or the popups would pile up.
    state.PauseTiming();
    manager.CloseUIWithoutPlayHide(panel.Get());
    RunFrame(1.0 / 60);
    state.ResumeTiming();
  }
  EndAllFrames();
}
BENCHMARK(OpenPopup)->Unit(benchmark::kMicrosecond);

// A whole frame, without drawing.
static void ScrollLongList(benchmark::State& state) {
  UIManager& manager = StartUi();
  // A list with a mask and a single pattern in its content. The name "row" appears in `templates`,
  // on the pattern and in the call to Take below, and has to be the same in all three.
  const Ref<Template> described =
      Template::Parse("list", R"(<TouchArea anchor="fill"><component type="RectMask"/>
    <component type="ScrollView"/><component type="RecyclingList" templates="row" spacing="0, 16"/>
    <Object name="content" anchor="acrossTop" height="100"><ListRow name="row" icon.sprite="category/dress"/></Object></TouchArea>)");
  const Ref<SceneObject> object = Instantiate(described->Roots().front().Get(), manager.UIRoot()->Owner());
  RecyclingList& list = *object->Get<RecyclingList>();
  // Holds `list` by reference, which is fine as long as `object` lives, and that is to the end of
  // the benchmark.
  list.provider = [&](int index) {
    const Ref<SceneObject> row = list.Take("row");
    row->Find("title")->Get<Text>()->SetText("Row " + std::to_string(index));
    return row;
  };
  // Comes after the provider is set, so that the list can ask for rows as soon as it knows their
  // number.
  list.SetCount(10'000);
  ScrollView& scroll = *object->Get<ScrollView>();
  float place = 1;
  for (auto _ : state) {
    // One frame moves by 0.00003 of the way, about 0.3 of 10,000 rows. After some 33,000 frames
    // the place falls below 0.01 and starts at 1 again.
    place = place < 0.01f ? 1 : place - 0.00003f;  // some 40 units a frame
    scroll.SetVerticalPosition(place);
    RunFrame(1.0 / 60);
  }
  EndAllFrames();
}
BENCHMARK(ScrollLongList)->Unit(benchmark::kMicrosecond);

static void LookUpText(benchmark::State& state) {
  StartUi();
  // The same key each time, so this is the cost of a repeated look-up and not of a first one.
  for (auto _ : state)
    benchmark::DoNotOptimize(GameMultilingualModule::GetLocalizationText("txt_Gallery_OpensAt"));
  EndAllFrames();
}
BENCHMARK(LookUpText);
