// The movements that ship: all that the game asks for exist, and no change from one to the next makes her jump.
#include <gtest/gtest.h>

#include "game/characters/figure/performer.h"
#include "tests/source_folder.h"

// Loads the shipped movements once, at the first call, and shares them among the tests. The first
// two tests look movements up by name, with and without a client; the others let a Performer play
// them and compare the poses it gives. A pose depends on the stature too, so the same one is
// handed to Step and to Pose.
static const Movements& Shipped() {
  static const Movements movements(SourceFile("/content/movement"));
  return movements;
}

TEST(MovementsOfThisGame, Exist) {
  for (const char* name :
       {"standby",   "walk",   "talk_idle", "talk02",   "standby_intro", "standby_outro",
        "leave_out", "laugh",  "shrug",     "think",    "plead",         "point",
        "cheer",     "du_bag", "du_ring",   "du_nail",  "du_bracelet",   "dress_up_a_07_standby",
        "standby 0", "guide",  "guide3",    "forward 0"})
    EXPECT_TRUE(Shipped().Find(name)) << name;
}

TEST(MovementsOfThisGame, AreDoneInHerOwnWayByWhoHasOne) {
  const Movement* usual = Shipped().Find("standby_intro");
  // Find gives back the usual movement where a client has none of her own, so comparing the
  // pointers shows whether she has one.
  for (const char* client : {"mila", "noor", "greta", "yuki", "amara", "chiara"})
    EXPECT_NE(Shipped().Find("standby_intro", client), usual) << client << " greets like everybody";
  EXPECT_EQ(Shipped().Find("standby_intro", "player"), usual);
  EXPECT_EQ(Shipped().Find("walk", "mila"), Shipped().Find("walk"));
}

TEST(MovementsOfThisGame, FollowOneAnotherWithoutAJump) {
  Performer her(Shipped(), "mila");
  Stature stature;
  her.Play("standby");
  FigurePose before = her.Pose(stature);
  constexpr float step = 1 / 60.f, fastest = 60;  // of a hand in one frame, in drawing units
  const char* const wishes[] = {"cheer", "think", "du_ring", "point", "standby", "laugh"};
  for (int frame = 0; frame < 240; ++frame) {
    // A new wish comes every 9 frames, which is 0.15 seconds, so one change begins while another
    // is still under way.
    if (frame % 9 == 0)
      her.Play(wishes[std::size_t(frame / 9) % std::size(wishes)]);  // faster than they fade
    // The bag comes and goes every 50 frames: none in frames 0 to 49, one in 50 to 99. Its coming
    // must not make her hands jump either.
    stature.hasBag = frame / 50 % 2;
    her.Step(step, stature);
    const FigurePose pose = her.Pose(stature);
    for (const Bone bone : {HandL, HandR, Head, FootL, FootR})
      ASSERT_LT(Length(pose.at[bone] - before.at[bone]), fastest)
          << BoneAt(bone).name << " in frame " << frame;
    before = pose;
  }
}

TEST(MovementsOfThisGame, KeepABagAwayFromHerFace) {
  for (const char* movement : {"think", "laugh", "du_coat"}) {
    Performer her(Shipped(), "mila");
    Stature stature;
    stature.hasBag = true;
    her.Play("standby");
    her.Step(.1f, stature);
    her.Play(movement);
    // One second of small steps, so that the movement has taken over from standby before the pose
    // is judged.
    for (int i = 0; i < 60; ++i) her.Step(1 / 60.f, stature);
    const FigurePose pose = her.Pose(stature);
    EXPECT_GT(pose.at[HandR].y, pose.at[HandL].y + 60) << movement;
  }
}
