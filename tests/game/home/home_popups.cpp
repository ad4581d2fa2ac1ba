// What comes by itself at home comes one after the other, in its order, until one of them leads away.
#include "game/common/home_popups.h"

#include "engine/base/task_wait.h"
#include "engine/device/preferences.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/core/tables/general_data.h"
#include "game/home/game_main_manager.h"
#include "game/home/popups/popup_controller_config.h"
#include "tests/game/whole_game.h"

namespace {

std::string shown;

template <char name, PopupShowResult result>
Task<PopupShowResult> ShowSample() {
  shown += name;
  co_return result;
}
Task<PopupShowResult> Fail() {
  throw std::runtime_error("a broken popup");
  co_return PopupShowResult::Ended;
}

// She may leave the game while one is open: it rests already then.
Task<PopupShowResult> ShowResting() {
  shown += Preferences::GetInt("HomePopup_resting") > 0 ? 'r' : '?';
  co_return PopupShowResult::Ended;
}

Task<PopupShowResult> ShowSlowly() {
  co_await Seconds(3);
  co_return PopupShowResult::Ended;
}

const bool areRegistered =
    Registry<HomePopup>::Add({"a", ShowSample<'a', PopupShowResult::Ended>}) &&
    Registry<HomePopup>::Add({"b", ShowSample<'b', PopupShowResult::Ended>}) &&
    Registry<HomePopup>::Add({"nothing", ShowSample<'-', PopupShowResult::NotShow>}) &&
    Registry<HomePopup>::Add({"leaves", ShowSample<'!', PopupShowResult::Interrupted>}) &&
    Registry<HomePopup>::Add({"resting", ShowResting}) && Registry<HomePopup>::Add({"slow", ShowSlowly}) &&
    Registry<HomePopup>::Add({"fails", Fail});

struct Row {
  const char* id;
  int order, limit;
  bool offer = false;
};

PopupShowResult Play(std::initializer_list<Row> rows, TriggerTiming timing = TriggerTiming::ShopViewClose) {
  shown.clear();
  auto& table = StaticDataService<PopUpControllerConfigJson>::Instance().GameData.popUpControllerConfig;
  table.clear();
  for (const Row& row : rows) {
    PopUpControllerConfig& config = table[row.id];
    config.id = row.id;
    config.triggerTiming.shopViewClose = config.triggerTiming.missionComplete = config.active = true;
    config.triggerTiming.gameStart = timing == TriggerTiming::GameStart;
    config.locationLimit = row.limit;
    config.order = row.order;
    config.offer = row.offer;
  }
  const Task<PopupShowResult> run = HomePopups::Run(timing);
  EXPECT_TRUE(run.IsDone());
  return run.Result();
}

// Who opens the game wants to play.
TEST_F(WholeGame, NothingWithAPriceComesAtTheStartOfTheGame) {
  for (const PopUpControllerConfig& row : PopupsOf(TriggerTiming::GameStart))
    EXPECT_FALSE(row.offer && row.rest == 0) << row.id;  // what tells how far she is rests for days
}

TEST_F(WholeGame, OnePopupWithAPriceComesInAVisitAndNoneAfterALostMission) {
  constexpr auto won = TriggerTiming::MissionComplete, lost = TriggerTiming::MissionLost;
  Play({{"a", 1, 0, true}, {"b", 2, 0}}, lost);
  EXPECT_EQ(shown, "b");
  Play({{"a", 1, 0, true}, {"b", 2, 0}}, won);
  EXPECT_EQ(shown, "ab");
  Play({{"resting", 1, 0, true}, {"b", 2, 0}}, won);
  EXPECT_EQ(shown, "b");
  now = now.AddDays(1);
  Play({{"resting", 1, 0, true}}, won);
  EXPECT_EQ(shown, "r");
}

// A level that prizes bring doesn't begin the morning anew.
TEST_F(WholeGame, TheMorningCountsItsPopupsOnce) {
  Play({{"a", 1, 0}, {"b", 2, 0}}, TriggerTiming::GameStart);
  Play({{"b", 1, 1}}, TriggerTiming::GameStart);
  EXPECT_EQ(shown, "");
  Play({{"b", 1, 1}}, TriggerTiming::MissionComplete);
  EXPECT_EQ(shown, "b");
}

TEST_F(WholeGame, ANewLevelComesBetweenNoTwoPopups) {
  Play({});
  const Task<PopupShowResult> morning = HomePopups::RunOne("slow", SingleShowMode::Force);
  while (GameEntry::GetModule<StylistXpControl>().Level() == 1)
    GameEntry::GetModule<StylistXpControl>().AddXP(10);
  GameMainManager::Instance()->ShowProgress().Forget();
  const auto isOpen = [](const char* panel) { return Panels().GetUI(panel) != nullptr; };
  while (!morning.IsDone()) {
    ASSERT_FALSE(isOpen("ui/StylistLevelupPanel"));
    Frames(10);
  }
  HomePopups::RunOne("a", SingleShowMode::WaitForIdle).Forget();
  for (const char* panel : {"ui/StylistLevelupPanel", "ui/StylistXpPanel"}) {
    for (int i = 0; i < 60 && !isOpen(panel); ++i) Frames(10);
    ASSERT_TRUE(isOpen(panel)) << panel;
    EXPECT_EQ(shown, "") << panel;
    Panels().CloseUI(panel);
  }
  Frames(300);
  EXPECT_EQ(shown, "a");
}

TEST_F(WholeGame, PopupsComeInTurnUntilOneLeadsAway) {
  ASSERT_TRUE(areRegistered && Home::IsIdle());
  EXPECT_EQ(Play({{"b", 2, 0}, {"a", 1, 0}, {"nothing", 3, 0}}), PopupShowResult::Ended);
  EXPECT_EQ(shown, "ab-");
  EXPECT_EQ(Play({{"a", 1, 0}, {"leaves", 2, 0}, {"b", 3, 0}}), PopupShowResult::Interrupted);
  EXPECT_EQ(shown, "a!");
  EXPECT_EQ(Play({{"nothing", 1, 0}, {"unknown", 2, 0}}), PopupShowResult::NotShow);
  EXPECT_FALSE(HomePopups::WasShown("nothing"));
  EXPECT_TRUE(HomePopups::WasShown("a"));

  // A popup with a limit of 1 stays away from the third place on; one below 0 doesn't count.
  EXPECT_EQ(Play({{"a", 1, 0}, {"b", 2, 1}, {"leaves", 3, 1}}), PopupShowResult::Ended);
  EXPECT_EQ(shown, "ab");
  EXPECT_EQ(Play({{"a", 1, -1}, {"b", 2, 1}, {"leaves", 3, 1}}), PopupShowResult::Interrupted);

  // One offer is enough.
  EXPECT_EQ(Play({{"a", 1, 0, true}, {"leaves", 2, 0, true}, {"b", 3, 0}}), PopupShowResult::Ended);
  EXPECT_EQ(shown, "ab");

  HomePopups::BeginVisit();
  // Whoever opens the game three times a day doesn't meet it three times.
  EXPECT_EQ(Play({{"a", 1, 0, true}}), PopupShowResult::NotShow);
  const int seen = Preferences::GetInt("HomePopup_a");
  Preferences::SetInt("HomePopup_a", seen - GeneralDataMgr::GetInt("HomeOffer_Rest_Days"));
  EXPECT_EQ(Play({{"a", 1, 0, true}}), PopupShowResult::Ended);
  HomePopups::BeginVisit();
  HomePopups::Renew("a");
  EXPECT_EQ(Play({{"a", 1, 0, true}}), PopupShowResult::Ended);

  HomePopups::BeginVisit();
  EXPECT_EQ(Play({{"nothing", 1, 0, true}, {"resting", 2, 0, true}}), PopupShowResult::Ended);
  EXPECT_EQ(shown, "-r");
  EXPECT_EQ(Preferences::GetInt("HomePopup_nothing"), 0);

  log.messages.clear();
  EXPECT_EQ(Play({{"fails", 1, 0}, {"a", 2, 0}}), PopupShowResult::Ended);
  EXPECT_EQ(shown, "a");
  EXPECT_TRUE(log.Has("a broken popup"));
  EXPECT_FALSE(HomePopups::IsRunning());
}

}  // namespace
