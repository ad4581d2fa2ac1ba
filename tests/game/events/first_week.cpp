// The presents of the first week: one a day, whatever the clock does, and never half of one.
#include "game/events/first_week/first_week.h"

#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/pieces/piece_cell.h"
#include "game/common/rewards/reward_presentation_popup.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/first_week/first_week_day.h"
#include "game/events/first_week/first_week_popup.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Checks the calendar of the seven presents by setting the saved claim and the clock directly and
// then asking the module what is due. Record() opens the stored document itself, so a test can
// write a past that no sequence of taps would easily bring about. One test goes through the popup
// frame by frame, to see that inventory and record change together; the last looks at the label on
// a piece that comes as a present. The fixture gives experience first.
struct FirstWeekTest : WholeGame {
  SevenDayModule& week = GameEntry::GetModule<SevenDayModule>();
  FirstWeekTest() { GameEntry::GetModule<StylistXpControl>().AddXP(5000); }
  static SevenDaySaveData& Record() { return *GameEntry::GetModule<StorageManager>().Edit().sevenDayData; }
};

TEST_F(FirstWeekTest, EachDateBringsOnePresent) {
  // The date decides, not the hours between. From 23:59 to 0:00 is one minute and brings a
  // present; from 0:30 to 23:30 on the autumn day of 25 hours is a full 24 hours and brings none.
  // A date before that of the last claim brings none either.
  struct {
    const char* what;
    DateTime claimed, now;
    bool isNext;
  } const cases[] = {{"the same evening", {2026, 3, 1, 9}, {2026, 3, 1, 23, 59}, false},
                     {"a minute later", {2026, 3, 1, 23, 59}, {2026, 3, 2}, true},
                     {"a night of 23 hours", {2026, 3, 28, 22}, {2026, 3, 29, 1}, true},
                     {"a night of 25 hours", {2026, 10, 25, 0, 30}, {2026, 10, 25, 23, 30}, false},
                     {"a flight into yesterday", {2026, 3, 2, 1}, {2026, 3, 1, 5}, false},
                     {"a flight into tomorrow", {2026, 3, 1, 23}, {2026, 3, 2, 20}, true},
                     {"the clock goes back by an hour", {2026, 3, 2, 0, 30}, {2026, 3, 1, 23, 30}, false},
                     {"a week without the game", {2026, 3, 1, 9}, {2026, 3, 8, 9}, true}};
  for (const auto& [what, claimed, then, isNext] : cases) {
    SCOPED_TRACE(what);
    // Set anew for each case, as a successful claim moves the record on to day 4.
    Record().claimDay = 3;
    Record().lastClaimTime = claimed.ticks;
    now = then;
    EXPECT_EQ(week.IsCanClaim(), isNext);
    EXPECT_EQ(week.GetState(3), isNext ? SevenDayState::Claim : SevenDayState::Unlocking);
    // A refused claim gives an empty list and leaves the day at 3.
    EXPECT_EQ(week.Claim(3).empty(), !isNext);
    EXPECT_EQ(week.Day(), isNext ? 4 : 3);
  }
}

TEST_F(FirstWeekTest, AMinuteInTheWrongYearCostsNoYear) {
  Record().lastClaimTime = DateTime(2027, 3, 1).ticks;
  // The last claim seems to lie in the future, and a date before it brings no present, so without
  // this she would wait until March 2027. Afterwards the claim counts as today's: nothing more
  // now, the next one tomorrow.
  SavedMoments::JudgeAll(GameEntry::GetModule<StorageManager>().Edit());
  EXPECT_FALSE(week.IsCanClaim());
  now = now.AddDays(1);
  EXPECT_TRUE(week.IsCanClaim());
}

TEST_F(FirstWeekTest, SevenDaysBringTheWholeCollection) {
  EXPECT_FALSE(week.Claim(2).size());  // not before the first
  // The clock moves a day with each turn, since a second claim on the same date would give
  // nothing.
  for (int day = 1; day <= SevenDayModule::days; ++day, now = now.AddDays(1)) {
    ASSERT_TRUE(week.IsOpen());
    for (const Ref<GameReward>& reward : week.Claim(day))
      EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount(reward->ID()), 1) << reward->ID();
  }
  EXPECT_EQ(week.GetCurrentAmount(), SevenDayModule::pieces);
  EXPECT_FALSE(week.IsOpen());
}

TEST_F(FirstWeekTest, ADayWithoutAPresentIsPassedOver) {
  auto& rows = StaticDataService<SevenDayConfigJson>::Instance().GameData.sevenDayConfig;
  // Three odd rows: day 3 without its present, a second row for day 4, and a row for a day beyond
  // the week. InitModule has to run again to take them in.
  rows["3"].reward1 = {};
  rows["again"] = rows["4"];
  rows["never"].day = 12;
  week.InitModule();
  week.Claim(1);
  now = now.AddDays(1);
  EXPECT_FALSE(week.Claim(2).empty());
  // After day 2 comes 4, because day 3 has nothing to give; stopping there would block the rest of
  // the week.
  EXPECT_EQ(week.Day(), 4);
  now = now.AddDays(1);
  EXPECT_EQ(week.Claim(4).size(), 2);
}

// The document is written between two frames: in none of them may she have the present without its being noted.
TEST_F(FirstWeekTest, APresentIsHersAndNotedInOneStep) {
  Task<bool> popup = SevenDayPopup::Show("auto");
  Frames(60);
  Panels().GetUIByType<SevenDayPopup>()->m_ItemViews[0]->m_BtnSelf->onClick();
  // Goes one frame at a time, for at most 900, so that no state between two frames is missed.
  for (int i = 0; i < 900 && !popup.IsDone(); ++i) {
    // Both sides change in the same frame: 0 pairs with day 1, and 1 with day 2.
    EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount("Shoes_RainWelly"), Record().claimDay - 1);
    if (const auto* present = Panels().GetUIByType<RewardPresentationPopup>())
      present->collectButton->onClick();
    Frames(1);
  }
  EXPECT_TRUE(popup.IsDone());
  EXPECT_EQ(Record().claimDay, 2);
}

TEST_F(FirstWeekTest, NobodyIsToldToBuyAPresent) {
  // The labels are compared as English text, so the language is fixed first.
  GameMultilingualModule::SetCurrentLanguage(GameLanguage::English);
  const Ref<PieceCell> cell = Instantiate<PieceCell>("parts/ClothesCell", nullptr);
  const auto labelOf = [&](const char* piece) {
    // Shown as worn, though she hasn't been given it: the case in which a cell would offer to sell
    // the piece.
    cell->ShowForLook(*GameEntry::GetModule<GamePropManager>().GetItemBagData(piece), {.isWorn = true});
    return cell->buyLabel->text;
  };
  EXPECT_EQ(labelOf("Coat_RainCape"), "Win it");
  EXPECT_EQ(labelOf("Dress_FifthTimeRound"), "Buy");
  cell->Owner()->Destroy();
}

}  // namespace
