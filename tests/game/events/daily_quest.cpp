// The tasks of the day: a day that is done is followed by the next, all others come again, and nothing is handed out twice.
#include "game/events/daily_quest/daily_quest.h"

#include <array>

#include "game/common/level/stylist_xp_control.h"
#include "game/common/rewards/cloth_reward_popup.h"
#include "game/core/saving/saved_moments.h"
#include "game/core/saving/storage_manager.h"
#include "game/events/ac_notification_item_view.h"
#include "game/events/daily_quest/daily_quest_popup.h"
#include "game/events/game_event_manager.h"
#include "game/events/get_the_look/get_the_look.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/services/experiments/s43_ab_test.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

namespace {

// Plays the tasks of the day by moving the shared clock and calling the module directly. Tick
// begins a day when one is due, Finish completes a task and reports it, and Claim hands out the
// presents of a finished day, after which a Tick past midnight goes on to the next. The fixture
// sets the test group, gives experience and unlocks the module before each test, so there are
// tasks from the start.
struct DailyQuestTest : WholeGame {
  DailyQuestModule& quests = GameEntry::GetModule<DailyQuestModule>();
  DailyQuestTest() {
    ABTestValue::Result_S43 = ABTestGroup::D;
    GameEntry::GetModule<StylistXpControl>().AddXP(5000);
    quests.Unlock();
  }
  void Finish(std::size_t task) {
    // The checked at() throws for a wrong index, so the plain index in the next line needs no
    // check of its own.
    quests.Tasks().at(task)->SetComplete();
    GameEntry::GetModule<GameEventManager>().OnEventProgressChangedAction(*quests.Tasks()[task]);
  }
  static int Has(std::string_view id) { return GameEntry::GetModule<GamePropManager>().GetItemCount(id); }
};

TEST_F(DailyQuestTest, TwentyNineDaysBringFourPiecesAndBeginAnew) {
  ASSERT_TRUE(quests.IsOpened());
  // 35 days are a full round of 28 and one week of the second, enough to see the count begin anew
  // and a week's present come after the collection.
  for (int day = 1; day <= 35; ++day, now = now.AddDays(1)) {
    SCOPED_TRACE(day);
    quests.Tick();
    ASSERT_TRUE(quests.Today());
    // Day 28 gives 27 % 28 + 1 = 28, day 29 gives 1 and day 35 gives 7.
    EXPECT_EQ(quests.Today()->Day, (day - 1) % 28 + 1);
    ASSERT_EQ(quests.Tasks().size(), 3);
    // Nothing is finished yet, so a claim made too early must come back empty and must not spoil
    // the real one below.
    EXPECT_TRUE(quests.Claim().day.empty());
    for (std::size_t task = 0; task < 3; ++task) Finish(task);
    const DailyQuestModule::Presents presents = quests.Claim();
    EXPECT_EQ(presents.day.size(), 1);
    EXPECT_EQ(presents.week.size(), day % 7 == 0 ? 1 : 0);
    EXPECT_EQ(presents.collection.empty(), day != 28);
    if (day == 35) EXPECT_EQ(presents.week.front()->ID(), "HardCurrency");
    EXPECT_TRUE(quests.Claim().day.empty());
    EXPECT_FALSE(quests.Tick());  // the next day waits for midnight
  }
  EXPECT_EQ(Has("Dress_FourSundays"), 1);
  EXPECT_EQ(quests.Record().completedDays, 35);
}

TEST_F(DailyQuestTest, AnUnfinishedDayComesAgainAndPaysNothing) {
  const int coins = Has("SoftCurrency");
  Finish(0);
  // One second before midnight the day still holds; midnight itself already belongs to the next
  // one.
  now = DateTime(2026, 3, 1, 23, 59, 59);
  EXPECT_FALSE(quests.Tick());
  now = DateTime(2026, 3, 2);
  EXPECT_TRUE(quests.Tick());
  EXPECT_EQ(quests.Today()->Day, 1);
  for (const Ref<EventMission>& task : quests.Tasks()) EXPECT_EQ(task->progress(), 0);
  now = DateTime(2026, 3, 1, 12);  // the clock goes back
  EXPECT_FALSE(quests.Tick());
  EXPECT_EQ(Has("SoftCurrency"), coins);
}

TEST_F(DailyQuestTest, AFinishedDayWaitsForHerPastMidnight) {
  for (std::size_t task = 0; task < 3; ++task) Finish(task);
  // She finished the day but took nothing, so Tick holds it for her however late it is. After the
  // claim the count moves from 1 to 2, not by the three days that went by.
  now = now.AddDays(3);
  EXPECT_FALSE(quests.Tick());
  EXPECT_EQ(quests.Claim().day.size(), 1);
  EXPECT_TRUE(quests.Tick());
  EXPECT_EQ(quests.Today()->Day, 2);
}

TEST_F(DailyQuestTest, AMinuteInTheWrongYearCostsNoYear) {
  // An end like this is left behind when the clock stood in a wrong year for a moment. JudgeAll
  // brings it back to the coming midnight, so she doesn't wait until 2031 for new tasks.
  quests.Edit().missionEndTime = DateTime(2031, 1, 1);
  SavedMoments::JudgeAll(GameEntry::GetModule<StorageManager>().Edit());
  EXPECT_EQ(quests.Record().missionEndTime, DateTime(2026, 3, 2));
}

TEST_F(DailyQuestTest, ABannerLeadsToTheDoneTask) {
  GetTheLookModule::Get().ResetForDebugging(1);  // it would tell of the same coins first
  while (quests.Tasks().at(2)->Config().misType != EEventMisType::EarnCoins) quests.BeginDay(1);
  // The loop above began day 1 over and over until the third task was one of earning coins. These
  // coins therefore finish it through the inventory, without Finish.
  GameEntry::GetModule<GamePropManager>().AddItem("SoftCurrency", 400);
  EXPECT_TRUE(DailyQuestModule::IsDone(*quests.Tasks()[2]));
  Frames(300);
  const std::vector<AcNotificationItemView*> banners = Scenes::FindComponents<AcNotificationItemView>();
  ASSERT_EQ(banners.size(), 1);
  banners.front()->goBtn->onClick();
  Frames(60);
  EXPECT_TRUE(Panels().GetUIByType<DailyQuestPopup>());
}

// The document is written between two frames: in none of them may she have the present without its being noted.
TEST_F(DailyQuestTest, APresentIsHersAndNotedInOneStep) {
  // Day 7 also brings the present of a week, here the earrings whose arrival is compared with the
  // note.
  quests.BeginDay(7);
  Task<PopupShowResult> list = DailyQuestPopup::Show("auto");
  Frames(60);
  for (std::size_t task = 0; task < 3; ++task) Finish(task);
  for (int i = 0; i < 1200; ++i) {
    // Compared in each of the 1200 frames and before the button is pressed, so a single frame with
    // the earrings but no note, or the note but no earrings, fails.
    EXPECT_EQ(Has("Earrings_SundaySuns") == 1, quests.IsTaken(*quests.Today()));
    if (const auto* present = Panels().GetUIByType<ClothRewardPopup>()) present->collectButton->onClick();
    Frames(1);
  }
  EXPECT_TRUE(quests.IsTaken(*quests.Today()));
  EXPECT_FALSE(Panels().GetUIByType<ClothRewardPopup>());
  // The task returned by Show ends when she leaves the list, not when the last present is
  // collected.
  Panels().GetUIByType<DailyQuestPopup>()->HandleBackButtonPress();
  Frames(60);
  EXPECT_TRUE(list.IsDone());
}

TEST_F(DailyQuestTest, EachLevelHasThreeTasksOfEachGroupThatNeedNoFeature) {
  for (int level = 1; level < 100; ++level) {
    // Indexed by the group number itself, so place 0 stays out of the check below; at() throws if
    // a row names a group above 3.
    std::array<int, 4> fits{};  // by the group
    for (const auto& [id, row] : StaticDataService<DailyQuestTables>::Instance().GameData.dailyQuestTasks)
      fits.at(std::size_t(row.group)) += row.feature == FeatureID::None && row.unlockLevel <= level &&
                                         level <= row.maxLevel &&
                                         row.misType != EEventMisType::CompleteTutorial;
    for (std::size_t group = 1; group <= 3; ++group) EXPECT_GE(fits[group], 3) << "at level " << level;
  }
}

}  // namespace
