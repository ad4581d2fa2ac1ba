/*
 * Runs single frames by hand and checks in which order things happen in them. Components,
 * routines, tasks and tweens add a word to one shared string, which Take returns and empties. The
 * first test opens a real offscreen application to cover a whole frame from input to drawing. The
 * others need no window and look at components that come and go, at errors, and at a change of
 * time zone.
 */
#include "engine/loop/frame.h"

#include <gtest/gtest.h>

#include <functional>

#include "engine/base/date_time.h"
#include "engine/base/task.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/device/window.h"
#include "engine/input/input.h"
#include "engine/loop/application.h"
#include "engine/loop/run_options.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/event_system.h"
#include "engine/ui/graphic.h"
#include "engine/ui/layout.h"
#include "tests/source_folder.h"

static std::string steps;  // what happened, in its order
static void Note(const std::string& step) { steps += step + " "; }
static std::string Take() { return std::exchange(steps, {}); }

// Notes all that a frame does to it.
class Witness : public Graphic, public PointerDownHandler {
 public:
  // Listed under OPERATIONS below, so an animation event can call it by its name.
  void Hear(std::string what) { Note(what); }
  void OnPointerDown(PointerEvent&) override { Note("press"); }
  void Draw(Batch2D&, const DisplayItem&) override { Note("draw"); }
  COMPONENT(Graphic)

 protected:
  void OnStart() override { Note("start"); }
  void OnFixedUpdate() override { Note("fixed"); }
  void OnUpdate() override { Note("update"); }
  void OnLateUpdate() override { Note("late"); }
  void OnRectChanged() override { Note("layout"); }
  void OnDisabled() override { Note("disabled"); }
  void OnDestroyed() override { Note("destroyed"); }
};
REGISTER_TYPE(Witness)
OPERATIONS(Witness, Hear)

// Does in its updates what a test tells it.
class Actor : public Component {
 public:
  std::function<void()> act;
  COMPONENT(Component)

 protected:
  void OnUpdate() override {
    // Noted before acting, so the name appears even when the action throws.
    Note(Owner()->name);
    // The action is taken out before it is called: it runs once, even if it throws.
    if (act) std::exchange(act, {})();
  }
};
REGISTER_TYPE(Actor)

static Routine EndWithTheFrame(SceneObject* object) {
  co_await EndOfFrame();
  Note("end");
  object->Destroy();
}
static Routine WaitAFrame() {
  co_await Frames(1);
  Note("routine");
}
static Task<> ContinueInAFrame() {
  co_await Frames(1);
  Note("task");
}

TEST(FramePicture, RunsItsStepsInOrder) {
  GameFolders().readOnly = SourceFile("/build/content");
  Options() = {.isOffscreen = true, .dataFolder = testing::TempDir() + "frame", .width = 886, .height = 1575};
  Application::Open();
  const Ref<SceneObject> screen = SceneObject::Create("screen");
  screen->Add<RectTransform>();
  screen->Add<Canvas>();
  screen->Add<EventSystem>();
  const Ref<SceneObject> object = SceneObject::Create("object", screen.Get());
  object->Add<RectTransform>();
  Witness* witness = object->Add<Witness>();
  // Drops what building the scene noted, so that only the frame itself is compared.
  steps.clear();

  // All of it waits for the next frame, asked for in another order.
  witness->StartRoutine(EndWithTheFrame(object.Get()));
  ContinueInAFrame().Forget();
  witness->StartRoutine(WaitAFrame());
  object->Add<Animator>()->SetController(AnimatorController::Parse(
      "t",
      R"(<Animations default="a"><Clip name="a" length="9"><Event time="0" call="Hear" argument="animator"/></Clip></Animations>)"));
  // Even with no delay it waits for the tweens' turn in the next frame and doesn't run here.
  Tween::After(object.Get(), 0, [] { Note("tween"); });
  // The middle of the 886 by 1575 screen, where the object lies. "press" comes before "update", so
  // updates already see the input of their own frame.
  Input::Feed({InputEvent::FingerDown, 0, {443, 787}});
  RunFrame(0.03);
  const std::string draw = Window::Mode() == WindowMode::None ? "" : "draw ";  // where the machine can
  // The 0.03 seconds hold one fixed step, hence a single "fixed".
  EXPECT_EQ(Take(), "start press fixed update tween routine task animator late layout " + draw +
                        "end disabled destroyed ");
  // The reference turns empty by itself once its object is destroyed.
  EXPECT_FALSE(object);

  // The application, options and folders are global, and the tests after this one expect none of
  // them.
  Application::Close();
  Options() = {};
  GameFolders() = {};
}

