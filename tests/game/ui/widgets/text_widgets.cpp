/*
 * Widgets that write or place things by themselves are checked against exact results. A small
 * table of texts is written and loaded before each test, and Show puts the widget under test
 * beside a fresh Text, whose content is then compared. Countdowns are moved on by frames, and
 * texts by changing the language and showing the label again. Two more tests cover the mapping of
 * mission states onto shared badge states and the anchors that keep a panel clear of the screen's
 * edges.
 */
#include "engine/ui/text.h"
#include "game/core/tables/multilingual_module.h"
#include "game/missions/states/challenge_mission_state.h"
#include "game/missions/states/common_state_view.h"
#include "game/missions/states/contest_mission_state.h"
#include "game/missions/states/mission_state.h"
#include "game/ui/widgets/compact_number.h"
#include "game/ui/widgets/game_multilingual_view.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/safe_area.h"
#include "tests/game/ui/ui_test.h"

namespace {

class TextWidgetTest : public UITest {
 protected:
  TextWidgetTest() {
    // The file has to be there before the module loads it. The doubled backslash leaves a
    // backslash and an n in the text itself, which the label has to turn into a real line break.
    // French is given for two keys only.
    Files::Write(folder + "/_GameData/multilingualConfig.json", R"({
      "txt_General_Time_001": {"id": "txt_General_Time_001", "EnglishText": "{0}d {1}h", "FrenchText": "{0} j {1} h"},
      "txt_General_Time_002": {"id": "txt_General_Time_002", "EnglishText": "{0}h {1}m"},
      "txt_General_Time_003": {"id": "txt_General_Time_003", "EnglishText": "{0}m {1}s"},
      "txt_General_Time_004": {"id": "txt_General_Time_004", "EnglishText": "{0}s"},
      "txt_Number_Thousands": {"id": "txt_Number_Thousands", "EnglishText": ","},
      "txt_Yes": {"id": "txt_Yes", "EnglishText": "Yes\\nplease", "FrenchText": "Oui"}})");
    GameMultilingualModule::LoadMultilingualData();
  }
  template <class T>
  T& Show() {
    // The Text is added first, so that the widget finds it on the same object.
    text = SceneObject::Create("text", manager.UIRoot()->Owner())->Add<Text>();
    text->Owner()->Add<RectTransform>();
    return *text->Owner()->Add<T>();
  }
  Ref<Text> text;
};

TEST_F(TextWidgetTest, CountsDown) {
  GameTimeText& time = Show<GameTimeText>();
  int ended = 0;
  time.OnTimeEndAction = [&] { ++ended; };
  // The two largest units are shown and the rest is cut: 7259 seconds are "2h 0m", the 59 being
  // dropped. Under an hour it is minutes and seconds, and a time already past counts as 0.
  const std::pair<double, const char*> cases[] = {
      {27 * 3600, "1d 3h"}, {3600 * 2 + 59, "2h 0m"}, {2730, "45m 30s"}, {59, "0m 59s"}, {-5, "0m 0s"}};
  for (const auto& [seconds, shown] : cases) {
    time.SetCountDown(now.AddSeconds(seconds));
    EXPECT_EQ(text->text, shown);
  }
  // In compact form the minutes are left out when there are none: "3s", not "0m 3s".
  time.compactDisplay = true;
  time.SetCountDown(float(FrameClock::Current().time) + 3, false);
  EXPECT_EQ(text->text, "3s");
  // After 90 frames 1.5 of the 3 seconds are left, shown as 1 because parts of a second are cut
  // off.
  Frames(90);
  EXPECT_EQ(text->text, "1s");
  // The time runs out while the text is hidden. The end is not told then but when it is shown
  // again, and once only, however many frames follow.
  text->Owner()->SetActive(false);
  Frames(120);
  EXPECT_EQ(ended, 0);
  text->Owner()->SetActive(true);
  Frames(2);
  EXPECT_EQ(text->text, "0s");
  EXPECT_EQ(ended, 1);
  Frames(90);
  EXPECT_EQ(ended, 1);
}
TEST_F(TextWidgetTest, CountsDownFromBeforeItIsShown) {
  const Ref<SceneObject> hidden = SceneObject::Create("hidden", manager.UIRoot()->Owner());
  hidden->SetActive(false);
  text = SceneObject::Create("text", hidden.Get())->Add<Text>();
  // The countdown is set while the parent is inactive, and must not be lost when the parent is
  // shown.
  text->Owner()->Add<GameTimeText>()->SetCountDown(now.AddSeconds(3600 * 2 + 59));
  hidden->SetActive(true);
  Frames(2);
  EXPECT_EQ(text->text, "2h 0m");
}

