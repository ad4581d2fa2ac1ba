/*
 * Feeds touches, text and keys into the input and checks what reaches the objects of a scene.
 * Probes write each event they hear into one shared string, so a test compares the order of events
 * across several objects at once. Scenes are given as text, and the helpers of the base class
 * press, move and release at places on the screen. The later tests put sliders, lists, input
 * fields, dropdowns and toggles through the same path, from a finger to a changed value.
 */
#include "engine/ui/event_system.h"

#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/ui/button.h"
#include "engine/ui/dropdown.h"
#include "engine/ui/input_field.h"
#include "engine/ui/scroll_view.h"
#include "engine/ui/slider.h"
#include "tests/engine/ui/screen_test.h"

static std::string said;  // what all probes heard

class PointerProbe : public Component,
                     public PointerDownHandler,
                     public PointerUpHandler,
                     public PointerClickHandler {
 public:
  void OnPointerDown(PointerEvent&) override { Say("down"); }
  void OnPointerUp(PointerEvent&) override { Say("up"); }
  void OnPointerClick(PointerEvent&) override { Say("click"); }
  COMPONENT(Component)

 private:
  void Say(const char* what) { said += Owner()->name + ":" + what + " "; }
};
// The scene texts name the probe by its type, so the type has to be registered.
REGISTER_TYPE(PointerProbe)

class DragProbe : public Component, public BeginDragHandler, public DragHandler, public EndDragHandler {
 public:
  void OnBeginDrag(PointerEvent&) override { said += Owner()->name + ":begin "; }
  void OnDrag(PointerEvent&) override {
    // Several moves in a row are written as one word, so the expected text doesn't depend on how
    // many there were.
    if (!said.ends_with("drag ")) said += Owner()->name + ":drag ";
  }
  void OnEndDrag(PointerEvent&) override { said += Owner()->name + ":end "; }
  COMPONENT(Component)
};
REGISTER_TYPE(DragProbe)

