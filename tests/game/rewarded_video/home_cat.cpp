// The cat that visits her home: it comes, waits, thanks, and leaves, whatever happens meanwhile.
#include "engine/motion/bone_clips.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/button.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/rewarded_video/ads/rewarded_ad_view.h"
#include "game/rewarded_video/cat/home_cat_control.h"
#include "game/rewarded_video/cat/home_cat_player.h"
#include "game/rewarded_video/cat/home_cat_route.h"
#include "game/rewarded_video/cat/pet_figure.h"
#include "game/rewarded_video/home/home_rv_unit.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"
#include "tests/source_folder.h"

namespace {

// Checks the cat's clips, its visits and its walk. The clips are read from the content folder
// without a game and must join without a jump. The HomeCat tests wait for a visit in the whole
// game, watch or skip the video and compare what the player owns before and after. The last test
// calls the movement control directly and lets a counted number of frames pass between its steps.
TEST(HomeCatMovements, LeadFromOneToTheNext) {
  const BoneClips clips = BoneClips::Read(SourceFile("/build/content/pets/cat.clips"));
  for (const CatMoveType type : HomeCatPlayer::MoveTypes) {
    // Clips are named after the type with a small first letter, followed by the part, such as _in
    // or _stay.
    std::string kind = NameOf(type);
    kind[0] = char(std::tolower(kind[0]));
    const auto part = [&](const char* name) { return clips.Find(kind + "_" + name); };
    const BoneClip *in = part("in"), *stay = part("stay"), *thanks = part("thanks"), *out = part("out");
    ASSERT_TRUE(in && stay && thanks && out) << kind;
    // The place of the first bone when the cat has come in. The other clips have to begin there,
    // and thanks has to end there too, or the cat would jump from one clip to the next.
    const Vector3 seat = in->At(in->Length()).front().position;
    for (const BoneClip* sitting : {stay, thanks, out})
      EXPECT_LT(Length(sitting->At(0).front().position - seat), 0.002f) << sitting->name;
    EXPECT_LT(Length(thanks->At(thanks->Length()).front().position - seat), 0.002f) << kind;
    // It comes from the viewer's left, and leaves there.
    EXPECT_GT(in->At(0).front().position.x, 1) << kind;
    EXPECT_GT(out->At(out->Length()).front().position.x, 1) << kind;
  }
}

class HomeCat : public WholeGame {
 protected:
  HomeCat() {
    GameEntry::GetModule<StylistXpControl>().AddXP(100000);
    HomeRvUnit::InCatTest = true;
  }
  // Both settings are static and would carry over into the next test.
  ~HomeCat() override {
    HomeRvUnit::InCatTest = false;
    HomeRvUnit::TestMoveType = CatMoveType::None;
  }
  static HomeCatControl* Panel() { return Panels().GetUIByType<HomeCatControl>(); }
  static bool Offers() { return Panel() && Panel()->offer->Owner()->IsActive(); }
  // Asks once more after the last frame, so a condition that is met just then still counts. It
  // takes a plain function pointer, so a lambda passed here can't capture anything.
  static bool WaitUntil(bool (*condition)(), int seconds) {
    for (int i = 0; i < seconds * 60 && !condition(); ++i) Frames(1);
    return condition();
  }
  // Currencies and boosters go into one sum, so a reward shows whichever of them it is.
  static int Owned() {
    const GamePropManager& props = GameEntry::GetModule<GamePropManager>();
    int sum = props.SoftCurrencyCount() + props.HardCurrencyCount();
    for (const std::string_view booster : PropID::BoosterIds) sum += props.GetItemCount(booster);
    return sum;
  }
  // Panel() must not be null here. The result is null if no video has opened after 320 frames.
  static RewardedAdView* Watch() {
    Panel()->offer->onClick();
    Frames(320);
    return Scenes::FindComponent<RewardedAdView>();
  }
  static HomeCatMoveStatus Status() { return Scenes::FindComponent<HomeCatPlayer>()->MoveStatus(); }
};

TEST_F(HomeCat, ComesInEachWayAndLeaves) {
  for (const CatMoveType type : HomeCatPlayer::MoveTypes) {
    // Set while no cat is there, so that the next visit takes this way. The last wait of the loop,
    // for the panel to go, makes sure of that for the following type.
    HomeRvUnit::TestMoveType = type;
    ASSERT_TRUE(WaitUntil(&Offers, 40)) << NameOf(type);
    EXPECT_TRUE(WaitUntil([] { return !Offers(); }, 14)) << NameOf(type);
    EXPECT_TRUE(WaitUntil([] { return !Panel(); }, 14)) << NameOf(type);
  }
}

TEST_F(HomeCat, WaitsForTheVideoAndThanks) {
  ASSERT_TRUE(WaitUntil(&Offers, 40));
  // The offer is already up before the cat has settled, so its place in the centre is waited for
  // separately.
  ASSERT_TRUE(WaitUntil([] { return Status() == HomeCatMoveStatus::CenterStandby; }, 6));
  const int before = Owned();
  RewardedAdView* ad = Watch();
  ASSERT_TRUE(ad);
  Frames(60 * 15);  // longer than it would stay
  EXPECT_EQ(Status(), HomeCatMoveStatus::CenterStandby);
  ad->skip->onClick();
  Frames(10);
  // A skipped video pays nothing, and the offer stays for a second try.
  EXPECT_EQ(Owned(), before);
  ASSERT_TRUE(Offers());

  ad = Watch();
  ASSERT_TRUE(ad);
  ad->close->onClick();
  Frames(10);
  EXPECT_GT(Owned(), before);
  EXPECT_EQ(Status(), HomeCatMoveStatus::CenterPose);
  Panel()->offer->onClick();  // once for each visit
  Frames(60);
  EXPECT_FALSE(Scenes::FindComponent<RewardedAdView>());
}

TEST_F(HomeCat, IsHersEvenWhenNobodyShowsIt) {
  ASSERT_TRUE(WaitUntil(&Offers, 40));
  const int before = Owned();
  RewardedAdView* ad = Watch();
  ASSERT_TRUE(ad);
  // The panel goes while the video is still running. The reward must not depend on it.
  Panel()->Owner()->Destroy();
  Frames(2);
  ad->close->onClick();
  Frames(10);
  EXPECT_GT(Owned(), before);
}

TEST_F(WholeGame, TheCatWalksBentWaysAndSitsDownAtTheirEnd) {
  const Task<Ref<HomeCatPlayer>> finding = HomeCatPlayer::Find();
  for (int i = 0; i < 600 && !finding.IsDone(); ++i) Frames(1);
  HomeCatMoveControl& ways = *finding.Result()->Owner()->Get<HomeCatMoveControl>();
  SceneObject& cat = *ways.moveTarget->Owner();
  const Vector3 seat = ways.centerTransform->Position();
  cat.SetActive(true);
  const BezierPath path = ways.routeMoveIn->Path();
  // The first control point is as high as the start, so the cat sets out level.
  EXPECT_EQ(path.startControl.y, path.start.y);
  const float seconds = ways.MoveIn();
  EXPECT_NEAR(seconds, path.Length() / ways.moveSpeed, 0.001f);
  // At 60 frames a second this is half of the walk. The other half follows below, with 5 frames to
  // spare.
  Frames(int(seconds * 30));
  EXPECT_GT(Length(cat.Position() - seat), 0.5f);
  // A movement of the Root bone would be added to the one along the path.
  EXPECT_LT(Length(ways.moveTarget->Bone("Root")->LocalPosition()), 0.01f);  // its steps lead nowhere else
  Frames(int(seconds * 30) + 5);
  EXPECT_LT(Length(cat.Position() - seat), 0.001f);

  ways.MoveOut();
  Frames(60);
  // After 60 frames the cat has gone only part of the way out, so coming back takes less time than
  // the whole walk.
  EXPECT_LT(ways.MoveBack(), seconds);  // from where it has come to
  ways.Init();
  EXPECT_LT(Length(cat.LocalPosition()), 0.001f);

  cat.SetRotation(Quaternion::Euler({0, 10, 0}));
  const Ref<SceneObject> goal = SceneObject::Create("goal");
  goal->SetRotation(Quaternion::Euler({0, 30, 0}));
  // From 10 to 30 degrees the long way is 340 degrees downwards. Half of it leads to 10 - 170 =
  // -160, which is the 200 expected after 30 frames.
  ways.RotateTarget(*goal, 1);  // nearly once around
  Frames(30);
  EXPECT_NEAR(cat.Rotation().EulerAngles().y, 200, 10);
  Frames(35);
  EXPECT_NEAR(cat.Rotation().EulerAngles().y, 30, 0.1f);

  ways.MoveIn();
  ways.FollowRotate(*ways.routeMoveIn, 0.3f);
  Frames(40);
  // The step of a single frame gives the direction of the walk. A product above 0.99 means that
  // the cat faces it to within about 8 degrees.
  const Vector3 before = cat.Position();
  Frames(1);
  EXPECT_GT(Dot(cat.Rotation() * Vector3(0, 0, 1), Normalized(cat.Position() - before)), 0.99f);
}

}  // namespace
