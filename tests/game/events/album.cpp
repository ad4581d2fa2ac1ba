// The album of postcards: a stamp for each day with a mission, which begins at three in the morning.
#include "game/events/album/album.h"

#include "game/common/analytics/mission_extras.h"
#include "game/common/deeds.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewards/reward_presentation_popup.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/ac_notification_item_view.h"
#include "game/events/album/album_popup.h"
#include "game/events/album/album_stamp.h"
#include "game/events/first_week/first_week.h"
#include "game/events/first_week/first_week_day.h"
#include "game/events/first_week/first_week_popup.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Plays the album day by day by moving the clock and reporting won missions, without playing any.
// A stamp goes from Locked to Started when its day begins, to Unclaimed with a win and to Claimed
// when its present is taken; the last present follows once all stamps are claimed. The fixture
// puts the first week behind her, since a win there doesn't count for the album. Stamp() reads the
// current album, so a test must unlock one first.
struct AlbumTest : WholeGame {
  DailyActivityRewardsModule& stamps = GameEntry::GetModule<DailyActivityRewardsModule>();
  AlbumTest() {
    GameEntry::GetModule<StorageManager>().Edit().sevenDayData->claimDay = SevenDayModule::days + 1;
  }
  const AlbumStamp& Stamp(std::size_t index) const { return stamps.Current()->stamps.at(index); }
  static void Win() { GlobalEvent::DispatchEvent(EEventMisType::CompleteClientMission, std::string("Aiko")); }
};

TEST_F(AlbumTest, ADayBeginsAtThree) {
  ASSERT_TRUE(stamps.ReachUnlockPoint());
  stamps.Unlock();
  Win();  // today still belongs to the first week
  EXPECT_EQ(stamps.GetState(Stamp(0)), StampState::Locked);
  // Each row goes on from the one before, and finished is the total so far. A win at 2:59 on 2
  // March still belongs to the day before, the one at 3:00 earns the first stamp, and 23:00 is the
  // same day again. Setting the clock back to 2 March earns nothing, and weeks away cost no stamp:
  // 29 March simply brings the third.
  struct {
    DateTime now;
    int finished;
  } const wins[] = {{{2026, 3, 2, 2, 59}, 0}, {{2026, 3, 2, 3}, 1},      {{2026, 3, 2, 23}, 1},
                    {{2026, 3, 3, 2, 59}, 1}, {{2026, 3, 3, 3, 1}, 2},   {{2026, 3, 2, 12}, 2},
                    {{2026, 3, 4, 2}, 2},     {{2026, 3, 29, 3, 30}, 3}, {{2026, 3, 30, 3}, 4}};
  for (const auto& [then, finished] : wins) {
    SCOPED_TRACE(then.ToString());
    now = then;
    Win();
    // Stamps fill from the front: with finished at 2, the stamps 0 and 1 are waiting to be claimed
    // and the other three are not.
    for (int i = 0; i < 5; ++i)
      EXPECT_EQ(stamps.GetState(Stamp(std::size_t(i))) == StampState::Unclaimed, i < finished);
  }
  EXPECT_EQ(MissionExtras::name, "reward_dailyActivity");
}

TEST_F(AlbumTest, AMinuteInTheWrongYearCostsNoYear) {
  now = DateTime(2031, 3, 1, 9);
  stamps.Unlock();
  now = DateTime(2026, 3, 1, 9);
  // The album was unlocked while the clock said 2031. The saved moments are judged once the clock
  // is right again; left five years ahead, they would keep the first stamp from starting on the
  // next day.
  SavedMoments::JudgeAll(GameEntry::GetModule<StorageManager>().Edit());
  now = now.AddDays(1);
  EXPECT_TRUE(stamps.IsActive());
  EXPECT_EQ(stamps.GetState(Stamp(0)), StampState::Started);
}

TEST_F(AlbumTest, AFullAlbumHasALastPresentOnce) {
  stamps.Unlock();
  const Album& album = *stamps.Current();
  for (const AlbumStamp& stamp : album.stamps) {
    // Asked before each stamp is taken, the twelfth included, so even a single open stamp must
    // hold the last present back.
    EXPECT_TRUE(stamps.ClaimLast().empty());
    now = now.AddDays(1);
    Win();
    EXPECT_FALSE(stamps.Claim(stamp).empty()) << stamp.row->id;
    EXPECT_TRUE(stamps.Claim(stamp).empty()) << stamp.row->id;
  }
  // Counted before the last present is taken, for after that there is no current album.
  EXPECT_EQ(stamps.CountPieces(album).taken, 12);
  EXPECT_FALSE(stamps.ClaimLast().empty());
  EXPECT_TRUE(stamps.ClaimLast().empty());
  EXPECT_FALSE(stamps.Current());
}

