// Fashion contests by their rules alone: when they come, what a walk costs, and what a place wins.
#include "engine/base/random.h"
#include "game/common/home_popups.h"
#include "game/common/reminders.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/contest/contest_main_control.h"
#include "game/events/contest/contest_module.h"
#include "game/events/contest/contest_multi_rank_popup.h"
#include "game/events/contest/contest_ranking.h"
#include "game/events/contest/contest_vote.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/rewards/stylist_points.h"
#include "game/missions/list/activity_main_view.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Drives the contest module by the clock, mostly without any screen. The seed makes the draws
// repeat, and GoTo sets the date and ticks, since the states follow only with a Tick. A contest
// goes from Ready to InVoting when she submits a look and to Complete when the votes are in; if
// she doesn't enter in time, it is Over.
struct ContestWeeks : WholeGame {
  ContestWeeks() {
    GameRandom().Seed(3);
    AddStylistPoints(100000);  // all kinds are open
    Contests().Tick();
  }

  static ContestModule& Contests() { return GameEntry::GetModule<ContestModule>(); }
  static int CountOf(std::string_view id) { return GameEntry::GetModule<GamePropManager>().GetItemCount(id); }
  static std::vector<Ref<ContestMission>> Ready(ContestType type) {
    std::vector<Ref<ContestMission>> ready = Contests().In(ContestMissionState::Ready);
    std::erase_if(ready, [type](const Ref<ContestMission>& contest) { return contest->Type() != type; });
    return ready;
  }
  static void GoTo(DateTime date) {
    now = date;
    Contests().Tick();
  }
  // Reads the ranking anew on each call. If no row is hers, the result is an empty one.
  static ContestRankItemData OwnRow(ContestMission& contest) {
    for (const ContestRankItemData& row : ContestRanking::Rows(contest))
      if (row.isSelf) return row;
    return {};
  }
};

TEST_F(ContestWeeks, TheFirstOnesAreShortAndEachDayBringsMore) {
  ASSERT_EQ(Ready(ContestType::Daily).size(), 2u);
  EXPECT_EQ(Ready(ContestType::Fast).size(), 1u);
  EXPECT_EQ(Ready(ContestType::Premium).size(), 1u);
  const DateTime end = Ready(ContestType::Daily)[0]->End();
  EXPECT_EQ(end - now, TimeSpan::FromMinutes(30));
  // Exactly at the end, not after it, the next two must be there. They last until midnight and not
  // for half an hour.
  GoTo(end);
  ASSERT_EQ(Ready(ContestType::Daily).size(), 2u);
  EXPECT_EQ(Ready(ContestType::Daily)[0]->Config().contestGroup, 2);
  EXPECT_EQ(Ready(ContestType::Daily)[0]->End(), now.Date().AddDays(1));
  // Group 2 was the first day's second pair. Then comes a group a day, and after the sixth the
  // first again.
  for (int group : {3, 4, 5, 6, 1}) {
    GoTo(now.Date().AddDays(1).AddSeconds(60));
    ASSERT_EQ(Ready(ContestType::Daily).size(), 2u);
    EXPECT_EQ(Ready(ContestType::Daily)[0]->Config().contestGroup, group);
  }
  // It is ten in the morning, so noon is 2 * 3600 seconds away.
  GoTo(now.Date().AddDays(1).AddSeconds(10 * 3600));
  EXPECT_EQ(Contests().NextOpening(), now.AddSeconds(2 * 3600));  // a quick one, at noon
  EXPECT_LT(Contests().All().size(), 9u);  // those that are over don't pile up
}

TEST_F(ContestWeeks, AWalkIsPaidOnceAndSoIsAPlace) {
  const Ref<ContestMission> contest = Ready(ContestType::Daily)[0];
  EXPECT_EQ(CountOf(PropID::Energy), 5);
  EXPECT_TRUE(contest->Submit("fashionContest_pose03"));
  // The second walk is refused and leaves the first pose as it was.
  EXPECT_FALSE(contest->Submit("fashionContest_pose01"));
  EXPECT_EQ(CountOf(PropID::Energy), 0);
  EXPECT_EQ(contest->Data().pose, "fashionContest_pose03");
  EXPECT_TRUE(Contests().Complete(*contest, OwnRow(*contest)).empty());  // nobody has voted yet
  GoTo(contest->VoteEnd());
  ASSERT_EQ(contest->State(), ContestMissionState::Complete);
  const ContestRankItemData own = OwnRow(*contest);
  // Places can be drawn by chance, but once the votes are in, asking twice must give the same one.
  EXPECT_EQ(own.rank, OwnRow(*contest).rank);
  const int rubies = CountOf(PropID::ContestCurrency);
  // The first call pays the prize and the second finds it paid, so the rubies rise by one prize
  // only.
  EXPECT_FALSE(Contests().Complete(*contest, own).empty());
  EXPECT_TRUE(Contests().Complete(*contest, own).empty());
  EXPECT_EQ(CountOf(PropID::ContestCurrency), rubies + own.rewards[0].count);
}