TEST_F(TextWidgetTest, NeverSaysMoreThanThePlayerHas) {
  CurrencyText& currency = Show<CurrencyText>();
  // A negative amount is stored as 0, not just shown so.
  currency.SetNumber(-5);
  EXPECT_EQ(text->text, "0");
  EXPECT_EQ(currency.number(), 0);
  struct Case {
    int number;
    const char *two, *one;
  };
  // Digits are cut, never rounded up: 999,999 is "999.99K", as "1.00M" would promise more than
  // there is. Up to 99,999 the number is written out in full, and from 100,000 on it is shortened.
  for (const Case& c : {Case{99'999, "99,999", "99,999"}, Case{100'000, "100.00K", "100.0K"},
                        Case{123'456, "123.45K", "123.4K"}, Case{999'999, "999.99K", "999.9K"},
                        Case{1'000'000, "1.00M", "1.0M"}, Case{12'345'678, "12.34M", "12.3M"},
                        Case{2'147'483'647, "2.14B", "2.1B"}}) {
    currency.SetNumber(c.number);
    EXPECT_EQ(text->text, c.two);
    EXPECT_EQ(QzNumber::GetText1(c.number), c.one);
  }
  // The second argument is the number from which to shorten: with 0 even 500 becomes "0.5K", with
  // 1000 it stays as it is.
  EXPECT_EQ(CurrencyText::GetNumberTextF1(500, 0), "0.5K");
  EXPECT_EQ(CurrencyText::GetNumberTextF1(500, 1000), "500");
}

TEST_F(TextWidgetTest, ShowsTheTextOfAKeyAtOnce) {
  AddTemplate("label", R"(<Text text="txt_Yes"><component type="GameMultilingualView"/></Text>)");
  const Ref<Text> label = Instantiate<Text>("label", manager.UIRoot()->Owner());
  EXPECT_EQ(label->text, "Yes\nplease");
  int called = 0;
  // The callback runs once on being added, as the text is already there, and again each time the
  // label is shown: 1 + 2 = 3 by the end.
  label->Owner()->Get<GameMultilingualView>()->AddOnLocalizedEvent(label.Get(), [&] { ++called; });
  EXPECT_EQ(called, 1);
  // A change of language alone leaves a visible label as it is; the new text comes when it is next
  // shown.
  GameMultilingualModule::SetCurrentLanguage(GameLanguage::French);
  EXPECT_EQ(label->text, "Yes\nplease");
  label->Owner()->SetActive(false);
  label->Owner()->SetActive(true);
  EXPECT_EQ(label->text, "Oui");
  label->SetText("450");  // what code writes stays
  label->Owner()->SetActive(false);
  label->Owner()->SetActive(true);
  EXPECT_EQ(label->text, "450");
  EXPECT_EQ(called, 3);
}

TEST_F(TextWidgetTest, MapsStatesOntoBadges) {
  const auto of = [](auto state) { return static_cast<int>(CommonUIStateData::ToCommonUIState(state)); };
  // The argument serves only to name the enum. The values 0 to 6 are mapped in turn, so the place
  // of a digit is the state and the digit its badge: in "0130660" state 2 has badge 3.
  const auto all = [&]<class E>(E) {
    std::string states;
    for (int i = 0; i < 7; ++i) states += std::to_string(of(static_cast<E>(i)));
    return states;
  };
  EXPECT_EQ(all(MissionState()), "0130660");
  EXPECT_EQ(all(ChallengeMissionState()), "0122200");
  EXPECT_EQ(all(ContestMissionState()), "0145600");
}

TEST_F(TextWidgetTest, KeepsPanelsInsideTheSafeArea) {
  AddTemplate(
      "safe",
      R"(<Object anchor="fill"><component type="SafeAreaUIAdapter" refreshMode="OnUpdateContinuously"/>
      <Object name="wall" anchor="fill"><component type="SafeAreaUIChildAntiAdapter"/></Object></Object>)");
  // The size is set before the template is made, since the adapter works out its anchors from it
  // without a frame passing.
  Screen::SetSize({1080, 2400});
  const Ref<SceneObject> safe = Instantiate("safe", manager.UIRoot()->Owner());
  EXPECT_NEAR(safe->Rect()->anchorMin.y, 0.04187192f, 1e-5);
  EXPECT_NEAR(safe->Rect()->anchorMax.y, 0.9458129f, 1e-5);
  // The wall undoes its parent's inset in the parent's own measure. The parent spans 0.9458 -
  // 0.0419 = 0.9039 of the screen, so the lower anchor is -0.0419 / 0.9039 = -0.0463 and the upper
  // one (1 - 0.0419) / 0.9039 = 1.0599.
  EXPECT_NEAR(safe->Find("wall")->Rect()->anchorMin.y, -0.0463f, 1e-4);
  EXPECT_NEAR(safe->Find("wall")->Rect()->anchorMax.y, 1.0599f, 1e-4);
  SafeAreaUIAdapter& adapter = *safe->Get<SafeAreaUIAdapter>();
  // With the top alone to be fitted, the lower anchor goes back to the screen's edge.
  // RefreshSafeArea is called by hand because no frame runs here.
  adapter.fitMode = Top;
  adapter.RefreshSafeArea();
  EXPECT_EQ(safe->Rect()->anchorMin.y, 0);
  // On this shorter screen there is nothing to keep clear of at the top, so the anchor returns to
  // 1.
  Screen::SetSize({1080, 1920});
  adapter.RefreshSafeArea();
  EXPECT_EQ(safe->Rect()->anchorMax.y, 1);
}

}  // namespace
