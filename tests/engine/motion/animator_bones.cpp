/*
 * Plays states, fades, layers and laid-over clips on a rig of two bones and reads the result back
 * from the bones' scene objects. The fixture puts a rig, a solver and an animator on one object
 * and gives the animator a controller with three layers. Play and CrossFade choose the states, and
 * a pose is checked after Advance, if need be with 0 seconds, which applies it without letting
 * time pass.
 */
#include <gtest/gtest.h>

#include "engine/base/type_info.h"
#include "engine/loop/frame.h"
#include "engine/motion/animator.h"
#include "engine/motion/bone_clips.h"
#include "engine/motion/pose_solver.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"

// Leans by as many degrees as its text says.
class LeaningSolver : public PoseSolver {
 public:
  void Begin(const std::string& text, float fade, float) override {
    // Throws when the text is no number, so the texts in the controller must be numbers. The fade
    // is merely kept for a test to read, and the new lean holds at once.
    degrees = std::stof(text);
    lastFade = fade;
  }
  float Length(const std::string&) const override { return 2; }
  // Overwrites the way instead of summing it: it is the distance of the latest step, 0.5 along z
  // after half a second.
  void Advance(float seconds) override { way = {0, 0, seconds}; }
  std::vector<BonePose> Pose() const override {
    return {{{0, 1, 0}, Quaternion::Euler({0, 0, degrees})}, {}};
  }
  Vector3 Way() const override { return way; }
  float degrees = 0, lastFade = -1;
  Vector3 way;
  COMPONENT(PoseSolver)
};
REGISTER_TYPE(LeaningSolver)

class BoneAnimator : public testing::Test {
 protected:
  BoneAnimator() {
    ModelBone hips, head;
    hips.name = "Hips";
    hips.parent = -1;
    head.name = "Head";
    head.parent = 0;
    object->Add<Rig>()->Build(Skeleton({hips, head}));
    solver = object->Add<LeaningSolver>();
    animator = object->Add<Animator>();
    controller = AnimatorController::Parse("t", R"(
      <Animations default="rest">
        <Layer name="Base"/><Layer name="Shape" weight="0.5"/><Layer name="Nod" adds="true"/>
        <Clip name="rest"/>
        <Clip name="left"><Turn of="Head" keys="0: 0 170 0, 2: 0 170 0"/></Clip>
        <Clip name="right"><Turn of="Head" keys="0: 0 -170 0, 2: 0 -170 0"/></Clip>
        <Clip name="stretch"><Place of="Hips" keys="0: 0 0 0, 1: 0 4 0"/></Clip>
        <Clip name="nod"><Turn of="Head" keys="0: 5 0 0, 1: 25 0 0"/></Clip>
        <Clip name="lean" text="30"/><Clip name="bow" text="60"/>
        <State name="none" layer="Shape"/><State name="tall" clip="stretch" layer="Shape"/>
        <State name="still" layer="Nod"/><State name="yes" clip="nod" layer="Nod"/>
      </Animations>)");
    animator->SetController(controller);
  }
  ~BoneAnimator() override { EndAllFrames(); }
  Vector3 AnglesOf(const char* bone) { return object->Find(bone)->LocalRotation().EulerAngles(); }

  Ref<SceneObject> object = SceneObject::Create("o");
  Ref<LeaningSolver> solver;
  Ref<Animator> animator;
  Ref<AnimatorController> controller;
};

TEST_F(BoneAnimator, FadesTheShortestWayAlsoWhenAskedAnewInTheMiddle) {
  animator->Play("left");
  // From 170 to -170 the short way is 20 degrees across 180, so half way the head looks at 180 or
  // -180, which are the same turn. The long way would pass through 0.
  animator->CrossFade("right", 1);
  EXPECT_TRUE(animator->IsCurrent("right"));
  animator->Advance(0.5f);
  EXPECT_NEAR(std::abs(AnglesOf("Head").y), 180, 0.1f);
  animator->CrossFade("left", 1);
  animator->Advance(0);
  EXPECT_NEAR(std::abs(AnglesOf("Head").y), 180, 0.1f);  // no jump
  animator->Advance(1);
  EXPECT_NEAR(AnglesOf("Head").y, 170, 0.1f);
  animator->CrossFade("rest", 0.2f);
  animator->Advance(1);
  EXPECT_NEAR(AnglesOf("Head").y, 170, 0.1f);  // a state leaves alone what it does not move
}

