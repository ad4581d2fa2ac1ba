// The evening show by its rules alone: what a battle brings, when the next one opens, and what becomes of one that is cut off.
#include "engine/base/random.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/events/game_event_manager.h"
#include "game/events/top_stylist/top_stylist_competitor.h"
#include "game/events/top_stylist/top_stylist_event.h"
#include "game/events/top_stylist/top_stylist_plan.h"
#include "game/events/top_stylist/top_stylist_record.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "tests/game/whole_game.h"

namespace {

// Runs the evening show without its panels. TopStylistRecord tells which battle is next and takes
// its result, and the module says whether she can play and how long she has to wait. The
// constructor seeds the random numbers and raises her level before CheckGenerateEvent, so that
// each test of this fixture starts with an event at hand. The rankings at the end need none of
// this and work on competitors alone.
struct TopStylistBattles : WholeGame {
  TopStylistBattles() {
    GameRandom().Seed(3);
    AddStylistPoints(100000);  // far above its level
    Show().CheckGenerateEvent();
  }

  static TopStylistModule& Show() { return GameEntry::GetModule<TopStylistModule>(); }
  static int Coins() {
    return GameEntry::GetModule<GamePropManager>().GetItemCount(std::string(PropID::SoftCurrency));
  }
  // Empty once the event has no battle left.
  static std::string Next() { return TopStylistRecord::Battle() ? TopStylistRecord::Battle()->battleId : ""; }
  static void Finish(int place) {
    // Places count from 0, so 0 wins. The battle is looked up anew at each call, which lets calls
    // in a row finish one after another. An event has to be there.
    TopStylistRecord::Finish({.eventId = TopStylistRecord::Event()->id,
                              .battleId = Next(),
                              .place = place,
                              .end = GameGlobalUtil::Now()});
  }
  static void EnterRound(int index) {
    // The index counts from 0 too, and the battle is left unfinished, for SettleInterrupted to
    // find.
    const TopStylistTables::Rounds rounds = TopStylistTables::Get().RoundsOf(*Show().NextBattle());
    TopStylistRecord::EnterRound(*rounds[std::size_t(index)], index);
  }
};

TEST_F(TopStylistBattles, PayTheirPlaceAndOpenTheNextOne) {
  ASSERT_EQ(Next(), "Sparkle");
  EXPECT_TRUE(Show().Wait().IsOver());
  const int coins = Coins();
  Finish(0);
  EXPECT_EQ(Coins(), coins + 400);
  EXPECT_EQ(Next(), "SundayPark");
  EXPECT_EQ(Show().Wait().Price(), 18);  // an hour
  // One minute more than the hour of waiting.
  now = now.AddSeconds(61 * 60);
  EXPECT_TRUE(Show().HasNewBattle());
  // With the one before, these make the four battles of an event. The record takes them without
  // minding the wait.
  for (int i = 0; i < 3; ++i) Finish(3);
  EXPECT_EQ(Next(), "");
  EXPECT_FALSE(Show().CanPlay());
  EXPECT_TRUE(Show().IsActive()) << "its card stays until the end";
}

TEST_F(TopStylistBattles, ThatAreCutOffAreOverOnlyBeyondTheFirstRound) {
  const int coins = Coins();
  EnterRound(0);
  TopStylistRecord::SettleInterrupted();
  EXPECT_EQ(Next(), "Sparkle");
  EXPECT_EQ(Coins(), coins);

  EnterRound(1);  // three are left: the third place
  TopStylistRecord::SettleInterrupted();
  EXPECT_EQ(Coins(), coins + 200);
  EXPECT_EQ(Next(), "SundayPark");
  // Unlike a battle played to its end, one that was cut off starts no wait.
  EXPECT_TRUE(Show().Wait().IsOver());
  TopStylistRecord::SettleInterrupted();
  EXPECT_EQ(Coins(), coins + 200) << "paid once";
}

TEST_F(TopStylistBattles, OutliveAClockThatIsSetBack) {
  Finish(0);
  const DateTime today = now;
  // The battle now seems to have ended in the future. She can't play, but the event has to survive
  // the check. Two hours after the true time the wait of one hour is over, and the same battle is
  // still next.
  now = now.AddDays(-2);
  Show().CheckGenerateEvent();
  EXPECT_FALSE(Show().CanPlay());
  now = today.AddSeconds(7200);
  Show().CheckGenerateEvent();
  EXPECT_EQ(Next(), "SundayPark");
  EXPECT_TRUE(Show().CanPlay());
}

TEST_F(TopStylistBattles, ComeInEventsOfFourAndThenAnew) {
  std::vector<std::string> last;
  for (int event = 0; event < 6; ++event) {
    const TopStylistTables::Battles battles = TopStylistRecord::BattlesOf(*TopStylistRecord::Event());
    ASSERT_EQ(battles.size(), 4u) << event;
    std::vector<std::string> ids;
    for (const TopStylistBattleConfig* battle : battles) {
      ids.push_back(battle->id);
      // From the fourth event on, no battle may return from the event just before.
      if (event > 2) EXPECT_EQ(std::ranges::count(last, battle->id), 0) << "it had just come";
      // The battle is already in the list, so 1 means that it comes once in this event.
      EXPECT_EQ(std::ranges::count(ids, battle->id), 1);
      Finish(1);
    }
    last = ids;
    now = Show().BaseEvent()->endTime().AddSeconds(1);
    // Goes on day by day until an event is there that hasn't run out. BaseEvent is asked only if
    // the record has an event.
    while (!TopStylistRecord::Event() || Show().BaseEvent()->IsTimeout()) {
      Show().CheckGenerateEvent();
      now = now.AddDays(1);
    }
  }
  EXPECT_EQ(TopStylistRecord::PlayedEver(), 24);
}

TEST_F(TopStylistBattles, TheFirstOneIsWritten) {
  const TopStylistWinRateConfig hopeless;
  // The order of these calls matters: the same arguments give 0 here and 3 in the last call.
  // Places count from 0, so 2 is the last of three and 3 the last of four.
  EXPECT_EQ(TopStylistPlan::PlaceFor(0, 4, hopeless, true), 0);
  EXPECT_EQ(TopStylistPlan::PlaceFor(1, 3, hopeless, false), 2) << "whoever isn't dressed comes last";
  EXPECT_EQ(TopStylistPlan::PlaceFor(1, 3, hopeless, true), 1);
  EXPECT_EQ(TopStylistPlan::PlaceFor(2, 2, hopeless, true), 0);
  EXPECT_EQ(TopStylistPlan::PlaceFor(0, 4, hopeless, true), 3);
}

TEST(TopStylistRankings, SendHomeWhoHasLeast) {
  TopStylists all;
  for (const int points : {300, 500, 500, 120}) {
    all.push_back(MakeRef<TopStylistCompetitor>());
    MissionScore score;
    score.Entry(ScoreCategoryType::Dress).score = score.totalScore = points;
    all.back()->SubmitRound(1, score, {});
  }
  all[0]->isPlayer = true;
  // Parts the two who have 500 points each, before their rounds are counted, so that no place is
  // shared.
  TopStylistRanking::Separate(all);
  for (const Ref<TopStylistCompetitor>& one : all) {
    one->CountRound();
    // The second call is on purpose: counting a round again must leave the total at 300, not 600.
    one->CountRound();
  }
  EXPECT_EQ(all[0]->total, 300);
  EXPECT_NE(all[1]->total, all[2]->total);
  TopStylistRanking::Refresh(all);
  // Two have more than 300, so the player is third. The list itself keeps its order, and the rank
  // is held in place alone.
  EXPECT_EQ(all[0]->place, 2);
  TopStylistRanking::SendHome(all, 3);
  EXPECT_EQ(all[3]->status, TopStylistCompetitor::Out);
  // With three left the last place is 2, which the player already had; what changes is the status.
  TopStylistRanking::MakeLast(*all[0], all);
  EXPECT_EQ(all[0]->place, 2);
  EXPECT_EQ(all[0]->status, TopStylistCompetitor::Out);
}

}  // namespace