// As she meets it: the last present of the week, its end, word of the album, and in the morning the album itself.
TEST_F(AlbumTest, ItFollowsTheLastDayOfTheFirstWeek) {
  StylistXpControl& levels = GameEntry::GetModule<StylistXpControl>();
  levels.AddXP(150);  // to the fifth, where nothing else begins
  while (levels.WaitingLevel()) levels.ClaimReward(levels.WaitingLevel());
  // Undoes what the fixture has set: the last day of the first week is still to be claimed.
  GameEntry::GetModule<StorageManager>().Edit().sevenDayData->claimDay = SevenDayModule::days;
  Frames(300);
  EXPECT_TRUE(Home::IsIdle());
  std::string seen;
  // Plays through the popups of one start and notes their names in order. A panel is left alone
  // until it has fully appeared and isn't already closing. Then a present is collected, the first
  // week gets a press on its last day, and anything else is sent away with the back button.
  const auto come = [&] {
    const Task<PopupShowResult> popups = HomePopups::Run(TriggerTiming::GameStart);
    for (int i = 0; i < 3000 && !popups.IsDone(); ++i) {
      Frames(1);
      const std::vector<UIPanel*> open = Panels().GetUIByLayer("PopupLayer");
      if (open.empty() || !open.back()->isShowEnd() || open.back()->InHide()) continue;
      // The same panel is on top for many frames; its name is added only when it isn't the latest
      // one noted.
      if (!seen.ends_with(open.back()->Owner()->name + " ")) seen += open.back()->Owner()->name + " ";
      if (auto* present = Panels().GetUIByType<RewardPresentationPopup>())
        present->collectButton->onClick();
      else if (auto* week = Panels().GetUIByType<SevenDayPopup>())
        week->m_ItemViews.back()->m_BtnSelf->onClick();
      else
        open.back()->HandleBackButtonPress();
    }
    EXPECT_TRUE(popups.IsDone()) << seen;
  };
  come();
  EXPECT_TRUE(seen.starts_with("SevenDayPopup SevenDayFinishPopup ") && seen.contains("DARTeaserPopup"))
      << seen;
  // Three in the morning is the first moment of the album's first day.
  now = DateTime(2026, 3, 2, 3);
  seen.clear();
  come();
  EXPECT_TRUE(seen.contains("DailyActivityRewardPop")) << seen;
  // A further start on the same morning must not show the album by itself again.
  seen.clear();
  come();
  EXPECT_FALSE(seen.contains("DailyActivityRewardPop")) << seen;
}

TEST_F(AlbumTest, TheNextAlbumBeginsWithTheNextDay) {
  auto& rows =
      StaticDataService<DailyActivityRewardsConfigJson>::Instance().GameData.dailyActivityRewardsConfig;
  rows.clear();
  for (int cycle = 1; cycle <= 3; ++cycle) {
    const auto add = [&](const char* type) {
      DailyActivityRewardsConfig& row = rows[type + std::to_string(cycle)];
      row.id = type + std::to_string(cycle);
      row.type = type;
      row.cycle = cycle;
      row.set = row.day = 1;
      row.reward1 = {"SoftCurrency", cycle};
    };
    add("Daily");
    add("Collection");
    if (cycle != 2) add("Final");  // the second album is broken: it is left out
  }
  // The module has to be set up again after the rows were replaced. Each album now has a single
  // stamp, so one win and one claim are enough to reach its last present.
  stamps.InitModule();
  stamps.Unlock();
  now = now.AddDays(1);
  Win();
  stamps.Claim(Stamp(0));
  EXPECT_EQ(stamps.ClaimLast().size(), 1);
  ASSERT_TRUE(stamps.Current());
  // The first album is followed by the third. Its stamp stays locked for the rest of this day,
  // although the album is already the current one.
  EXPECT_EQ(Stamp(0).row->cycle, 3);
  EXPECT_EQ(stamps.GetState(Stamp(0)), StampState::Locked);
  now = now.AddDays(1);
  EXPECT_EQ(stamps.GetState(Stamp(0)), StampState::Started);
  EXPECT_FALSE(stamps.CanClaimLast());
}

TEST_F(AlbumTest, ABannerLeadsToTheStampAndTakesIt) {
  stamps.Unlock();
  now = now.AddDays(1);
  Win();
  Frames(120);
  const std::vector<AcNotificationItemView*> banners = Scenes::FindComponents<AcNotificationItemView>();
  ASSERT_EQ(banners.size(), 1);
  banners.front()->goBtn->onClick();
  // The one press on the banner is enough: nothing else is pressed before the stamp counts as
  // claimed.
  Frames(600);
  EXPECT_EQ(stamps.GetState(Stamp(0)), StampState::Claimed);
  EXPECT_FALSE(Panels().GetUIByType<DARRewardView>());
}

// The document is written between two frames: in none of them may she have a piece without its stamp being noted.
TEST_F(AlbumTest, APresentIsHersAndNotedInOneStep) {
  stamps.Unlock();
  for (int day = 0; day < 5; ++day) {
    now = now.AddDays(1);
    Win();
  }
  Task<AlbumEnd> album = DARRewardView::Show("auto");
  Frames(90);
  std::vector<Ref<DARRewardItemView>> views;
  // Only the stamps that wait for her are gathered, one for each of the five days won above.
  for (DARRewardItemView* view : Scenes::FindComponents<DARRewardItemView>())
    if (view->State() == StampState::Unclaimed) views.push_back(view);
  ASSERT_EQ(views.size(), 5);
  for (const Ref<DARRewardItemView>& view : views) view->button->onClick();  // all at once: the shows wait
  for (int i = 0; i < 3000 && !album.IsDone(); ++i) {
    // The ring is the present of the fifth stamp. Both sides are compared before each frame, so a
    // piece given even one frame before or after its stamp is noted fails here.
    EXPECT_EQ(GameEntry::GetModule<GamePropManager>().GetItemCount("Ring_SealingWax") == 1,
              stamps.GetState(Stamp(4)) == StampState::Claimed);
    if (const auto* present = Panels().GetUIByType<RewardPresentationPopup>())
      present->collectButton->onClick();
    Frames(1);
  }
  EXPECT_TRUE(album.IsDone());
  EXPECT_FALSE(stamps.HasUnclaimed());
}

}  // namespace
