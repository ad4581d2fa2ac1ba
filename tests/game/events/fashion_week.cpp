// Fashion Week: buttons close a coat, each button gives once to everybody and once with the pass, and nothing is lost.
#include "game/events/fashion_week/fashion_week_module.h"

#include "game/common/guides.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/events/fashion_week/fashion_week_info_pop.h"
#include "game/events/fashion_week/fashion_week_item_node_view.h"
#include "game/events/fashion_week/fashion_week_item_view.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/items/rewards/stylist_points.h"
#include "game/shop/shop_module.h"
#include "game/ui/scrolling/scroll_rect_move_tool.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/guided_by.h"
#include "tests/game/whole_game.h"

namespace {

// Takes Fashion Week from the winning of buttons to what is left after its end. GoTo sets the
// shared clock and lets the event manager begin or end events by it. Give adds buttons, from which
// the event works out its level, and DoReward hands out one side of a level: true for the free
// side, false for the side of the pass. The constructor raises the player to level 10 and goes to
// 13 January 2027, when an event is on.
class FashionWeek : public WholeGame {
 protected:
  FashionWeek() {
    GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
    while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
    GoTo(DateTime(2027, 1, 13, 9));
  }
  static void GoTo(DateTime time) {
    now = time;
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  }
  static FashionWeekModule& Module() { return GameEntry::GetModule<FashionWeekModule>(); }
  // Usable only while an event is on, since CurEvent() is null after the end; tests that go past
  // it ask the module instead.
  static FashionWeekEvent& Event() { return *Module().CurEvent(); }
  // Levels count from 1 and the list from 0, so Level(3) is Levels()[2], and 0 is not allowed.
  static const FashionWeekRewardConfig& Level(std::size_t number) { return *Event().Levels()[number - 1]; }
  static int Count(std::string_view id) { return GameEntry::GetModule<GamePropManager>().GetItemCount(id); }
  static void Give(int buttons) {
    GameEntry::GetModule<GamePropManager>().AddItem(PropID::FWButton, buttons);
  }
  static bool IsForSale(std::string_view id) {
    return PriceOf(*GameEntry::GetModule<GamePropManager>().GetDressConfigById(id)).has_value();
  }
};

TEST_F(FashionWeek, GivesWhatIsBesideAClosedButtonOnceOnEachSide) {
  ASSERT_TRUE(Module().IsRealActive());
  Give(16);
  // 16 buttons close exactly three levels.
  EXPECT_EQ(Event().Level(), 3);
  EXPECT_TRUE(Event().DoReward(true, Level(4)).empty()) << "23 buttons close it";
  EXPECT_TRUE(Event().DoReward(false, Level(1)).empty()) << "she has no pass";
  EXPECT_FALSE(Event().DoReward(true, Level(3)).empty());
  EXPECT_TRUE(Event().DoReward(true, Level(3)).empty());
  EXPECT_EQ(Count("Earrings_SpareButtons"), 1);

  // The pass also opens the sides of levels closed before it was bought, so level 1, refused
  // above, now gives.
  Module().Pass()->Buy();
  EXPECT_FALSE(Event().DoReward(false, Level(1)).empty());
  EXPECT_TRUE(Event().DoReward(false, Level(1)).empty());
  EXPECT_EQ(Count("Bracelet_ButtonRow"), 1);
  EXPECT_EQ(Count(PropID::FWButton), 16) << "buttons are not spent";
  EXPECT_TRUE(Event().IsCanClaim());
}

TEST_F(FashionWeek, ADotLeadsToANewLevelUntilSheHasLooked) {
  ActivityManager& dots = GameEntry::GetModule<ActivityManager>();
  dots.RemoveRedTip(Event().eventId());
  // One button closes no level, so no dot appears; with 15 more she has 16 and stands at level 3.
  Give(1);
  EXPECT_FALSE(dots.IsRedTip(Event().eventId()));
  Give(15);
  EXPECT_TRUE(dots.IsRedTip(Event().eventId()));
  Module().OpenEventLayer();
  Frames(60);
  EXPECT_FALSE(dots.IsRedTip(Event().eventId()));
}

TEST_F(FashionWeek, PaysForWinsUntilTheCoatIsClosed) {
  // New stars pay 5 buttons apiece: three from none give 15, three after one give 10. Playing
  // again without a new star gives 1, and a mission without stars gives nothing.
  const struct {
    Win win;
    int buttons;
  } wins[] = {{{WinKind::Mission, 0, 0}, 0}, {{WinKind::Mission, 3, 0}, 15}, {{WinKind::Mission, 3, 1}, 10},
              {{WinKind::Mission, 2, 2}, 1}, {{WinKind::Battle}, 5},         {{WinKind::Contest}, 0}};
  for (const auto& [win, buttons] : wins) {
    const std::vector<RewardConfig> paid = ExtraRewards::For(win);
    // No reward at all is read as 0, because front() must not be called on an empty list.
    EXPECT_EQ(paid.empty() ? 0 : paid.front().count, buttons) << win.stars << " " << win.starsBefore;
  }
  // 100 buttons close the whole coat, so the battle that paid 5 above pays nothing now.
  Give(100);
  EXPECT_TRUE(ExtraRewards::For({WinKind::Battle}).empty());
  EXPECT_TRUE(Module().IsRealActive()) << "its presents still wait";
}

TEST_F(FashionWeek, KeepsForHerWhatSheForgotAndWhatIsLeft) {
  // Three levels take 16 buttons, and the other 4 don't reach the 23 of the fourth.
  Give(20);
  Event().DoReward(true, Level(1));
  EXPECT_TRUE(Module().HasWaitingRewards());
  const int coins = Count(PropID::SoftCurrency);
  // By this date the event is over. Going there settles the run: the buttons are gone and the
  // unused 4 are noted in it.
  GoTo(DateTime(2027, 1, 19, 9));
  EXPECT_FALSE(Module().CurEvent());
  EXPECT_EQ(Module().FindRun("1")->exchangedCount, 4) << "16 have closed three buttons";
  EXPECT_EQ(Count(PropID::FWButton), 0);
  // Level 1 was taken in time, so the free sides of levels 2 and 3 remain. The call hands them out
  // as well, which is why the next one comes back empty.
  EXPECT_EQ(Module().GetEndRewards().size(), 2u) << "the right side was never hers";
  EXPECT_EQ(Count("Earrings_SpareButtons"), 1);
  // The 4 buttons left over are noted but have not turned into coins yet.
  EXPECT_EQ(Count(PropID::SoftCurrency), coins);
  EXPECT_TRUE(Module().GetEndRewards().empty());
  EXPECT_FALSE(Module().HasWaitingRewards());
}

TEST_F(FashionWeek, ComesAgainUntilSheHasSeenItAndThenBringsTheNextCoat) {
  GoTo(DateTime(2027, 3, 10, 9));
  EXPECT_EQ(Event().eventId(), "fw_001") << "she never looked at it";
  // Opening the coat is what counts as having seen it; the next run then brings fw_002 instead of
  // fw_001 again.
  Module().OpenEventLayer();
  Frames(60);
  Panels().GetUIByType<FashionWeekInfoPop>()->ClosePanel();
  Frames(60);
  GoTo(DateTime(2027, 5, 5, 9));
  EXPECT_EQ(Event().eventId(), "fw_002");
  GoTo(DateTime(2027, 5, 20, 9));
  EXPECT_FALSE(Module().CurEvent());
}

TEST_F(FashionWeek, SellsLaterWhatOnlyThePassBringsToWhoHadIt) {
  EXPECT_FALSE(IsForSale("Shoes_ButtonSpat")) << "now it can be won";
  GoTo(DateTime(2027, 1, 20, 9));
  // Prices follow the wardrobe's view of the events, so it is brought up to date after each change
  // before asking.
  GameEntry::GetModule<GameWardrobeModule>().UpdateEvents();
  EXPECT_TRUE(IsForSale("Shoes_ButtonSpat"));
  EXPECT_FALSE(IsForSale("Dress_Finale"));
  // Writes the purchase straight into the save, as if she had bought the pass of that collection.
  // The end of the event alone did not put the dress on sale.
  FashionWeekModule::Edit().BuyIaps.push_back("collection_100");
  GameEntry::GetModule<GameWardrobeModule>().UpdateEvents();
  EXPECT_TRUE(IsForSale("Dress_Finale"));
}

TEST_F(FashionWeek, ClosesTheCoatUpToWhatSheHasAndOpensItsPocketsAtATap) {
  // 12 buttons close two levels. Rows count from 0, so row 1 is level 2 and can be claimed, while
  // row 2 is level 3 and stays locked.
  Give(12);
  Module().OpenEventLayer();
  Frames(120);
  FashionWeekInfoPop* coat = Panels().GetUIByType<FashionWeekInfoPop>();
  ASSERT_TRUE(coat);
  EXPECT_EQ(Event().ShowedCurrency(), 12);
  const auto state = [coat](std::size_t row, bool isFree) {
    return (isFree ? coat->rows[row]->free : coat->rows[row]->premium)->State();
  };
  EXPECT_EQ(state(1, true), InfoRewardState::Claim);
  EXPECT_EQ(state(2, true), InfoRewardState::Lock);
  EXPECT_EQ(state(0, false), InfoRewardState::IAP);
  const int gems = Count(PropID::HardCurrency);
  coat->rows[1]->premium->Button().onClick();
  EXPECT_FALSE(Event().HasPass()) << "no price stands there";
  coat->rows[1]->free->Button().onClick();
  EXPECT_EQ(state(1, true), InfoRewardState::Finish);
  Module().Pass()->Buy();
  // With the pass bought, the right side follows the buttons like the left: row 1 can be claimed,
  // row 2 is locked.
  EXPECT_EQ(state(1, false), InfoRewardState::Claim);
  EXPECT_EQ(state(2, false), InfoRewardState::Lock);
  coat->rows[1]->premium->Button().onClick();
  EXPECT_EQ(Count(PropID::HardCurrency), gems + 10);
}

TEST_F(FashionWeek, ShowsHerAroundAgainWhenSheLeavesTheCoatBeforeSheKnowsIt) {
  BeGuidedBy("FashionWeekGuide");
  // Marked as played, so that the preview doesn't come before the coat and its guide.
  Module().EditRun(Event().key).previewPopupPlayed = true;
  // The second round is the point: leaving halfway stops the guide but must not count as having
  // finished it.
  for (int i = 0; i < 2; ++i) {
    Module().OpenEventLayer();
    Frames(150);
    EXPECT_TRUE(Guides::IsRunning());
    Panels().GetUIByType<FashionWeekInfoPop>()->ClosePanel();
    Frames(60);
    EXPECT_FALSE(Guides::IsRunning());
  }
}

TEST_F(FashionWeek, BringsTheNextPresentIntoSight) {
  // The coat is closed to the top but nothing has been taken, so the next present is the one in
  // the first row.
  Give(100);
  Module().OpenEventLayer();
  // Long enough for the climb over all the buttons to end and for the list to come back to row 0.
  Frames(300);
  const FashionWeekInfoPop& coat = *Panels().GetUIByType<FashionWeekInfoPop>();
  EXPECT_TRUE(ScrollRectMoveTool(coat.list.Get()).InViewPort(coat.rows[0]->Owner()->Rect()))
      << "the climb has ended far below it";
}

}  // namespace
