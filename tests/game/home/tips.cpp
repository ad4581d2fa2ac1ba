// While she rests at home, bubbles tell in turn what is worth doing.
#include "game/common/level/stylist_xp_config.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/home/tips/home_tips.h"
#include "game/missions/mission_manager.h"
#include "tests/game/whole_game.h"

namespace {

class HomeTipsTest : public WholeGame {
 protected:
  std::string Shown() const {
    std::string shown;
    for (const Ref<SceneObject>& tip : {tips.present, tips.shop, tips.herself, tips.missions})
      if (tip->IsActive()) shown += tip->name;
    return shown;
  }
  // What comes within so many seconds, each once for as long as it stays.
  std::string Follow(int seconds) const {
    std::string all, last;
    for (int i = 0; i < seconds * 10; ++i) {
      Frames(6);
      const std::string now = Shown();
      if (now != std::exchange(last, now) && !now.empty()) all += now + " ";
    }
    return all;
  }
  static void Touch() {
    Input::Feed({InputEvent::FingerDown, 0, {820, 1000}});
    Frames(1);
    Input::Feed({InputEvent::FingerUp, 0, {820, 1000}});
    Frames(1);
  }

  HomeTips& tips = *Panels().GetUIByType<HomeTips>();
};

TEST_F(HomeTipsTest, ComeInTurnAndLeaveWithATouch) {
  Touch();
  EXPECT_EQ(Follow(1), "");
  EXPECT_EQ(Follow(9), "present missions ");  // the shop's gift isn't ready yet
  EXPECT_EQ(Follow(2), "");                   // a rest after the last one
  EXPECT_EQ(Follow(2), "present ");
  Touch();
  EXPECT_EQ(Shown(), "");
  EXPECT_EQ(Follow(4), "missions ");  // it goes on where it was
}

TEST_F(HomeTipsTest, InviteHerToDressAnewOnlyNowAndThen) {
  GameEntry::GetModule<StylistXpControl>().AddXP(StylistLevels::XpOf(5));
  Touch();
  EXPECT_EQ(Follow(16), "present herself missions ");
  const Vector3 bubble = tips.herself->Position();
  EXPECT_GT(bubble.x, 100);  // over her head
  EXPECT_LT(bubble.x, 443);
  EXPECT_GT(bubble.y, 1000);
  EXPECT_EQ(Follow(9), "present missions ");
}

TEST_F(HomeTipsTest, SpeakOfClientsOnlyWhileSomebodyWaits) {
  MissionManager& missions = GameEntry::GetModule<MissionManager>();
  while (!missions.IsAllMissionComplete()) {
    ClientMission& next = *missions.Missions().front();
    missions.Accept(next);
    missions.Finish(next, next.Config().ScoreOf(1));
  }
  while (const int level = GameEntry::GetModule<StylistXpControl>().WaitingLevel())
    if (!GameEntry::GetModule<StylistXpControl>().ClaimReward(level)) break;
  Touch();
  EXPECT_FALSE(Follow(16).contains("missions"));
}

}  // namespace
