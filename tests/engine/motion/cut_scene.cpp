/*
 * Plays cut scenes built from short templates by running frames of a tenth of a second, and checks
 * what their clips and markers did. Spoken clips and marker calls append to one shared string, so
 * a single comparison covers both what happened and in which order. Make has to come first, as it
 * clears that string and builds the scene; Bind then gives a track its target before Play.
 */
#include "engine/motion/cut_scene.h"

#include <gtest/gtest.h>

#include "engine/base/type_info.h"
#include "engine/loop/frame.h"
#include "engine/motion/animator.h"
#include "engine/scene/camera.h"
#include "engine/scene/operation.h"
#include "engine/scene/template.h"
#include "engine/space/camera_driver.h"

static std::string heard;

// A kind of clip of another area.
class SpokenClip : public CutSceneClip {
 public:
  std::string word;
  COMPONENT(CutSceneClip, word)

 protected:
  // Each hook that writes leaves its own sign: + begun, || held, > going on, - ended, and a dot
  // for released, which comes in place of the end when the cut scene is destroyed.
  void OnBegin() override { heard += "+" + word; }
  void OnStep(float seconds) override { last = seconds; }
  void OnHold(bool isHeld) override { heard += isHeld ? "||" : ">"; }
  void OnEnd() override { heard += "-" + word; }
  void OnRelease() override { heard += "." + word; }

 public:
  float last = 0;
};
REGISTER_TYPE(SpokenClip)

class Binder : public Component {
 public:
  void Hear(std::string what) { heard += what; }
  void JumpTo(float time) {
    if (std::exchange(canJump, false)) Owner()->Get<CutScene>()->SetTime(time);
  }
  void Leave() { Owner()->Destroy(); }
  bool canJump = true;
  COMPONENT(Component)
};
REGISTER_TYPE(Binder)
OPERATIONS(Binder, Hear, JumpTo, Leave)

class CutSceneTest : public testing::Test {
 protected:
  ~CutSceneTest() override { EndAllFrames(); }
  CutScene& Make(std::string_view inside) {
    heard.clear();
    text = Template::Parse(
        "t", "<CutScene length=\"4\"><component type=\"Binder\"/>" + std::string(inside) + "</CutScene>");
    EXPECT_EQ(text->errors, std::vector<std::string>());
    scene = Instantiate(text->Roots().front().Get(), nullptr)->Get<CutScene>();
    return *scene;
  }
  void Pass(double seconds) {
    // Rounding keeps a product slightly below a whole number from costing a frame.
    for (int i = 0; i < std::lround(seconds * 10); ++i) RunFrame(0.1, {});
  }
  Ref<Template> text;
  Ref<CutScene> scene;
  Ref<SceneObject> object = SceneObject::Create("o");
};

TEST_F(CutSceneTest, PlaysPausesAndJumps) {
  CutScene& played = Make(R"(
    <CutSceneTrack name="voice"><SpokenClip word="a"/><SpokenClip word="b" start="1" length="1"/>
                                <SpokenClip word="c" start="3"/></CutSceneTrack>
    <CutSceneTrack name="nobody"><SpokenClip word="never"/></CutSceneTrack>
    <CutSceneMarker time="0.5" call="Hear" argument="1"/><CutSceneMarker time="4" call="Hear" argument="3"/>
    <CutSceneMarker time="2.5" call="Hear" argument="2"/>)");
  EXPECT_TRUE(played.Bind("voice", object.Get()));
  EXPECT_FALSE(played.Bind("missing", object.Get()));
  played.Play();
  // A clip without a length lasts until the next one of its track, so a ends at 1 as b begins. The
  // track without a target stays silent.
  Pass(1.2);
  EXPECT_EQ(heard, "+a1-a+b");
  EXPECT_NEAR(played.Time(), 1.2f, 0.001f);
  played.Pause();
  Pass(1);
  played.speed = 0.5f;
  played.Play();
  // At half speed 0.4 seconds add 0.2.
  Pass(0.4);
  EXPECT_NEAR(played.Time(), 1.4f, 0.001f);
  EXPECT_EQ(heard, "+a1-a+b||>");
  played.SetTime(9);  // past what lies between
  EXPECT_EQ(played.Time(), 4);
  // The jump was cut to the length of 4. The marker at 2.5 is passed over, but the one at 4, where
  // it lands, is heard.
  Pass(0.1);
  EXPECT_EQ(heard, "+a1-a+b||>-b+c3");
  EXPECT_FALSE(played.IsPlaying());
  played.SetTime(2.4f);  // a jump back brings them again
  played.Play();
  Pass(0.4);
  EXPECT_EQ(heard, "+a1-a+b||>-b+c3-c2");
  played.Stop();
  EXPECT_EQ(played.Time(), 0);
}

