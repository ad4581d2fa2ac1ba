/*
 * Plays animations parsed from short XML texts and checks the fields they write, the events they
 * raise and the states they move to. Time passes only through Advance, so each pose can be worked
 * out from the curves. Events call operations by name on the animated object, where Radio collects
 * them in a shared string and Swapper replaces the controller in the middle of playing.
 */
#include "engine/motion/animator.h"

#include <gtest/gtest.h>

#include "engine/base/type_info.h"
#include "engine/loop/frame.h"
#include "engine/scene/operation.h"
#include "engine/scene/scene_object.h"

static std::string heard;
class Radio : public Component {
 public:
  float volume = 0;
  void Hear(std::string what) { heard += what; }
  COMPONENT(Component, volume)
};
REGISTER_TYPE(Radio)
OPERATIONS(Radio, Hear)

class Swapper : public Component {
 public:
  Ref<AnimatorController> next;
  void Swap() {
    // Hands the controller over once; a later call finds next empty and does nothing.
    if (next) Owner()->Get<Animator>()->SetController(std::exchange(next, {}));
  }
  COMPONENT(Component)
};
REGISTER_TYPE(Swapper)
OPERATIONS(Swapper, Swap)

class AnimatorTest : public testing::Test {
 protected:
  // The members below are set up before this body runs, so the object already exists here. The
  // child "part" is what the track with of="part" looks for.
  AnimatorTest() {
    heard.clear();
    object->Add<Radio>();
    SceneObject::Create("part", object.Get());
    animator = object->Add<Animator>();
  }
  ~AnimatorTest() override { EndAllFrames(); }
  // The slopes given with the keys equal the rise between them, 10 and 1 in a second, so both
  // curves of "open" are straight lines. Its three events lie at the start, the middle and the
  // very end.
  Ref<AnimatorController> controller = AnimatorController::Parse("t", R"(
    <Animations default="idle">
      <Clip name="idle"><Track field="y" curve="0:1, 1:1"/></Clip>
      <Clip name="open" length="1">
        <Track of="part" field="x" curve="0:0:10:10, 1:10:10:10"/>
        <Track field="Radio.volume" curve="0:0:1:1, 1:1:1:1"/>
        <Event time="0" call="Hear" argument="a"/>
        <Event time="0.5" call="Hear" argument="b"/>
        <Event time="1" call="Hear" argument="c"/>
      </Clip>
    </Animations>)");
  Ref<SceneObject> object = SceneObject::Create("o");
  Ref<Animator> animator;
};

TEST_F(AnimatorTest, WritesFieldsAndRaisesEachEventOnce) {
  animator->SetController(controller);
  animator->Play("open");
  // A quarter of the clip: x = 10 * 0.25 = 2.5 and the volume 0.25. The event at time 0 must be
  // raised by this first step and not be skipped as already past.
  animator->Advance(0.25f);
  EXPECT_EQ(object->Find("part")->LocalPosition().x, 2.5f);
  EXPECT_EQ(object->Get<Radio>()->volume, 0.25f);
  EXPECT_EQ(heard, "a");
  animator->Advance(0.25f);
  animator->Advance(0.25f);
  // Leaps far beyond the end and still raises "c" at time 1. The step after it raises nothing
  // again.
  animator->Advance(5);
  animator->Advance(1);
  EXPECT_EQ(heard, "abc");
  EXPECT_FALSE(animator->IsPlaying("open"));
  // An unknown name is passed over without an error.
  animator->Play("nothing");
  // Starts halfway, so x is 5 as soon as the pose is written, without any time passing.
  animator->Play("open", 0, 0.5f);
  animator->Advance(0);  // the pose at once
  EXPECT_EQ(object->Find("part")->LocalPosition().x, 5);
}

TEST_F(AnimatorTest, ForgetsItsStateWhenTheObjectIsDeactivated) {
  animator->SetController(controller);
  animator->Play("open");
  // Disabling only the component keeps the state; deactivating the whole object goes back to the
  // default "idle".
  animator->SetEnabled(false);
  animator->SetEnabled(true);
  EXPECT_TRUE(animator->IsPlaying("open"));
  object->SetActive(false);
  object->SetActive(true);
  EXPECT_TRUE(animator->IsPlaying("idle"));
}

