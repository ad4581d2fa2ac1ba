/*
 * Runs tweens over frames of fixed length and checks which values and end calls they give, and in
 * which frame. Nothing happens inside the call that starts a tween, so a test starts its tweens
 * and then runs frames, except where it finishes them by hand. The last test measures a path
 * without any tween.
 */
#include "engine/motion/tween.h"

#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/loop/frame.h"
#include "engine/motion/bezier_path.h"
#include "engine/scene/scene_object.h"

class TweenTest : public testing::Test {
 protected:
  TweenTest() { RunFrame(1); }
  ~TweenTest() override { EndAllFrames(); }
  void Run(int frames) {
    // An eighth of a second is exact in binary, so lengths such as 0.25 end on a whole frame and
    // the values can be compared exactly.
    for (int i = 0; i < frames; ++i) RunFrame(0.125);
  }
  Ref<SceneObject> object = SceneObject::Create("o");
};

TEST_F(TweenTest, EndsWithTheExactGoalAndThenTheCall) {
  std::vector<float> seen;
  Tween::Value(nullptr, 0, 1, 0.25f, [&](float v) { seen.push_back(v); }).OnDone([&] { seen.push_back(-1); });
  EXPECT_TRUE(seen.empty());  // never inside the call
  Run(4);
  EXPECT_EQ(seen, (std::vector<float>{0.5f, 1, -1}));
}

TEST_F(TweenTest, LengthsOfZeroEndInTheNextFrame) {
  int calls = 0;
  Tween::After(object.Get(), 0, [&] { ++calls; });
  Tween::MoveLocal(object.Get(), {5, 0, 0}, 0);
  EXPECT_EQ(calls, 0);
  Run(1);
  EXPECT_EQ(calls, 1);
  EXPECT_EQ(object->LocalPosition().x, 5);
}

TEST_F(TweenTest, RepeatsAndReturns) {
  std::vector<float> seen;
  Tween::Value(nullptr, 0, 4, 0.25f, [&](float v) { seen.push_back(v); }).BackAndForth(1);
  // Two frames forth and two back; the last two bring nothing more.
  Run(6);
  EXPECT_EQ(seen, (std::vector<float>{2, 4, 2, 0}));
  int ticks = 0;
  const int id = Tween::Every(object.Get(), 0.125f, 0.25f, [&] { ++ticks; });
  Run(5);  // after 1, 3 and 5 frames
  EXPECT_EQ(ticks, 3);
  Tween::Cancel(id);
  Run(4);
  EXPECT_EQ(ticks, 3);
}

TEST_F(TweenTest, DiesSilentlyWithItsObjectAndGoesOnWhileItIsInactive) {
  int ended = 0;
  const auto count = [&] { ++ended; };
  Tween::Scale(object.Get(), 2, 0.25f).OnDone(count);
  object->SetActive(false);
  Run(3);
  EXPECT_EQ(ended, 1);
  Tween::After(object.Get(), 0.25f, count);
  EXPECT_TRUE(Tween::IsRunning(object.Get()));
  object->Destroy();
  Run(3);
  EXPECT_EQ(ended, 1);
}

TEST_F(TweenTest, CancelsSilentlyOrFinishesAtOnce) {
  int ended = 0;
  const int first = Tween::MoveLocal(object.Get(), {9, 0, 0}, 1).OnDone([&] { ++ended; });
  Tween::MoveLocal(object.Get(), {0, 7, 0}, 1).OnDone([&] { ended += 10; });
  Tween::Cancel(first);
  Tween::FinishAll(object.Get());
  // The cancelled one would have made it 11.
  EXPECT_EQ(ended, 10);
  EXPECT_EQ(object->LocalPosition(), Vector3(0, 7, 0));
  Tween::Cancel(12345);
}

TEST_F(TweenTest, EndsWhateverItsCallsDo) {
  Tween::Fade(nullptr, 1, 0.125f);  // of an object that is gone already
  int ticks = 0, steps = 0, id = 0;
  Tween::Every(object.Get(), 0, 0, [&] { ++ticks; });  // once a frame
  // The id is set before the first step. Finish makes the step to the goal, which calls Finish
  // once more, and that must not start over.
  id = Tween::Value(nullptr, 0, 1, 1, [&](float) {
    ++steps;
    Tween::Finish(id);
  });
  Run(3);
  EXPECT_EQ(ticks, 3);
  EXPECT_EQ(steps, 2);  // its own, and that to the goal
}

TEST_F(TweenTest, WalksAPathAtConstantSpeed) {
  const BezierPath path{{0, 0, 0}, {0, 0, 0}, {8, 0, 0}, {8, 0, 0}};  // its own speed changes a lot
  EXPECT_NEAR(path.Length(), 8, 0.01);
  // A quarter of the length of 8, not of the curve's own parameter.
  EXPECT_NEAR(path.AtDistance(0.25f).x, 2, 0.05);
}
