/*
 * Runs two overlays by hand-made frames: a console that lists log messages and a view that shows
 * the frame rate. Both change what they show as frames pass, so messages and timings are followed
 * by frames before anything is read.
 */
#include "game/core/log/console_display.h"

#include "engine/loop/frame.h"
#include "engine/scene/template.h"
#include "engine/ui/recycling_list.h"
#include "engine/ui/style.h"
#include "engine/ui/text.h"
#include "game/core/log/frame_rate_view.h"
#include "tests/game/core/core_test.h"
#include "tests/source_folder.h"

namespace {

struct OverlayTest : CoreTest {
  OverlayTest() {
    GameFolders().readOnly = SourceFile("/content");
    Style::Load(SourceFile("/content/style/style.json"));
  }
  ~OverlayTest() override { EndAllFrames(); }
};

TEST_F(OverlayTest, TheConsoleHidesWhatIsFilteredAndKeepsIt) {
  const Ref<SceneObject> object = SceneObject::Create("FPS");
  const Ref<ConsoleDisplay> console = object->Add<ConsoleDisplay>();
  RunFrame(0.02);
  LogInfo("1");
  LogWarning("2");
  LogError("3");
  RunFrame(0.02);
  ConsoleDisplayView* view = object->GetInChildren<ConsoleDisplayView>();
  view->Open();
  EXPECT_EQ(view->lines->Count(), 3);
  // Switching warnings off takes the list from 3 lines to 2, and switching them on brings the
  // third back, so the filter works on the view and not on the collected messages.
  view->SwitchWarning();
  EXPECT_EQ(view->lines->Count(), 2);
  EXPECT_EQ(view->warning->text, "Warnning:Off");
  view->SwitchWarning();
  EXPECT_EQ(view->lines->Count(), 3);

  // A message written while the console is disabled is not caught up later: the count stays at 3.
  console->SetEnabled(false);
  LogInfo("not collected");
  RunFrame(0.02);
  console->SetEnabled(true);
  EXPECT_EQ(console->consoles.size(), 3u);
  view->Clear();
  EXPECT_TRUE(console->consoles.empty());
}

TEST_F(OverlayTest, TheFrameRateIsShownInTheColourOfItsSmoothness) {
  struct Case {
    double frame;
    const char* text;
    Color color;
  } cases[] = {{1 / 60.0, "60.0 FPS", {0, 1, 0}},
               {1 / 20.0, "20.0 FPS", {1, 0.92f, 0.02f}},
               {1 / 10.0, "10.0 FPS", {1, 0, 0}}};
  for (const Case& c : cases) {
    const Ref<GameHudFPS> view = Instantiate<GameHudFPS>("debug/GameHudFPS", nullptr);
    RunFrame(c.frame);
    EXPECT_EQ(view->rate->text, "");  // nothing is measured yet
    // The first frame gives no rate, but 60 more of equal length do: at 1/20 of a second each they
    // must read "20.0 FPS".
    for (int i = 0; i < 60; ++i) RunFrame(c.frame);
    EXPECT_EQ(view->rate->text, c.text);
    EXPECT_EQ(view->rate->color, c.color);
    // The next case needs a new view, whose text is empty again.
    view->Owner()->Root()->Destroy();
  }
}

}  // namespace
