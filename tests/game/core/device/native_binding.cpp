/*
 * Exercises the binding as it works inside the engine, where an alert is a view in the scene. An
 * alert needs a frame to appear, is answered by clicking one of its buttons, and needs another
 * frame to go away.
 */
#include "game/core/device/native_binding.h"

#include "engine/loop/frame.h"
#include "engine/scene/scene.h"
#include "engine/ui/button.h"
#include "game/core/device/engine_alert_view.h"
#include "tests/game/core/core_test.h"
#include "tests/source_folder.h"

namespace {

struct NativeBindingTest : CoreTest {
  NativeBindingTest() { GameFolders().readOnly = SourceFile("/content"); }
  ~NativeBindingTest() override { EndAllFrames(); }
  // The index counts the buttons found in the view, not the captions passed to ShowAlertView.
  static void Tap(int index) {
    Scenes::FindComponent<EngineAlertView>()->Owner()->GetAllInChildren<Button>()[index]->onClick();
    RunFrame(0.02);
  }
  NativeBinding& binding = NativeBinding::Instance();
};

TEST_F(NativeBindingTest, AnAlertAnswersWithTheButtonAmongThoseShown) {
  std::vector<int> answers;
  const auto answer = [&](int index) { answers.push_back(index); };
  // The empty caption makes no button, so "Yes" is number 1, not 2. The second alert comes while
  // the first is open, and its callback is never called.
  binding.ShowAlertView("Name", "Is it yours?", "No", "", "Yes", answer);
  binding.ShowAlertView("Another", "is dropped", "Ok", "", "", answer);
  RunFrame(0.02);
  ASSERT_EQ(Scenes::FindComponents<EngineAlertView>().size(), 1u);
  Tap(1);
  EXPECT_EQ(answers, std::vector{1});
  EXPECT_FALSE(Scenes::FindComponent<EngineAlertView>());
  binding.ShowAlertView("Again", "", "Ok", "", "", answer);
  RunFrame(0.02);
  Tap(0);
  EXPECT_EQ(answers, (std::vector{1, 0}));
}

TEST_F(NativeBindingTest, SettingsAndPreferencesAnswerForThePhone) {
  EXPECT_EQ(binding.GetCountryCode(), "US");
  EXPECT_EQ(binding.GetLanguageCode(), "en");
  binding.NativeSetString("key", "value", "one file");
  // The last argument differs from the one used for writing, and the value is found all the same.
  EXPECT_EQ(binding.NativeGetString("key", "another"), "value");
}

}  // namespace
