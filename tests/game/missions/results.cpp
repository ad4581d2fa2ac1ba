// A look is judged: whatever happens to the cut-scene that calls up its scores, the result goes on, and tells the truth.
#include "engine/motion/cut_scene.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_factory.h"
#include "game/common/stage/stage.h"
#include "game/items/scoring/score_manager.h"
#include "game/missions/mission_manager.h"
#include "game/missions/results/game_reward_view.h"
#include "game/missions/results/mission_reward_ui.h"
#include "game/missions/results/reward_score_view.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

// Plays the result view with a fixed mission and score, so that the tests can name the total to be
// shown at each moment.
class Results : public WholeGame {
 protected:
  void SetUp() override {
    WholeGame::SetUp();
    mission_.requireScore = 100;
    mission_.requireScore2 = 200;
    mission_.requireScore3 = 400;
    // The parts add up to the total of 450, which lies above the 400 of the third star.
    score_.Entry(ScoreCategoryType::Shirt).score = 150;
    score_.Entry(ScoreCategoryType::Shoes).score = 300;
    score_.totalScore = 450;
  }
  // Loading takes some frames. They are run here, so the tests begin with a finished panel.
  static Ref<GameRewardView> Open() {
    const Task<Ref<GameRewardView>> opening = GameRewardView::Create("ui/MissionResultView");
    while (!opening.IsDone()) Frames(1);
    return opening.Result();
  }
  // Reads the number on the screen, not the score behind it.
  static int Total(const GameRewardView& view) { return std::stoi(view.rewardScore->totalScoreText->text); }
  ClientMissionConfig mission_;
  MissionScore score_;
};

TEST_F(Results, EachStarHasAnEqualPartOfTheBar) {
  // Each star fills a third, evenly between its scores. 150 is halfway from 100 to 200, so 1/3 +
  // 1/6 = 0.5; 300 is halfway from 200 to 400, so 2/3 + 1/6 = 5/6. Above 400 the bar stays full.
  const std::pair<int, float> cases[] = {{0, 0},         {50, 1 / 6.f}, {100, 1 / 3.f}, {150, 0.5f},
                                         {300, 5 / 6.f}, {400, 1},      {900, 1}};
  for (const auto& [score, share] : cases) EXPECT_NEAR(ShareOfBar(score, mission_), share, 1e-4f) << score;
  // Without stars the whole bar leads to the first score: 50 of 100 is half.
  mission_.ignoreStar = true;
  EXPECT_NEAR(ShareOfBar(50, mission_), 0.5f, 1e-4f);
}

TEST_F(Results, TheCutSceneCallsUpAllScores) {
  const Ref<GameRewardView> view = Open();
  const Task<> playing = view->Play(mission_, score_);
  Frames(60 * 5);
  EXPECT_FALSE(playing.IsDone());
  // By now only the shirt has been counted.
  EXPECT_EQ(Total(*view), 150);
  Frames(60 * 7);
  EXPECT_TRUE(playing.IsDone());
  EXPECT_EQ(Total(*view), 400);  // the bar is full
  Frames(60 * 40);               // she holds her pose for as long as it takes
  EXPECT_TRUE(Stage::Current()->Owner()->GetInChildren<CutScene>()->IsPlaying());
  // Closing the panel is what ends the cut-scene; Play was done long before.
  view->ClosePanel();
  Frames(60);
  EXPECT_FALSE(Stage::Current()->Owner()->GetInChildren<CutScene>());
}

TEST_F(Results, ASkipTellsTheWholeScoreAtOnce) {
  const Ref<GameRewardView> view = Open();
  const Task<> playing = view->Play(mission_, score_);
  Frames(60 * 3);  // in the middle of the first score
  view->skipBtn->onClick();
  Frames(1);
  // The skip shows the true total, not the 400 at which the counting stops when the cut-scene runs
  // through.
  EXPECT_EQ(Total(*view), 450);
  for (const Ref<ScoreItemView>& part : view->rewardScore->scoreTrans)
    EXPECT_FALSE(part->Owner()->IsActive());
  Frames(90);
  EXPECT_TRUE(playing.IsDone());
  Frames(600);  // the markers that it has passed by don't count anything once more
  EXPECT_EQ(Total(*view), 450);
  view->ClosePanel();
}

TEST_F(Results, GoOnWithoutTheCutScene) {
  const Ref<GameRewardView> view = Open();
  const Task<> playing = view->Play(mission_, score_);
  Frames(30);
  // The scene goes before it has called up any score. Play must neither wait for its markers nor
  // lose the points.
  Stage::Current()->Owner()->GetInChildren<CutScene>()->Owner()->Destroy();
  Frames(90);
  EXPECT_TRUE(playing.IsDone());
  EXPECT_EQ(Total(*view), 450);
  view->ClosePanel();
}

TEST_F(Results, AreClaimedOnce) {
  ClientMission* mission = GameEntry::GetModule<MissionManager>().Missions().front();
  const MissionResult result =
      GameEntry::GetModule<MissionManager>().Finish(*mission, mission->Config().requireScore);
  const Task<bool> showing = MissionRewardUI::Show(*mission, result, nullptr);
  Frames(20);
  const Ref<MissionRewardUI> panel = Panels().GetUIByType<MissionRewardUI>();
  // The panel is still showing its rewards, so going back is ignored and the task goes on.
  panel->HandleBackButtonPress();  // not before all is there
  Frames(240);
  EXPECT_FALSE(showing.IsDone());
  // Both buttons are pressed with no frame between them, and the panel still has to end with a
  // single result.
  panel->button_WinTryAgain->onClick();
  panel->winClaimBtn->onClick();
  Frames(600);
  ASSERT_TRUE(showing.IsDone());
  EXPECT_TRUE(showing.Result());
}
