// Parts of the contests that this game's own screens and lists don't ask for. Whoever puts them to use finds them working.
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/characters/role/role_factory.h"
#include "game/common/analytics/transaction.h"
#include "game/common/reminders.h"
#include "game/common/stage/stage.h"
#include "game/core/start/game_state.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/contest/contest_main_control.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_play.h"
#include "game/events/contest/contest_step_view.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/rewards/stylist_points.h"
#include "game/tutorial/guide.h"
#include "tests/game/common/analytics/events_told.h"
#include "tests/game/whole_game.h"

namespace {

// Uses contest parts directly, with enough points given beforehand to open all kinds. The tests
// create the step views, walk a copy of her home, run a guide, and join prizes. What takes time
// returns a task, which is checked both while it must still run and after it should have ended.
struct UnopenedContest : WholeGame {
  UnopenedContest() {
    AddStylistPoints(100000);  // all kinds are open
    Contests().Tick();
  }
  static ContestModule& Contests() { return GameEntry::GetModule<ContestModule>(); }
};

TEST_F(UnopenedContest, StepsAreTickedOneAfterTheOther) {
  std::vector<Ref<ContestStepView>> steps;
  for (int step = 1; step <= 3; ++step) {
    steps.push_back(
        Instantiate<ContestStepView>("parts/ContestStep", Scenes::FindComponents<Canvas>().front()->Owner()));
    steps.back()->Init(step, 2);
  }
  const auto looks = [&steps] {  // v: ticked, a number: still to do, -: the line behind it is there
    std::string row;
    for (const Ref<ContestStepView>& step : steps) {
      row += step->m_BgDone->IsActiveSelf() ? "v" : step->m_Txt->text;
      row += step->m_LineDone->IsActiveSelf() ? "=" : step->m_LineLock->IsActiveSelf() ? "-" : "";
    }
    return row;
  };
  // Step 1 is ticked with a finished line, step 2 shows its number before a locked line, and step
  // 3 has no line behind it.
  EXPECT_EQ(looks(), "v=2-3");
  EXPECT_TRUE(steps[1]->m_BgIng->IsActiveSelf() && steps[2]->m_BgLock->IsActiveSelf());
  // All three views get the same step. Those up to it are ticked, the later one keeps its number.
  for (const Ref<ContestStepView>& step : steps) step->UpdateData(2, true);
  EXPECT_EQ(looks(), "v=v=3");
  for (const Ref<ContestStepView>& step : steps) step->UpdateData(3, true);
  EXPECT_EQ(looks(), "v=v=v");
}

TEST_F(UnopenedContest, SheCanWalkHomeFromOne) {
  // The copy is made while she still stands at home, because Leave comes next and the walk needs
  // somebody to lead.
  const Task<Ref<Role>> copying = RoleFactory::Copy(Home::Player());
  for (int i = 0; i < 600 && !copying.IsDone(); ++i) Frames(1);
  const Ref<Role> herself = copying.Result();
  ASSERT_TRUE(herself);
  ASSERT_TRUE(Home::Leave());
  GameStateMgr::Instance().ChangeState(GameStateType::None);
  Stage::Current()->Enter(Stage::Client, herself);
  const Task<> walking = WalkHomeFromContest(herself);
  Frames(60);
  EXPECT_FALSE(walking.IsDone());
  for (int i = 0; i < 1800 && !walking.IsDone(); ++i) Frames(1);
  EXPECT_TRUE(walking.IsDone());
  // The walk has to clean up the copy: it is gone already or about to go.
  EXPECT_TRUE(!herself || herself->IsDying());
  EXPECT_EQ(GameStateMgr::Instance().CurState, GameStateType::Home);
}

TEST_F(UnopenedContest, AGuideOpensTheirPageUntilSheEntersOne) {
  const Guide* guide = Guide::Find("DirectorNode_Step_FashionContest");
  ASSERT_TRUE(guide);
  EXPECT_TRUE(guide->isPast());  // she is far beyond that level
  const Ref<FTUEUI> screen = Panels().OpenUI<FTUEUI>("ui/FTUEUI").Result();
  const Task<> playing = guide->run(*screen);
  Frames(600);
  EXPECT_FALSE(Scenes::FindComponents<ContestMissionItemView>().empty());
  EXPECT_FALSE(playing.IsDone());
  // Marking one contest as paid for stands in for entering it. That is what the guide waits for,
  // however long its page is open.
  Contests().All().front()->Change([](ContestItemSaveData& data) { data.costed = true; });
  Frames(2);
  EXPECT_TRUE(playing.IsDone());
}

TEST_F(UnopenedContest, PrizesOfSeveralAreJoinedAndToldAtOnce) {
  const std::string rubies(PropID::ContestCurrency), coins(PropID::SoftCurrency);
  const RewardList joined = GameEntry::GetModule<RewardModule>().GenerateRewards(
      PropSource::MissionReward, MergeReward({{rubies, 45}, {coins, 150}, {rubies, 35}}));
  // Both ruby prizes become one: 45 + 35 = 80, in the place of the first. With the coins that
  // makes two rewards, and so two transactions told.
  ASSERT_EQ(joined.size(), 2u);
  EXPECT_EQ(joined[0]->Count(), 80);
  const EventsTold told;
  Give(joined, {.button = "claim all", .reason = "contests_results"});
  EXPECT_EQ(told.Count("currency_transaction"), 2);
  EXPECT_EQ(told.Last("currency_transaction").Text("reason_extra"), "contests_results");
}

}  // namespace