TEST_F(CutSceneTest, AMarkerMayJumpOrEndItsCutScene) {
  Make(
      R"(<CutSceneMarker time="0.1" call="JumpTo" argument="3"/><CutSceneMarker time="0.1" call="Hear" argument="dropped"/>
          <CutSceneMarker time="3" call="Hear" argument="there"/><CutSceneMarker time="3.5" call="Leave"/>
          <CutSceneMarker time="3.5" call="Hear" argument="too late"/>)")
      .Play();
  // The jump at 0.1 drops the other marker of that moment and goes on from 3, and 3.5 is not
  // reached yet.
  Pass(0.3);
  EXPECT_EQ(heard, "there");
  Pass(1);
  EXPECT_EQ(heard, "there");
  EXPECT_FALSE(scene);
}

TEST_F(CutSceneTest, OneThatWasHiddenWhileItWaitedPlaysOnAfterAJump) {
  CutScene& played = Make(R"(<CutSceneTrack name="voice"><SpokenClip word="a"/></CutSceneTrack>)");
  played.Bind("voice", object.Get());
  played.Play();
  Pass(0.5);
  played.Pause();
  played.Owner()->SetActive(false);
  Pass(1);
  EXPECT_EQ(heard, "+a||");  // still held
  // Neither Play nor SetActive follows, so the jump alone sets the time going again: 2 + 0.5.
  played.SetTime(2);
  Pass(0.5);
  EXPECT_NEAR(played.Time(), 2.5f, 0.001f);
  played.Owner()->Destroy();
  Pass(0.1);
  EXPECT_EQ(heard, "+a||>.a");
}

TEST_F(CutSceneTest, LeadsAnimatorsUntilCodeDoes) {
  Animator& animator = *object->Add<Animator>();
  // Both curves run by 1 a second, up or down, so the height tells which state played and for how
  // long.
  animator.SetController(AnimatorController::Parse("t", R"(<Animations default="up">
    <Clip name="up"><Track field="y" curve="0:0:1:1, 9:9:1:1"/></Clip>
    <Clip name="down"><Track field="y" curve="0:0:-1:-1, 9:-9:-1:-1"/></Clip></Animations>)"));
  CutScene& played = Make(R"(<CutSceneTrack name="who"><StateClip clip="up"/></CutSceneTrack>)");
  played.Bind("who", &animator);
  played.Play();
  Pass(1);
  const float before = object->LocalPosition().y;
  played.speed = 0;
  Pass(1);
  EXPECT_EQ(object->LocalPosition().y, before);
  played.speed = 1;
  played.Pause();
  Pass(1);
  EXPECT_EQ(object->LocalPosition().y, before);
  animator.Play("down");  // she talks while it waits
  Pass(1);
  EXPECT_NEAR(object->LocalPosition().y, -1, 0.01f);
  // The clip takes the animator back at once, before a frame runs.
  played.Play();
  EXPECT_TRUE(animator.IsCurrent("up"));
  played.Owner()->Destroy();
  Pass(1);
  EXPECT_GT(object->LocalPosition().y, 0.9f);  // the state goes on
}

TEST_F(CutSceneTest, ShowsItsShotsAndGivesTheCameraBack) {
  const Ref<SceneObject> eye = SceneObject::Create("eye");
  eye->Add<Camera>();
  // No blend of the driver's own, so that just the clip's fade shows.
  eye->Add<CameraDriver>()->blendSeconds = 0;
  const Ref<SceneObject> home = SceneObject::Create("home");
  home->Add<VirtualCamera>();
  CutScene& played =
      Make(R"(<Object name="near" active="false" position="2, 0, 0"><component type="VirtualCamera"/></Object>
    <Object name="far" active="false" position="4, 0, 0"><component type="VirtualCamera"/></Object>
    <CutSceneTrack name="shots"><ShotClip camera="near"/><ShotClip camera="far" start="1" fade="1"/></CutSceneTrack>)");
  played.Bind("shots", eye.Get());
  played.Play();
  Pass(0.5);
  EXPECT_NEAR(eye->Position().x, 2, 0.01f);
  // At 1.5 the second shot is half through its fade of a second: half way from 2 to 4.
  Pass(1);
  EXPECT_NEAR(eye->Position().x, 3, 0.01f);
  Pass(1);
  EXPECT_NEAR(eye->Position().x, 4, 0.01f);
  played.Stop();
  Pass(0.2);
  EXPECT_NEAR(eye->Position().x, 0, 0.01f);

  played.Play();
  Pass(0.5);
  EXPECT_NEAR(eye->Position().x, 2, 0.01f);
  // Destroying it in the middle of a shot has to free the camera just as Stop does.
  played.Owner()->Destroy();
  Pass(0.2);
  EXPECT_NEAR(eye->Position().x, 0, 0.01f);
}