TEST_F(AnimatorTest, AClipMaySwitchItsOwnObjectOff) {
  animator->SetController(
      AnimatorController::Parse("t", R"(<Animations default="hide"><Clip name="hide" length="1">
    <Track field="active" curve="0:1, 1:0"/><Track field="x" curve="0:0, 1:8"/><Track field="y" curve="0:0, 1:8"/>
    </Clip></Animations>)"));
  // At time 1 the "active" track switches the object off while the tracks for x and y are still in
  // the same pose, so the animator is deactivated in the midst of its own writing.
  animator->Advance(1);
  EXPECT_FALSE(object->IsActive());
  object->SetActive(true);
  EXPECT_TRUE(animator->IsPlaying("hide"));  // from its start
}

TEST_F(AnimatorTest, AnEventMayChangeTheController) {
  animator->SetController(
      AnimatorController::Parse("t", R"(<Animations default="turn"><Clip name="turn" length="1">
    <Event time="0.5" call="Swap"/><Event time="0.1" call="Hear" argument="again"/></Clip>
    <State name="turn" clip="turn" loop="true"/></Animations>)"));
  // Leaves the fixture's own reference empty, so the Swapper passes on the only one the test had.
  object->Add<Swapper>()->next = std::exchange(controller, {});
  // One step passes both events, which are listed out of order, and the loop's end at 1. The swap
  // at 0.5 comes in the middle of it, and the rest of the time must not bring "turn" back.
  animator->Advance(1.25f);
  EXPECT_TRUE(animator->IsPlaying("idle"));
}

TEST_F(AnimatorTest, GoesWhereItsParametersLead) {
  // Each state holds y at its own height, 1, 2 or 3, so the height tells which state is playing.
  // Conditions joined by a comma must all hold. A transition without "from" also leaves "walk",
  // and one without "when" waits for the end of its clip.
  animator->SetController(AnimatorController::Parse("t", R"(
    <Animations default="idle">
      <Parameter name="speed"/><Parameter name="calm" value="1"/><Parameter name="jump" trigger="true"/>
      <Clip name="idle"><Track field="y" curve="0:1, 1:1"/></Clip>
      <Clip name="walk"><Track field="y" curve="0:2, 1:2"/></Clip>
      <Clip name="leap" length="0.5"><Track field="y" curve="0:3, 0.5:3"/></Clip>
      <Transition from="idle" to="walk" when="speed > 0.5, !calm"/>
      <Transition from="walk" to="idle" when="speed &lt; 0.1"/>
      <Transition to="leap" when="jump"/>
      <Transition from="leap" to="idle"/>
    </Animations>)"));
  const auto heightAfter = [&](float seconds) {
    animator->Advance(seconds);
    return object->LocalPosition().y;
  };
  EXPECT_EQ(heightAfter(0.1f), 1);
  animator->Set("speed", 0.7f);
  EXPECT_EQ(heightAfter(0.1f), 1);  // still calm
  animator->Set("calm", 0);
  EXPECT_EQ(heightAfter(0.1f), 2);
  animator->Trigger("jump");
  // Keeps "idle" from leading straight back to "walk" after the leap, as speed is still 0.7.
  animator->Set("calm", 1);
  EXPECT_EQ(heightAfter(0.3f), 3);
  // Taking the transition uses the trigger up, or it would leap again and again.
  EXPECT_EQ(animator->Value("jump"), 0);  // once
  // 0.6 seconds are past the clip's 0.5, but this step still shows the last pose; the next one
  // leaves for "idle".
  EXPECT_EQ(heightAfter(0.3f), 3);
  EXPECT_EQ(heightAfter(0.1f), 1);  // by itself
  // Setting a parameter that the controller doesn't have must not throw.
  animator->Set("unknown", 1);
}
