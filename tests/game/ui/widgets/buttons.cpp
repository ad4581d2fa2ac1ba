/*
 * Buttons and sliders are shown on a real panel and worked with raw finger events. Show opens the
 * panel and lets each button add its name to one string of clicks, while a listener gathers the
 * sounds played, so a test compares whole sequences at once. Events are fed separately from the
 * frames that follow them, which makes it possible to put two fingers into one frame or a drag
 * between press and release. The pressed look is checked through the scale of the button's object.
 */
#include "engine/ui/scroll_view.h"
#include "game/sound/ui_sound.h"
#include "game/ui/widgets/qz_button.h"
#include "game/ui/widgets/qz_slider.h"
#include "tests/game/ui/ui_test.h"

namespace {

class ButtonTest : public UITest {
 protected:
  ButtonTest() {
    // The listener holds this and UISound outlives the test, so the destructor must take it off
    // again by the number kept here.
    sound = UISound::OnPlay().Add([this](const std::string& name) { sounds += name; });
  }
  ~ButtonTest() override { UISound::OnPlay().Remove(sound); }

  void Show(const std::string& inside) {
    // The panel's own sound is switched off, so that sounds holds what the buttons play.
    panel = Open(AddPanel("Buttons", "UIPanel", R"(m_SoundEnable="false")", inside));
    for (QzButton* button : panel->Owner()->GetAllInChildren<QzButton>())
      button->onClick.Add([this, button] { clicks += button->Owner()->name; });
    Frames(2);
  }
  QzButton& Button(const std::string& name) const { return *panel->Owner()->Find(name)->Get<QzButton>(); }
  // Worked out anew at each call, since a button in a list moves: the same name can give another
  // place after a drag.
  Vector2 Middle(const std::string& name) const {
    return panel->Owner()->Find(name)->Rect()->WorldBounds().Center();
  }
  // No frame is run here. Events fed one after the other without Frames between them fall into the
  // same frame.
  void Feed(InputEvent::Kind kind, Vector2 place, int finger = 0) { Input::Feed({kind, finger, place}); }
  void Tap(const std::string& name) {
    Feed(InputEvent::FingerDown, Middle(name));
    Frames(1);
    Feed(InputEvent::FingerUp, Middle(name));
    Frames(1);
  }

  Ref<UIPanel> panel;
  std::string clicks, sounds;
  unsigned sound;
  static constexpr const char* two = R"(
    <QzButton name="a" size="200, 100" offset="0, 300"><component type="TouchArea"/></QzButton>
    <QzButton name="b" size="200, 100" offset="0, -300"><component type="TouchArea"/></QzButton>)";
};

// The second tap on a comes two frames after the first and is dropped, click and sound both. The
// lock belongs to the one button, so b answers at once, and after twenty more frames a does too:
// "aba".
TEST_F(ButtonTest, AHastyDoubleTapIsOneClick) {
  Show(two);
  Tap("a");
  Tap("a");
  EXPECT_EQ(clicks, "a");
  EXPECT_EQ(sounds, "audio/sfx/tap_dialog");
  Tap("b");  // another button is not locked
  Frames(20);
  Tap("a");
  EXPECT_EQ(clicks, "aba");
}

// Both fingers go down in one frame and a was first, so b neither shrinks nor clicks, even though
// its finger is lifted over it like the other.
TEST_F(ButtonTest, OfTwoFingersInAFrameTheFirstCounts) {
  Show(two);
  Feed(InputEvent::FingerDown, Middle("a"), 1);
  Feed(InputEvent::FingerDown, Middle("b"), 2);
  Frames(5);
  EXPECT_LT(Button("a").Owner()->LocalScale().x, 1);
  EXPECT_EQ(Button("b").Owner()->LocalScale().x, 1);
  Feed(InputEvent::FingerUp, Middle("a"), 1);
  Feed(InputEvent::FingerUp, Middle("b"), 2);
  Frames(1);
  EXPECT_EQ(clicks, "a");

  // Pressed later, the second takes over while the first is still held.
  Frames(20);
  // With a frame between the two presses the later one wins: lifting the finger from a adds
  // nothing, and the clicks grow from "a" to "ab".
  Feed(InputEvent::FingerDown, Middle("a"), 1);
  Frames(1);
  Feed(InputEvent::FingerDown, Middle("b"), 2);
  Frames(1);
  Feed(InputEvent::FingerUp, Middle("a"), 1);
  Feed(InputEvent::FingerUp, Middle("b"), 2);
  Frames(1);
  EXPECT_EQ(clicks, "ab");
}

TEST_F(ButtonTest, ShrinksWhilePressed) {
  Show(two);
  Feed(InputEvent::FingerDown, Middle("a"));
  // Twelve frames, a fifth of a second, are enough to shrink to 0.95. Growing back takes time as
  // well: not finished after four frames, done after fourteen.
  Frames(12);
  EXPECT_FLOAT_EQ(Button("a").Owner()->LocalScale().x, 0.95f);
  Feed(InputEvent::FingerUp, Middle("a"));
  Frames(4);
  EXPECT_LT(Button("a").Owner()->LocalScale().x, 1);
  Frames(10);
  EXPECT_FLOAT_EQ(Button("a").Owner()->LocalScale().x, 1);
}

// The button must hand a drag on to the list around it. The row stays shrunk while the finger is
// down, the release does not count as a click, and a plain tap afterwards works again.
TEST_F(ButtonTest, ADragOnAButtonMovesItsList) {
  Show(R"(<TouchArea name="list" size="400, 500"><component type="ScrollView"/>
      <Object name="content" anchor="acrossTop" height="2000">
        <QzButtonScrollRect name="row" anchor="top" offset="0, -100" size="300, 100"><component type="TouchArea"/></QzButtonScrollRect>
      </Object></TouchArea>)");
  const Vector2 place = Middle("row");
  Feed(InputEvent::FingerDown, place);
  for (int i = 1; i <= 20; ++i) {
    Frames(1);
    // The finger climbs 5 a frame up to 100, in small steps as a real one would, so the list can
    // tell a drag from a tap.
    Feed(InputEvent::FingerMove, place + Vector2{0, i * 5.0f});
  }
  Frames(1);
  EXPECT_LT(Button("row").Owner()->LocalScale().x, 1);
  Feed(InputEvent::FingerUp, place + Vector2{0, 100});
  Frames(40);
  EXPECT_GT(Middle("row").y, place.y + 60);
  EXPECT_EQ(clicks, "");
  EXPECT_FLOAT_EQ(Button("row").Owner()->LocalScale().x, 1);
  Tap("row");
  EXPECT_EQ(clicks, "row");
}

TEST_F(ButtonTest, SlidersFillTheirImage) {
  Show(R"(<QzSlider name="slider" size="400, 60"><Image name="filledImage" anchor="fill"/></QzSlider>)");
  QzSlider& slider = *panel->Owner()->Find("slider")->Get<QzSlider>();
  int changes = 0;
  slider.onChanged.Add([&](float) { ++changes; });
  // Passing false sets the value without telling the listeners. The second call goes beyond the
  // range, is cut to 1 and is told, so one change is counted.
  slider.Set(0.4f, false);
  EXPECT_FLOAT_EQ(slider.filledImage->amount, 0.4f);
  slider.Set(3);
  EXPECT_FLOAT_EQ(slider.filledImage->amount, 1);
  EXPECT_EQ(changes, 1);
}

}  // namespace
