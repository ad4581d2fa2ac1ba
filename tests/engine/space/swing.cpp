/*
 * Moves a carrier step by step and watches how far the swinging part lags behind it along x. The
 * fixture ties the swing to the hips before any frame runs. Later tests add a collider that limits
 * the lag, and swap the carrier for that of another figure.
 */
#include "engine/space/swing.h"

#include <gtest/gtest.h>

#include "engine/loop/frame.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"

class SwingTest : public testing::Test {
 protected:
  SwingTest() { swing->carrier = hips; }
  ~SwingTest() override { EndAllFrames(); }
  // The carrier goes to the right for a while.
  float LagAfter(float seconds, float speed) const {
    // A speed of 1 for 0.1 s makes 6 frames of 1/60 m each; a speed of 0 lets the swing settle.
    for (int i = 0; i < std::lround(seconds * 60); ++i) {
      hips->SetPosition(hips->Position() + Vector3(speed / 60, 0, 0));
      RunFrame(1 / 60.0);
    }
    return swing->Lag().x;
  }
  Ref<SceneObject> hips = SceneObject::Create("Hips");
  Ref<Swing> swing = SceneObject::Create("skirt")->Add<Swing>();
};

TEST_F(SwingTest, LagsBehindAndComesToRest) {
  EXPECT_EQ(LagAfter(0.1f, 0), 0);
  EXPECT_LT(LagAfter(0.1f, 1), -0.02f);
  EXPECT_NEAR(LagAfter(3, 0), 0, 1e-3f);
  LagAfter(0.1f, 1);
  hips->SetPosition({40, 0, 0});
  EXPECT_EQ(LagAfter(0.02f, 0), 0) << "put somewhere else it rests at once";
  LagAfter(0.1f, 1);
  // Even a frame of ten minutes mustn't fling the end away.
  RunFrame(600);
  EXPECT_LE(std::abs(swing->Lag().x), 0.08f);
  swing->SetEnabled(false);
  EXPECT_EQ(LagAfter(0.2f, 1), 0);
}

TEST_F(SwingTest, CollidersHoldItsEndOff) {
  const Ref<SceneObject> thigh = SceneObject::Create("Thigh", hips.Get());
  thigh->SetLocalPosition({-0.1f, -0.5f, 0});
  Collider* body = thigh->Add<Collider>();
  body->shape = ColliderShape::Capsule;
  body->size = {0.1f, 0.6f, 0.1f};
  swing->colliders = {body};
  LagAfter(0.1f, 0);
  EXPECT_LT(LagAfter(0.15f, 1), -0.03f);
  LagAfter(3, 0);
  swing->radius = 0.04f;
  // The new radius is handed over by this call. The room left is then 0.1 - 0.05 - 0.04 = 0.01,
  // and the check adds a small tolerance.
  swing->ApplyChanges();
  EXPECT_GE(LagAfter(0.15f, 1), -0.0101f) << "0.1 to the axis, less 0.05 of the thigh and the radius";
  thigh->Destroy();
  LagAfter(3, 0);
  EXPECT_LT(LagAfter(0.15f, 1), -0.03f);
}

TEST_F(SwingTest, IsBuiltWhenAskedAndMovesToAnotherFigure) {
  std::string heard;
  swing->onBuilt.Add([&](bool isBuilt) { heard += isBuilt ? "+" : "-"; });
  swing->buildsItself = false;
  // Nothing is built yet, so nothing lags, and no notice is heard either.
  EXPECT_EQ(LagAfter(0.1f, 1), 0);
  const Ref<SceneObject> other = SceneObject::Create("Hips");
  swing->ReplaceBones([&](const std::string& name) { return name == "Hips" ? other.Get() : nullptr; });
  EXPECT_TRUE(swing->Build());
  EXPECT_EQ(LagAfter(0.2f, 1), 0) << "the first figure moves without it";
  other->Destroy();
  RunFrame(0.02);
  EXPECT_FALSE(swing->Build());
  EXPECT_EQ(heard, "+-");
}
