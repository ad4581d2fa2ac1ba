// The zodiac: coins light stars, each star gives once, and nothing that she has reached is lost at the end.
#include "game/common/level/stylist_xp_control.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/events/zodiac/zodiac_main_popup.h"
#include "game/events/zodiac/zodiac_module.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Earns coins, lights stars and claims them, through the zodiac's event, its module and its popup.
// The fixture brings her to level 10 and goes to 26 July 2027, when Leo runs; GoTo moves the clock
// and lets the events be made for the new date. DoReward answers with what it gave, so an empty
// list means that the star was out of reach or already taken.
class Zodiac : public WholeGame {
 protected:
  Zodiac() {
    GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
    while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
    GoTo(DateTime(2027, 7, 26, 8));
  }
  static void GoTo(DateTime time) {
    now = time;
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  }
  static ZodiacModule& Module() { return GameEntry::GetModule<ZodiacModule>(); }
  static ZodiacEvent& Event() { return *Module().CurEvent(); }
  // Stars are numbered from 1 here, while the list behind them starts at 0; there is no star 0.
  static const ZodiacRewardConfig& Star(std::size_t number) { return *Event().Stars()[number - 1]; }
  static int Count(std::string_view id) { return GameEntry::GetModule<GamePropManager>().GetItemCount(id); }
};

TEST_F(Zodiac, GivesWhatAReachedStarHoldsOnce) {
  ASSERT_TRUE(Module().IsRealActive());
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::ZodiacCoin_A, 25);
  EXPECT_TRUE(Event().DoReward(Star(3)).empty()) << "45 coins light it";
  // 25 coins are enough for the second star, and it can be taken before the first.
  EXPECT_FALSE(Event().DoReward(Star(2)).empty());
  EXPECT_EQ(Count("Earrings_Leo"), 1);
  EXPECT_TRUE(Event().DoReward(Star(2)).empty());
  EXPECT_EQ(Count(PropID::ZodiacCoin_A), 25) << "the coins are not spent";
  EXPECT_TRUE(Event().IsCanClaim()) << "the first star still waits";
}

TEST_F(Zodiac, PaysItsCoinsUntilTheGownIsReached) {
  // Looks only at the first reward; without any it counts as 0.
  const auto paid = [](const Win& win) {
    const std::vector<RewardConfig> rewards = ExtraRewards::For(win);
    return rewards.empty() ? 0 : rewards.front().count;
  };
  EXPECT_EQ(paid({WinKind::Mission, 3, 0}), 25);
  EXPECT_EQ(paid({WinKind::Mission, 3, 1}), 15);
  EXPECT_EQ(paid({WinKind::Mission, 2, 2}), 5);
  EXPECT_EQ(paid({WinKind::Mission, 0, 0}), 0);
  EXPECT_EQ(paid({WinKind::Battle}), 12);
  // With 400 coins the last star is reached, so the same battle that paid 12 now pays none.
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::ZodiacCoin_A, 400);
  EXPECT_EQ(paid({WinKind::Battle}), 0);
}

TEST_F(Zodiac, KeepsForHerWhatSheForgotAndWhatIsLeft) {
  // 100 of the 107 coins light five stars, so 7 are left over at the end. One star is taken here
  // in time, which leaves four for GetEndRewards.
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::ZodiacCoin_A, 107);
  Event().DoReward(Star(1));
  GoTo(DateTime(2027, 8, 2, 8));
  EXPECT_FALSE(Module().IsActive());
  EXPECT_EQ(Module().FindRun("Zodiac_7")->exchangedCount, 7) << "100 have lit her five stars";
  EXPECT_EQ(Count("Shoes_Leo"), 0);
  // This call also hands the rewards over: the shoes are hers only after it, and a second call
  // finds nothing more.
  EXPECT_EQ(Module().GetEndRewards().size(), 4u);
  EXPECT_EQ(Count("Shoes_Leo"), 1);
  EXPECT_TRUE(Module().GetEndRewards().empty());
  GoTo(DateTime(2027, 8, 24, 8));  // the next sign has brought other coins meanwhile
  // The old run must keep its own kind of coin, since the module's current one has changed by
  // then.
  EXPECT_EQ(Module().CurrencyOf(*Module().FindRun("Zodiac_7")), PropID::ZodiacCoin_A);
}

TEST_F(Zodiac, BringsMoonCoinsUnderAMoonSignAndASignOnlyInItsWeek) {
  GoTo(DateTime(2027, 8, 24, 8));
  ASSERT_TRUE(Module().IsRealActive());
  EXPECT_EQ(Event().eventId(), "zodiac_virgo");
  EXPECT_EQ(Module().Currency(), PropID::ZodiacCoin_B);
  // What battles pay has to follow the sign too, or she would win coins that light nothing.
  EXPECT_EQ(ExtraRewards::For({WinKind::Battle}).front().rewardId, PropID::ZodiacCoin_B);
}

TEST_F(Zodiac, ClimbsToWhatSheHasAndGivesAStarAtATap) {
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::ZodiacCoin_A, 30);
  Module().OpenEventLayer();
  // Time for the shown number to climb to her 30 coins.
  Frames(240);
  ZodiacMainPopup* sky = Panels().GetUIByType<ZodiacMainPopup>();
  ASSERT_TRUE(sky);
  EXPECT_EQ(Event().ShowedCurrency(), 30);
  // The views count from 0, so these are the second and third star. 30 coins reach the second, but
  // the third needs 45.
  EXPECT_EQ(sky->m_RewardViews[1]->State(), ZodiacRewardView::Claim);
  EXPECT_EQ(sky->m_RewardViews[2]->State(), ZodiacRewardView::Lock);
  sky->m_RewardViews[1]->Owner()->Get<QzButton>()->onClick();
  // No frame passes between the tap and this: the star is given at once and not after an
  // animation.
  EXPECT_EQ(sky->m_RewardViews[1]->State(), ZodiacRewardView::Finish);
  EXPECT_EQ(Count("Earrings_Leo"), 1);
}

}  // namespace
