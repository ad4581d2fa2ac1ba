// Small views that move, fill or cover.
#include "engine/motion/animator.h"
#include "engine/ui/image.h"
#include "engine/ui/layout.h"
#include "engine/ui/particle_emitter.h"
#include "game/core/basics/global_event.h"
#include "game/ui/motion/animator_extensions.h"
#include "game/ui/motion/game_ui_anim.h"
#include "game/ui/motion/idle_motion.h"
#include "game/ui/motion/particle_fly_effect.h"
#include "game/ui/motion/path_tool.h"
#include "game/ui/motion/scene_object_animation_extension.h"
#include "game/ui/widgets/adaptive_bg.h"
#include "game/ui/widgets/layout_extensions.h"
#include "game/ui/widgets/ui_progress_bar.h"
#include "tests/game/ui/ui_test.h"

namespace {

// Checks small motion and layout views by building them from markup, stepping frames and comparing
// places, sizes and colours. The expected numbers follow from the markup of each test together
// with the screen and the frame rate, so a change of either shows up here. The helpers for
// animators, lists and curves are tested on their results alone, the last two without any scene.
class MotionViewsTest : public UITest {
 protected:
  SceneObject& Show(const std::string& text) {
    AddTemplate("shown", text);
    return *Instantiate("shown", manager.UIRoot()->Owner());
  }
};

TEST_F(MotionViewsTest, AnElementSlidesInAndOut) {
  SceneObject& element =
      Show(R"(<Object offset="0, 50"><component type="GameUIAnim" animType="MoveDown"/></Object>)");
  const auto height = [&] { return element.LocalPosition().y; };
  // Its place of rest is 50, and it starts 1000 above that.
  EXPECT_FLOAT_EQ(height(), 1050);
  Frames(9);
  EXPECT_GT(height(), 60);
  // Switched off in the middle of the slide, it must be back at rest at once. The next slide then
  // ends at 50 again and not where this one was cut off.
  element.SetActive(false);
  EXPECT_FLOAT_EQ(height(), 50);
  element.SetActive(true);
  EXPECT_FLOAT_EQ(height(), 1050);
  Frames(20);
  EXPECT_FLOAT_EQ(height(), 50);
  GlobalEvent::DispatchEvent(UIAnimEvent::Hide);
  Frames(20);
  EXPECT_FLOAT_EQ(height(), 1050);
  GlobalEvent::DispatchEvent(UIAnimEvent::Show);
  Frames(20);
  EXPECT_FLOAT_EQ(height(), 50);
}

TEST_F(MotionViewsTest, WithAllAxesADecorationTurnsAboutZ) {
  SceneObject& element = Show(
      R"(<Object><component type="CCRotate" speed="60" m_Rotate_X="true" m_Rotate_Y="true" m_Rotate_Z="true"/></Object>)");
  // At 60 degrees a second, 60 frames make one second and so 60 degrees. The tolerance of 1.5
  // leaves room for one frame, which is one degree.
  Frames(60);
  const Vector3 angles = element.LocalRotation().EulerAngles();
  EXPECT_NEAR(angles.x, 0, 0.01f);
  EXPECT_NEAR(angles.y, 0, 0.01f);
  EXPECT_NEAR(angles.z, 60, 1.5f);
}

TEST_F(MotionViewsTest, ABarTakesItsFullColourWhenItArrives) {
  SceneObject& bar = Show(
      R"(<Object size="200, 20"><component type="UIProgressBar" progressImage="fill" FullColor="#00FF00" InprogressColor="#FF0000"/>
    <Image name="fill" anchor="fill"/></Object>)");
  const Image& fill = *bar.Find("fill")->Get<Image>();
  bar.Get<UIProgressBar>()->SetProgress(0.5f);
  EXPECT_FLOAT_EQ(fill.Owner()->Rect()->Width(), 100);
  // The goal is just short of 1 but must count as full, or the bar would keep the colour of a bar
  // in progress. Its width, 200 times 0.99995, is 199.99 and within the tolerance.
  bar.Get<UIProgressBar>()->UpdateProgress(0.99995f, 0.2f, Ease::Linear);
  // Half of the 0.2 seconds, which are 12 frames. Still on its way, the bar is red.
  Frames(6);
  EXPECT_EQ(fill.color.r, 1);
  Frames(10);
  EXPECT_EQ(fill.color.g, 1);
  EXPECT_NEAR(fill.Owner()->Rect()->Width(), 200, 0.1f);
}

TEST_F(MotionViewsTest, ParticlesAreDrawnToATargetOneByOne) {
  // A lifetime of 9 seconds outlasts the 97 frames of this test, so no particle can vanish by age
  // and end the effect too early.
  SceneObject& burst = Show(R"(<ParticleEmitter count="10" interval="0" lifetime="9, 9" startSpeed="100, 100">
    <component type="ParticleFlyEffect" _particleCount="10" _duration="0.1" _target="target"/>
    <Object name="target" offset="0, 500"/></ParticleEmitter>)");
  ParticleEmitter& particles = *burst.Get<ParticleEmitter>();
  int ended = 0;
  particles.onLastFinished.Add([&] { ++ended; });
  burst.Get<ParticleFlyEffect>()->Play();
  Frames(32);
  EXPECT_EQ(particles.Positions().size(), 10u);
  Frames(25);  // some way into their flight
  const std::vector<Vector2> places = particles.Positions();
  // The first has arrived while the last is still far below: they leave one after another, not
  // together. The end is told only when the last one is there, and once.
  EXPECT_NEAR(places.front().y, 500, 1);
  EXPECT_LT(places.back().y, 300);
  EXPECT_EQ(ended, 0);
  Frames(40);
  EXPECT_EQ(ended, 1);
  EXPECT_FALSE(particles.IsPlaying());
}

TEST_F(MotionViewsTest, ABackgroundCoversTheScreen) {
  SceneObject& background =
      Show(R"(<Object size="2000, 1000"><component type="AdaptiveBg" updateTime="FirstFrame"/></Object>)");
  Frames(2);
  // The screen is 886 by 1920. The larger of 886/2000 and 1920/1000 is 1.92, and scaling both
  // sides by it covers the screen without distortion.
  EXPECT_EQ(background.Rect()->Size(), (Vector2{3840, 1920}));
  background.Rect()->sizeDelta = {100, 1000};
  Frames(2);
  EXPECT_EQ(background.Rect()->Size(), (Vector2{100, 1000}));  // only in its first frame
  background.Get<AdaptiveBg>()->AdaptBg(*background.Rect());
  // Here the width decides: 886/100 is 8.86, more than 1920/1000, so the height becomes 8860.
  EXPECT_FLOAT_EQ(background.Rect()->Width(), 886);
  EXPECT_FLOAT_EQ(background.Rect()->Height(), 8860);
}

TEST_F(MotionViewsTest, FadesAddWhatTheyNeedAndEndOnce) {
  SceneObject& element = Show("<Object/>");
  int ended = 0;
  // The object has no canvas group, so the fade has to add one. It must be transparent at once,
  // before the first frame, or the element would flash.
  SceneObjectAnimationExtension::FadeIn(&element, 0.1f, [&] { ++ended; });
  EXPECT_EQ(element.Get<CanvasGroup>()->alpha, 0);
  Frames(10);
  EXPECT_EQ(element.Get<CanvasGroup>()->alpha, 1);
  EXPECT_EQ(ended, 1);
}

TEST_F(MotionViewsTest, AddedEventsComeInTheOrderOfTime) {
  Animator& animator = *Show("<Object/>").Add<Animator>();
  animator.SetController(AnimatorController::Parse(
      "test",
      R"(<Animations><Clip name="jump" length="0.5"><Event time="0.3" call="Land"/></Clip></Animations>)"));
  AnimatorExtensions::AddEvent(animator, "jump", "Leave", 0.1f);
  // A clip that doesn't exist is passed over: the count below stays at two.
  AnimatorExtensions::AddEvent(animator, "none", "Leave", 0.1f);
  const AnimationClip* clip = AnimatorExtensions::GetClip(&animator, "jump");
  ASSERT_EQ(clip->events.size(), 2u);
  // Added last but with the time 0.1, it stands before the event at 0.3 from the markup.
  EXPECT_EQ(clip->events[0].operation, "Leave");
  AnimatorExtensions::CleanAllEvent(animator);
  // The clip fetched earlier is emptied too, so what was returned is the animator's own clip and
  // not a copy.
  EXPECT_TRUE(clip->events.empty());
  EXPECT_FALSE(AnimatorExtensions::GetClip(&animator, "none"));
}

TEST_F(MotionViewsTest, ARowIsAsWideAsWhatItShows) {
  const SceneObject& row = Show(R"(<HorizontalLayout padding="10, 0, 10, 0" spacing="5" fitWidth="false">
    <Object size="100, 10"/><Object size="100, 10"/><Object size="100, 10" active="false"/><Object size="100, 10"/></HorizontalLayout>)");
  // Two paddings of 10, three visible children of 100 and two gaps of 5 make 330. The hidden child
  // adds neither its width nor a gap.
  EXPECT_FLOAT_EQ(HorizontalLayoutGroupExtensions::GetWidth(*row.Get<HorizontalLayout>()), 330);
}

TEST(ListExtensions, PutsTheChosenFirst) {
  const auto isEven = [](int number) { return number % 2 == 0; };
  // Both groups keep their order: 2 before 4, then 1 before 3.
  EXPECT_EQ(ListExtensions::SortHeadList(std::vector{1, 2, 3, 4}, isEven), (std::vector{2, 4, 1, 3}));
}

TEST(PathTool, BendsToTheLeftBetweenItsEnds) {
  const std::vector<Vector3> path = PathTool::Bezier2Path({0, 0}, {100, 0}, 4, 0.5f, 40);
  ASSERT_EQ(path.size(), 4u);
  EXPECT_EQ(path.front(), Vector3(0, 0));
  // The control point lies halfway along and 40 to the left, at (50, 40). At t = 0.5 the curve is
  // at half of it plus a quarter of each end, which gives (50, 20).
  EXPECT_EQ(path[2], Vector3(50, 20));
  EXPECT_EQ(path.back(), Vector3(100, 0));
  // A single point is the end, not the start, so whoever follows the path still arrives.
  EXPECT_EQ(PathTool::Bezier2Path({0, 0}, {100, 0}, 1, 0.5f, 40), std::vector{Vector3(100, 0)});
  // Equal ends have no direction to bend away from. The path must then stay on the spot instead of
  // dividing by a length of zero.
  EXPECT_EQ(PathTool::Bezier2Path({7, 7}, {7, 7}, 2, 0.5f, 40), (std::vector{Vector3(7, 7), Vector3(7, 7)}));
}

}  // namespace