TEST_F(ContestWeeks, WhoIsBeingDressedIsInTime) {
  const std::vector<Ref<ContestMission>> contests = Ready(ContestType::Daily);
  {
    // While this object lives its contest stays open, here ten minutes past the end, and the other
    // one closes. The braces end its life before the next Tick.
    const ContestMission::Playing playing(contests[0]);
    GoTo(contests[0]->End().AddSeconds(600));
    EXPECT_EQ(contests[0]->State(), ContestMissionState::Ready);
    EXPECT_EQ(contests[1]->State(), ContestMissionState::Over);
    // A refused walk costs nothing, so the energy is still there for the contest she is dressing
    // for.
    EXPECT_FALSE(contests[1]->Submit(""));
    EXPECT_EQ(CountOf(PropID::Energy), 5);
    EXPECT_TRUE(contests[0]->Submit(""));
  }
  // Nothing holds it open any more, but her look is in, so it must not count as missed.
  Contests().Tick();
  EXPECT_NE(contests[0]->State(), ContestMissionState::Over);
}

TEST_F(ContestWeeks, TheNextStartFindsThemAsTheyWere) {
  const Ref<ContestMission> contest = Ready(ContestType::Daily)[0];
  contest->Submit("fashionContest_pose05");
  ContestVote::FinishRound();
  Contests().LaterInit();
  ASSERT_EQ(Contests().In(ContestMissionState::InVoting).size(), 1u);
  // After loading, the contest is recognised by its guid, not by being the same object.
  EXPECT_EQ(Contests().In(ContestMissionState::InVoting)[0]->Data().guid, contest->Data().guid);
  // The walk took her 5 energy and the round of votes brought 5. One more start must not give them
  // again.
  EXPECT_EQ(CountOf(PropID::Energy), 5);  // of her votes
  Contests().LaterInit();
  EXPECT_EQ(CountOf(PropID::Energy), 5);
}

TEST_F(ContestWeeks, PlacesAreFixedAtFirstAndThenDrawn) {
  // The first contests have fixed places: third, then second, then first.
  for (const auto [played, place] : {std::pair(0, 3), {1, 2}, {2, 1}, {5, 1}})
    EXPECT_EQ(ContestRanking::Draw(played), place);
  std::set<int> places;
  // With 200 draws each of the five places should turn up, and no other may. The seed keeps the
  // result the same from run to run.
  for (int i = 0; i < 200; ++i) places.insert(ContestRanking::Draw(40));
  EXPECT_EQ(places, (std::set{1, 2, 3, 4, 5}));
  const std::vector<ContestRankItemData> rows = ContestRanking::Rows(*Ready(ContestType::Daily)[0]);
  ASSERT_EQ(rows.size(), 10u);
  EXPECT_TRUE(std::ranges::is_sorted(rows, std::greater(), &ContestRankItemData::score));
}

// The phone tells her as soon as the votes are in, but lets her sleep.
TEST_F(ContestWeeks, VotesAreToldByDay) {
  const Ref<ContestMission> contest = Ready(ContestType::Daily)[0];
  const auto told = [] {
    DateTime date;
    // Finds the reminder by how its text begins. Without one the date stays empty, which is what
    // the first and last checks expect.
    for (const SchedulingNotification& reminder : Reminders::All(now).notifications)
      if (reminder.text.starts_with("The votes are in!")) date = reminder.trigger.TriggerTime(now);
    return date;
  };
  EXPECT_EQ(told(), DateTime());
  contest->Submit("");
  EXPECT_EQ(told(), contest->VoteEnd());
  // At 19:00 she is told at once. From 20:00, or at 03:00, the reminder waits until the next
  // 08:00.
  const DateTime evening(2026, 3, 1, 19), night(2026, 3, 1, 20), late(2026, 3, 2, 3), morning(2026, 3, 2, 8);
  for (const auto& [end, reminder] : {std::pair(evening, evening), {night, morning}, {late, morning}}) {
    contest->Change([end](ContestItemSaveData& data) { data.voteEnd = end.ticks; });
    EXPECT_EQ(told(), reminder) << PrintText(end);
  }
  GoTo(contest->VoteEnd());
  EXPECT_EQ(told(), DateTime());
}