namespace {

class EventSystemTest : public ScreenTest {
 protected:
  // The string outlives each test, so what an earlier one left there must go.
  EventSystemTest() { said.clear(); }
  // Hands over what was heard and empties it, so each check sees only the events since the last
  // one.
  static std::string Take() { return std::exchange(said, {}); }
  // The hits come with the topmost first; an empty name means that nothing was hit.
  static std::string Hit(Vector2 point) {
    std::vector<UiHit> hits;
    EventSystem::Raycast(point, hits);
    return hits.empty() ? "" : hits.front().object->name;
  }
};

TEST_F(EventSystemTest, HitsWhatThePlayerSees) {
  Show(R"(
    <TouchArea name="back" anchor="fill"/>
    <Object name="raised" anchor="topLeft" size="300, 300"><component type="Canvas" overrideSorting="true" order="5"/>
      <TouchArea name="top" anchor="fill"/></Object>
    <TouchArea name="later" anchor="topLeft" size="300, 300"/>
    <Object name="window" anchor="bottomLeft" size="200, 200"><component type="RectMask"/>
      <TouchArea name="cut" size="400, 400"/></Object>
    <Object name="ghost" anchor="bottomRight" size="200, 200"><component type="CanvasGroup" blocksInput="false"/>
      <TouchArea name="through" anchor="fill"/></Object>
    <Object name="faint" anchor="topRight" size="200, 200"><component type="CanvasGroup" alpha="0"/>
      <TouchArea name="invisible" anchor="fill"/></Object>
    <Object name="turned" size="200, 20" rotation="0, 0, 90"><TouchArea name="bar" anchor="fill"/></Object>)");
  EXPECT_EQ(Hit({100, 1500}), "top");  // a canvas of a higher order, though it comes earlier
  EXPECT_EQ(Hit({100, 100}), "cut");
  EXPECT_EQ(Hit({250, 100}), "back");  // the mask ends there
  // The group in this corner blocks no input, so the touch goes on to what lies behind it.
  EXPECT_EQ(Hit({800, 100}), "back");
  EXPECT_EQ(Hit({800, 1500}), "invisible");  // transparency alone lets nothing through
  // A quarter turn makes the bar 20 wide and 200 high: 90 above the middle is inside it, 90 to the
  // side is not.
  EXPECT_EQ(Hit({443, 787 + 90}), "bar");
  EXPECT_EQ(Hit({443 + 90, 787}), "back");
  Find("raised").SetActive(false);
  Frames(1);
  EXPECT_EQ(Hit({100, 1500}), "later");
  // The screen is 886 wide, so even the area that fills it ends before 900.
  EXPECT_EQ(Hit({900, 100}), "");
}

TEST_F(EventSystemTest, ClicksWherePressAndReleaseMeet) {
  Show(R"(<TouchArea name="a" anchor="topLeft" size="300, 300"><component type="PointerProbe"/>
            <TouchArea name="child" size="100, 100"/></TouchArea>
          <TouchArea name="b" anchor="topRight" size="300, 300"><component type="PointerProbe"/></TouchArea>)");
  // The child has no probe of its own, so its parent hears the touch.
  Tap("child");
  EXPECT_EQ(Take(), "a:down a:up a:click ");
  Press(Middle("a"));
  Move(Middle("b"));
  Release(Middle("b"));
  // The release goes to the object that was pressed, not to the one under the finger, and b hears
  // nothing at all.
  EXPECT_EQ(Take(), "a:down a:up ");
  // Two fingers are two presses.
  Press(Middle("a"), 1);
  Press(Middle("b"), 2);
  Release(Middle("b"), 2);
  Release(Middle("a"), 1);
  EXPECT_EQ(Take(), "a:down b:down b:up b:click a:up a:click ");
}

TEST_F(EventSystemTest, ASwipeOverAButtonIsNoClick) {
  Show(R"(<TouchArea name="list" anchor="fill"><component type="DragProbe"/>
            <TouchArea name="buy" size="300, 300"><component type="PointerProbe"/></TouchArea></TouchArea>)");
  Drag(Middle("buy"), {0, 60});
  // Once the finger has gone far enough the list takes over. The button gets its up at that
  // moment, before the drag begins, and no click follows.
  EXPECT_EQ(Take(), "buy:down buy:up list:begin list:drag list:end ");
  Drag(Middle("buy"), {0, 5});  // a finger is never quite still
  EXPECT_EQ(Take(), "buy:down buy:up buy:click ");
  // It ends while the object under the finger goes away.
  Press(Middle("buy"));
  Find("buy").Destroy();
  Move(Middle("list") + Vector2{0, 100});
  Release(Middle("list"));
  // A destroyed object hears no up, but the list above it still gets a whole drag from begin to
  // end.
  EXPECT_EQ(Take(), "buy:down list:begin list:drag list:end ");
}

TEST_F(EventSystemTest, ButtonsFollowTheirGroup) {
  Show(R"(<Object name="group" size="300, 300"><component type="CanvasGroup" interactable="false"/>
            <Button name="button" anchor="fill"><component type="TouchArea"/></Button></Object>)");
  int clicks = 0;
  Get<Button>("button").onClick.Add([&] { ++clicks; });
  Tap("button");
  EXPECT_EQ(clicks, 0);
  Get<CanvasGroup>("group").interactable = true;
  // The group's new state reaches the button with the next frame.
  Frames(1);
  Tap("button");
  EXPECT_EQ(clicks, 1);
}

TEST_F(EventSystemTest, TheFocusCanGoInTheMiddleOfATouch) {
  Show(R"(<TouchArea name="a" size="300, 300"><component type="PointerProbe"/></TouchArea>)");
  Press(Middle("a"));
  // Losing the focus ends the press with an up but without a click, though no finger was lifted.
  // The tap after the return must start afresh.
  RunFrame(1.0 / 60, {.lostFocus = true});
  EXPECT_EQ(Take(), "a:down a:up ");
  RunFrame(1.0 / 60, {.gainedFocus = true});
  Tap("a");
  EXPECT_EQ(Take(), "a:down a:up a:click ");
}

TEST_F(EventSystemTest, HearsTwoTapsWithinAFrame) {
  Show(R"(<TouchArea name="a" anchor="topLeft" size="300, 300"><component type="PointerProbe"/></TouchArea>
          <TouchArea name="b" anchor="topRight" size="300, 300"><component type="PointerProbe"/></TouchArea>)");
  // All four events wait in the queue before a single frame runs. Looking only at the finger's
  // state at the end of the frame would miss both taps.
  for (const char* name : {"a", "b"})
    for (const InputEvent::Kind kind : {InputEvent::FingerDown, InputEvent::FingerUp})
      Input::Feed({kind, 0, Middle(name)});
  Frames(1);
  EXPECT_EQ(Take(), "a:down a:up a:click b:down b:up b:click ");
}

TEST_F(EventSystemTest, SlidersFollowTheFinger) {
  Show(R"(<Slider name="slider" size="400, 60" maximum="100" wholeNumbers="true"><component type="TouchArea"/>
            <Object name="way" anchor="fill"><TouchArea name="handle" size="60, 60"/></Object></Slider>)");
  Slider& slider = Get<Slider>("slider");
  std::string values;
  slider.onChanged.Add([&](float value) { values += Format("{0} ", int(value)); });
  const Vector2 left = Middle("slider") - Vector2{200, 0};
  // The slider is 400 wide, so 100 from its left end is a quarter of 100, which is 25. One pixel
  // further is 25.25, still 25 as a whole number, and raises no second notice. Far outside the
  // value stops at the maximum.
  Press(left + Vector2{100, 0});
  Move(left + Vector2{101, 0});
  Move(left + Vector2{900, 0});  // far outside
  Release(left + Vector2{900, 0});
  EXPECT_EQ(values, "25 100 ");
  EXPECT_EQ(slider.value, 100);
}

TEST_F(EventSystemTest, AListScrollsUnderAFingerThatCrossesASlider) {
  Show(R"(<TouchArea name="list" size="400, 400"><component type="ScrollView" content="rows"/>
            <Object name="rows" anchor="acrossTop" height="900"><Slider name="slider" anchor="top" size="400, 60" value="0.5">
              <component type="TouchArea"/></Slider></Object></TouchArea>)");
  const Vector2 from = Middle("slider") + Vector2{100, 0};
  Press(from);
  // The press is 300 along a slider of 400 and sets 0.75 at once, before it's known where the
  // finger will go.
  EXPECT_FLOAT_EQ(Get<Slider>("slider").value, 0.75f);
  // Each step goes ten times as far up as sideways, so the list claims the finger. The slider then
  // has to return to the 0.5 it had before the press.
  for (const float way : {30, 100, 200}) Move(from + Vector2{way / 10, way});
  EXPECT_FLOAT_EQ(Get<Slider>("slider").value, 0.5f);
  EXPECT_LT(Get<ScrollView>("list").Position().y, 0.9f);
  Release(from + Vector2{20, 200});
}

TEST_F(EventSystemTest, TheBackKeyEndsTypingAndNothingElse) {
  Show(R"(<InputField name="field" size="200, 80" maxLength="4"><component type="TouchArea"/></InputField>)");
  Tap("field");
  Input::Feed({.kind = InputEvent::Text, .text = "Mil"});
  // Only one more letter fits. The limit counts letters and not bytes, as ä alone takes two bytes
  // in UTF-8.
  Input::Feed({.kind = InputEvent::Text, .text = "äb"});
  Input::Feed({.kind = InputEvent::Back});
  Frames(1);
  EXPECT_EQ(Get<InputField>("field").Value(), "Milä");
  // The first press of the key is used up by the field, so the game doesn't see it. With no field
  // in focus the second one gets through.
  EXPECT_FALSE(InputField::Focused() || Input::BackWentDown());
  Input::Feed({.kind = InputEvent::Back});
  Frames(1);
  EXPECT_TRUE(Input::BackWentDown());
}

TEST_F(EventSystemTest, TheCursorFollowsWhatIsTyped) {
  Show(R"(<InputField name="field" size="300, 80"><component type="TouchArea"/>
      <Text name="text" anchor="fill" wraps="false"/><Area name="cursor" anchor="left" size="3, 40"/></InputField>)");
  Tap("field");
  float before = 0;
  // The blank is typed by itself because a width measured without blanks at the end would leave
  // the cursor where it was.
  for (const char* typed : {"Mi", " ", "la"}) {
    Input::Feed({.kind = InputEvent::Text, .text = typed});
    Frames(1);
    EXPECT_GT(PlaceOf("cursor").x, before + 3) << typed;
    before = PlaceOf("cursor").x;
  }
}

TEST_F(EventSystemTest, AMistakeWhileTypingEndsNoFrame) {
  Show(R"(<InputField name="field" size="200, 80"><component type="TouchArea"/></InputField>)");
  Tap("field");
  // The listener throws at each change. The frame must still finish, and the second text must
  // still arrive.
  Get<InputField>("field").onChanged.Add(
      [](const std::string&) { throw std::runtime_error("no such name"); });
  Input::Feed({.kind = InputEvent::Text, .text = "Mi"});
  Input::Feed({.kind = InputEvent::Text, .text = "la"});
  EXPECT_NO_THROW(Frames(1));
  EXPECT_EQ(Get<InputField>("field").Value(), "Mila");
}

TEST_F(EventSystemTest, AListOfChoicesOpensWhereThereIsRoom) {
  Show(
      R"(<Dropdown name="field" anchor="top" size="300, 80" options='["a", "b", "c"]'><component type="TouchArea"/>
      <TouchArea name="list" anchor="acrossBottom" pivot="0.5, 1" height="80"><component type="VerticalLayout" fitHeight="false"/>
        <component type="SizeFitter" height="true"/><Button name="option" size="300, 80"><component type="TouchArea"/></Button>
      </TouchArea></Dropdown>)");
  RectTransform& field = *Find("field").Rect();
  // At 0 the field touches the top of the screen and the list has room only below it. At -1400 the
  // field's lower edge is at 1575 - 80 - 1400 = 95, too little for a list of 240, so it has to
  // open upwards.
  for (const float offset : {0.0f, -1400.0f}) {
    field.anchoredPosition.y = offset;
    Tap("field");
    Frames(2);
    const Rect list = PlaceOf("list");
    // Three options of 80 each; the fitter takes the height from the rows and not from the 80 in
    // the text.
    EXPECT_FLOAT_EQ(list.height, 240);
    EXPECT_TRUE(list.y >= 0 && list.Top() <= 1575) << offset;
    // Closed again, so that the tap of the next round opens the list at the new place.
    Get<Dropdown>("field").Close();
    Frames(1);
  }
}

TEST_F(EventSystemTest, OneToggleOfAGroupIsOn) {
  Show(R"(<HorizontalLayout name="tabs" size="600, 100">
      <Toggle name="a" group="tabs" isOn="true" size="100, 100"><component type="TouchArea"/></Toggle>
      <Toggle name="b" group="tabs" size="100, 100"><component type="TouchArea"/></Toggle></HorizontalLayout>)");
  Tap("b");
  EXPECT_TRUE(Get<Toggle>("b").isOn && !Get<Toggle>("a").isOn);
  // A second tap on the one that is on must not leave the group without a choice.
  Tap("b");
  EXPECT_TRUE(Get<Toggle>("b").isOn);
}

}  // namespace