// Fails wherever the interface asks it something.
class Faulty : public Graphic {
 public:
  void Draw(Batch2D&, const DisplayItem&) override {}
  // Thrown while the interface is gathered for display, whereas the error of PreferredSize comes
  // when a layout asks for a size.
  void Display(DisplayNode&) override { throw std::runtime_error("no place"); }
  Vector2 PreferredSize(float) const override { throw std::runtime_error("no size"); }
  COMPONENT(Graphic)
};
REGISTER_TYPE(Faulty)

class FrameTest : public testing::Test {
 protected:
  FrameTest() {
    EndAllFrames();
    steps.clear();
  }
  ~FrameTest() override { EndAllFrames(); }
  static Ref<Actor> Act(const char* name) { return SceneObject::Create(name)->Add<Actor>(); }
};

TEST_F(FrameTest, ComponentsMayComeAndGoMeanwhile) {
  const Ref<Actor> a = Act("a"), b = Act("b"), c = Act("c"), d = Act("d");
  RunFrame(0.01);
  EXPECT_EQ(Take(), "a b c d ");
  // Destroyed b is passed over at once. Switching c off and on puts it at the end of the order,
  // where this frame no longer reaches it, and the new e waits too. So this frame runs "a d", and
  // the next one "a d c e".
  a->act = [=] {
    b->Owner()->Destroy();
    c->SetEnabled(false);
    c->SetEnabled(true);  // now the last one
    Act("e");
  };
  RunFrame(0.01);
  EXPECT_EQ(Take(), "a d ");
  RunFrame(0.01);
  EXPECT_EQ(Take(), "a d c e ");
  // The others still get their update after a has thrown.
  a->act = [] { throw std::runtime_error("an error ends nothing but this one"); };
  RunFrame(0.01);
  EXPECT_EQ(Take(), "a d c e ");
}

TEST_F(FrameTest, DeactivationEndsRoutinesAndLeavesTweens) {
  const Ref<Actor> a = Act("a"), b = Act("b");
  a->StartRoutine(WaitAFrame());
  b->StartRoutine(WaitAFrame());
  Tween::After(a->Owner(), 0, [] { Note("tween"); });
  // Deactivating the object ends a's routine, but disabling only the component leaves b's running.
  // Hence one "routine", and the tween runs although its object is inactive.
  a->Owner()->SetActive(false);
  b->SetEnabled(false);  // its object is still there
  RunFrame(0.01);
  EXPECT_EQ(Take(), "tween routine ");
}

TEST_F(FrameTest, AFaultyGraphicEndsNoFrame) {
  const Ref<SceneObject> screen = SceneObject::Create("screen");
  screen->Add<RectTransform>();
  screen->Add<Canvas>();
  screen->Add<EventSystem>();
  const Ref<SceneObject> object = SceneObject::Create("faulty", screen.Get());
  object->Add<RectTransform>();
  object->Add<Faulty>();
  // Makes the layout ask the graphic for its preferred size, which throws.
  object->Add<SizeFitter>();
  Act("a");
  RunFrame(0.01);
  // A touch in the second frame makes the event system search among graphics, one of which never
  // got a place.
  Input::Feed({InputEvent::FingerDown, 0, {443, 787}});
  EXPECT_NO_THROW(RunFrame(0.01));
  // One "a" for each of the two frames: the updates went on.
  EXPECT_EQ(Take(), "a a ");
}

TEST_F(FrameTest, WhoComesBackFromAJourneyHasTheTimeOfHerZone) {
  const DateTime noon(2026, 3, 1, 12);
  setenv("TZ", "UTC0", 1);
  RunFrame(0.01, {.gainedFocus = true});
  EXPECT_EQ(noon.ToLocal().Hour(), 12);
  // POSIX zones count westwards, so "-9" lies nine hours ahead of UTC and noon becomes 21.
  setenv("TZ", "JST-9", 1);
  // The new zone is taken over in a frame that reports regained focus; setting the variable alone
  // isn't relied on.
  RunFrame(0.01, {.gainedFocus = true});
  EXPECT_EQ(noon.ToLocal().Hour(), 21);
  unsetenv("TZ");
  // Runs once more so that the machine's own zone is back for later tests.
  RunFrame(0.01, {.gainedFocus = true});
}