// At home two that have ended come together, and what both bring is hers at once.
TEST_F(ContestWeeks, SeveralResultsComeTogether) {
  const std::vector<Ref<ContestMission>> contests = Ready(ContestType::Daily);
  for (const Ref<ContestMission>& contest : contests) contest->Submit("");
  GoTo(contests[0]->VoteEnd());
  const Task<PopupShowResult> results =
      HomePopups::RunOne("Fashion_Contest_Leaderboard", SingleShowMode::Force);
  Frames(120);
  const Ref<ContestMultiRankPopup> popup = Panels().GetUIByType<ContestMultiRankPopup>();
  ASSERT_TRUE(popup);
  EXPECT_EQ(popup->rows->Children().size(), 2u);
  // The prizes are already counted before she claims them. The button only shows them, so the
  // number must be the same at the end.
  const int rubies = CountOf(PropID::ContestCurrency);
  EXPECT_GE(rubies, 40);
  popup->m_ClaimButton->onClick();
  ClothRewardPopup* const prize = Until<ClothRewardPopup>();  // of both together
  ASSERT_TRUE(prize);
  Frames(120);
  Tap(prize->collectButton);
  Frames(30);
  EXPECT_TRUE(MultiplyRewardPop::IsPlaying());  // it flies to the counters
  Frames(600);
  EXPECT_TRUE(results.IsDone());
  EXPECT_EQ(CountOf(PropID::ContestCurrency), rubies);
}

TEST_F(ContestWeeks, ThoseThatSheCanEnterStandFirst) {
  const Ref<ContestMission> first = Ready(ContestType::Daily)[0];
  first->Submit("");
  GoTo(first->VoteEnd());
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::Energy, 5);
  // One contest waits for its prize and this one for votes, so all three states are in the list.
  Ready(ContestType::Daily)[0]->Submit("");
  ActivityMainView::Open(ActivityType::Contest);
  Frames(90);
  std::vector<ContestMissionState> states;
  for (const ContestRow& row : Scenes::FindComponents<ContestMainControl>().front()->dataList())
    if (row.contest) states.push_back(row.contest->State());
  // Only neighbours are joined, so a state that came back further down would make a fourth entry
  // and fail.
  const auto last = std::ranges::unique(states);
  EXPECT_EQ(std::vector(states.begin(), last.begin()),
            (std::vector{ContestMissionState::Ready, ContestMissionState::Complete,
                         ContestMissionState::InVoting}));
}

TEST_F(ContestWeeks, ThePopupThatPresentsThemLeadsThere) {
  HomePopups::RunOne("Contest_Preview", SingleShowMode::Force).Forget();
  Frames(60);
  SceneObject* const popup = Panels().GetUI("ui/ContestPreviewPopup")->Owner();
  popup->Find("goBtn")->Get<QzButton>()->onClick();
  Frames(120);
  EXPECT_FALSE(Scenes::FindComponents<ContestMissionItemView>().empty());
}

// Testers look at one piece on everybody. What doesn't exist changes nothing.
TEST_F(ContestWeeks, APieceCanBeTriedOnAllWhoAreVotedOn) {
  const ContestConfig& contest = Ready(ContestType::Daily)[0]->Config();
  ContestVote::hasDebugPiece = true;
  for (const char* piece : {"Dress_LagoonParty", "Dress_OfNobody"}) {
    ContestVote::debugPiece = piece;
    const bool isKnown = GameEntry::GetModule<GamePropManager>().GetDressConfigById(piece) != nullptr;
    // A known piece is the whole look of both women; with an unknown one the looks must be
    // something else.
    const std::vector<std::vector<std::string>> looks = ContestVote::Dress(contest);
    ASSERT_EQ(looks.size(), 2u);
    for (const std::vector<std::string>& look : looks)
      EXPECT_EQ(look == std::vector<std::string>{piece}, isKnown);
  }
  // Both settings are static and would dress the women of later tests too.
  ContestVote::hasDebugPiece = false;
  ContestVote::debugPiece.clear();
}

// Two women for each contest that can be voted on; and its wishes can be met by what a new player has.
TEST_F(ContestWeeks, EveryWishCanBeMet) {
  // Collects what she has in the wardrobe at the start, against which every wish in the table is
  // then held.
  std::vector<const PropItemConfig_Dress*> own;
  for (const PropItemConfig_Dress* dress : GameEntry::GetModule<GamePropManager>().GetAllDressConfigList())
    if (GameEntry::GetModule<GamePropManager>().GetItemCount(dress->id) > 0) own.push_back(dress);
  for (const auto& [id, contest] : ContestTables::Get().contestConfig) {
    EXPECT_EQ(ContestVote::Dress(contest).size(), 2u) << id;
    for (const RequirementConfig& wish : contest.Requirements())
      EXPECT_TRUE(std::ranges::any_of(own, [&](auto* dress) { return wish.IsFit(*dress); }))
          << id << " asks for " << wish.Name();
    // The places that can be drawn are 1 to 5, and none of them may be without a prize.
    for (int place = 1; place <= 5; ++place)
      EXPECT_FALSE(ContestTables::Get().PrizeOf(contest, place).empty()) << id;
  }
}

}  // namespace