TEST_F(BoneAnimator, LaysLayersAndClipsOverOneAnother) {
  const int shape = animator->Layer("Shape");
  EXPECT_EQ(animator->Layer("nowhere"), -1);
  // The last argument is a share of the state's length. There the clip puts the hips at 4, and the
  // layer's weight of 0.5 makes 2 of it.
  animator->Play("tall", shape, 1);  // at its end, at once
  animator->Advance(0);
  EXPECT_FLOAT_EQ(object->Find("Hips")->LocalPosition().y, 2);  // half its weight
  animator->SetLayerWeight(shape, 1);
  animator->Advance(0);
  EXPECT_FLOAT_EQ(object->Find("Hips")->LocalPosition().y, 4);

  animator->Play("left");
  // An adding layer counts from the clip's first key: after a second the turn is 25, less the 5 it
  // began with.
  animator->Play("yes");
  animator->Advance(1);
  EXPECT_NEAR(AnglesOf("Head").x, 20, 0.1f);  // added to where the base layer looks
  EXPECT_NEAR(AnglesOf("Head").y, 170, 0.1f);
  animator->Play("still");
  const Ref<LaidClip> nod = animator->Add(controller->FindClip("nod"), {"Head"});
  nod->time = 1;
  for (int i = 0; i < 3; ++i) animator->Advance(0.1f);
  EXPECT_NEAR(AnglesOf("Head").x, 20, 0.1f);  // does not grow
  nod->Destroy();
  animator->Advance(0);
  EXPECT_NEAR(AnglesOf("Head").x, 0, 0.1f);
  const Ref<LaidClip> masked = animator->Add(controller->FindClip("nod"), {"Hips"});
  masked->time = 1;
  animator->Advance(0);
  EXPECT_NEAR(AnglesOf("Head").x, 0, 0.1f);
}

TEST_F(BoneAnimator, LetsTheSolverFadeBetweenTextsAndMixesItWithClips) {
  animator->Play("lean");
  EXPECT_EQ(animator->StateLength("lean"), 2);
  animator->CrossFade("bow", 0.7f);
  EXPECT_EQ(solver->lastFade, 0.7f);
  animator->Advance(0);
  EXPECT_NEAR(AnglesOf("Hips").z, 60, 0.1f);
  // The left clip has no track for the hips, so they keep the solver's 60. The head goes from the
  // solver's unturned pose to 170.
  animator->CrossFade("left", 1);
  animator->Advance(0.5f);
  EXPECT_NEAR(AnglesOf("Hips").z, 60, 0.1f);  // only the text moves them
  EXPECT_NEAR(AnglesOf("Head").y, 85, 0.1f);  // half way
  animator->rootMotion = true;
  animator->Play("bow");
  animator->Advance(0.5f);
  EXPECT_NEAR(object->Position().z, 0.5f, 0.001f);
}

TEST_F(BoneAnimator, ItsRootMovesTheObjectOnWish) {
  const auto steps = [](float z) { return std::vector<BonePose>{{{0, 1, z}, {}}, {}}; };
  const auto movement = std::make_shared<BoneClip>(BoneClip::Make("go", 1, {steps(0), steps(1), steps(2)}));
  const Ref<AnimationClip> clip(new AnimationClip);
  clip->name = "go";
  clip->movement = movement;
  clip->length = movement->Length();
  const Ref<AnimatorController> walker(new AnimatorController);
  walker->clips = {clip};
  walker->states = {{"go", clip, 0, true, 1}};
  animator->rootMotion = true;
  animator->SetController(walker);
  // The steps lie a second apart, so a round takes 2 seconds and goes 2 far. In 3 seconds that
  // makes 2 + 1: the return to the first step must not pull the object back. The way is taken out
  // of the hips, which keep their height.
  for (int i = 0; i < 30; ++i) animator->Advance(0.1f);  // one and a half rounds
  EXPECT_NEAR(object->Position().z, 3, 0.001f);
  EXPECT_NEAR(object->Find("Hips")->LocalPosition().z, 0, 0.001f);
  EXPECT_NEAR(object->Find("Hips")->LocalPosition().y, 1, 0.001f);
}

TEST_F(BoneAnimator, GoesOnWithAClipThatTakesAnothersPlace) {
  const Ref<AnimatorController> own = controller->Copy();
  animator->SetController(own);
  animator->Play("left", 0, 0.5f);
  const Ref<AnimationClip> left = controller->FindClip("left"), right = controller->FindClip("right");
  std::vector<ClipPair> pairs = own->Overrides();
  // Swapping both at once shows that a replacement is not itself replaced, which would lead back
  // to left. The copy shares its clips with the controller, so they can be compared by pointer.
  for (ClipPair& pair : pairs) {
    if (pair.own == left)
      pair.inUse = right;
    else if (pair.own == right)
      pair.inUse = left;
  }
  own->Override(pairs);
  // The state keeps its name and its time, half of 2 seconds plus 0.1, while its turn is now -170,
  // read back as 190.
  animator->Advance(0.1f);
  EXPECT_TRUE(animator->IsCurrent("left"));
  EXPECT_NEAR(animator->Played(), 1.1f, 0.001f);
  EXPECT_NEAR(AnglesOf("Head").y, 190, 0.1f);
  EXPECT_TRUE(controller->Overrides().empty());  // everybody else's stays
}

TEST_F(BoneAnimator, TellsWhichStateIsLeftAndKeepsItWhileHiddenOnWish) {
  std::string left;
  animator->onLeft.Add(animator.Get(), [&](const std::string& state) { left += state + ";"; });
  animator->Play("left");
  // Left is reported when the fade begins, not when it ends.
  animator->CrossFade("right", 1);
  EXPECT_EQ(left, "rest;left;");
  animator->keepsState = true;
  object->SetActive(false);
  object->SetActive(true);
  EXPECT_TRUE(animator->IsCurrent("right"));
  animator->keepsState = false;
  object->SetActive(false);
  object->SetActive(true);
  EXPECT_TRUE(animator->IsCurrent("rest"));
}
