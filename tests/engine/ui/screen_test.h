// A test with a screen of 886 x 1575 pixels, one for each authored unit, that fingers can touch.
#pragma once
#include <gtest/gtest.h>

#include "engine/base/text.h"
#include "engine/device/screen.h"
#include "engine/draw/font.h"
#include "engine/draw/text_layout.h"
#include "engine/input/input.h"
#include "engine/loop/frame.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "engine/ui/style.h"
#include "tests/source_folder.h"

// Show builds the screen, Find, Get and PlaceOf look things up on it, and the finger methods feed
// input. Positions are world coordinates with y growing upwards, the same for fingers and for
// PlaceOf, so a place that was read can be touched directly.
class ScreenTest : public testing::Test {
 protected:
  ScreenTest() {
    EndAllFrames();
    Screen::SetSize({886, 1575});
    Fonts::Load(SourceFile("/build/content/fonts"));
    Style::Load(SourceFile("/content/style/style.json"));
    ForgetTexts();
  }
  ~ScreenTest() override {
    EndAllFrames();
    Fonts::Unload();
  }

  // Puts what the text describes on the screen.
  void Show(const std::string& text) {
    // The text goes inside a root that has the canvas and the event system, so tests describe just
    // the content. It must be well-formed markup without a root of its own.
    described = Template::Parse("test", R"(<Object name="screen" size="886, 1575"><component type="Canvas"/>
      <component type="EventSystem"/>)" + text +
                                            "</Object>");
    // Errors in the markup fail the test without ending it, so all of them are reported.
    for (const std::string& error : described->errors) ADD_FAILURE() << error;
    screen = Instantiate(described->Roots().front().Get(), nullptr);
    Frames(1);
  }
  static void Frames(int count) {
    for (int i = 0; i < count; ++i) RunFrame(1.0 / 60);
  }
  // The name must exist on the screen, since the result is dereferenced unchecked; Get needs the
  // component as well.
  SceneObject& Find(const std::string& name) const { return *screen->Find(name); }
  template <class T>
  T& Get(const std::string& name) const {
    return *Find(name).Get<T>();
  }
  Rect PlaceOf(const std::string& name) const { return Find(name).Rect()->WorldBounds(); }
  Vector2 Middle(const std::string& name) const { return PlaceOf(name).Center(); }

  static void Press(Vector2 place, int finger = 0) { Feed(InputEvent::FingerDown, place, finger); }
  static void Move(Vector2 place, int finger = 0) { Feed(InputEvent::FingerMove, place, finger); }
  static void Release(Vector2 place, int finger = 0) { Feed(InputEvent::FingerUp, place, finger); }
  static void Tap(Vector2 place) {
    Press(place);
    Release(place);
  }
  void Tap(const std::string& name) { Tap(Middle(name)); }
  // Moves at an even speed and holds still before the release.
  static void Drag(Vector2 from, Vector2 way, int frames = 10, int rest = 0) {
    Press(from);
    for (int i = 1; i <= frames; ++i) Move(from + way * (float(i) / float(frames)));
    Frames(rest);
    Release(from + way);
  }

  Ref<Template> described;
  Ref<SceneObject> screen;

 private:
  // The frame after each event lets it take effect before the next one is fed, so a test can look
  // at the result right after a touch.
  static void Feed(InputEvent::Kind kind, Vector2 place, int finger) {
    Input::Feed({kind, finger, place});
    Frames(1);
  }
};
