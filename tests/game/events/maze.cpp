// The maze, from its first tile to what is left of its coins.
#include "game/events/maze/maze_module.h"

#include <set>

#include "game/common/guides.h"
#include "game/common/home_popups.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/events/ac_notification.h"
#include "game/events/activity_manager.h"
#include "game/events/collection_finish_popup.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_earlier_popup.h"
#include "game/events/maze/maze_info_pop.h"
#include "game/events/maze/maze_tile_view.h"
#include "game/events/special_currency_exchange_popup.h"
#include "game/events/special_currency_preview_popup.h"
#include "game/events/treasure/hidden_module.h"
#include "game/home/map/menu_map_btn_manager.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/rewarded_video/ads/rewarded_ads.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/guided_by.h"
#include "tests/game/whole_game.h"

namespace {

class Maze : public WholeGame {
 protected:
  Maze() {
    while (GameEntry::GetModule<StylistXpControl>().Level() < 8) AddStylistPoints(1000);
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  }
  static MazeModule& Module() { return GameEntry::GetModule<MazeModule>(); }
  static MazeEvent& Event() { return *Module().CurEvent(); }
  static int Coins() { return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::MazeCoin); }
  static const MazeTileConfig& Tile(int row, int column) { return *Event().Map().At({row, column}); }
  static void After(double days) {
    now = now.AddDays(days);
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  }
};

TEST_F(Maze, TakesThePriceAndGivesThePresentTogetherOrNeither) {
  ASSERT_TRUE(Module().IsRealActive());
  const int money = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount();
  EXPECT_FALSE(Event().RewardTile(Tile(0, 1))) << "she has no coins yet";
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, 25);
  EXPECT_FALSE(Event().RewardTile(Tile(2, 3))) << "out of reach";
  EXPECT_EQ(Coins(), 25);
  EXPECT_TRUE(Event().RewardTile(Tile(0, 1)));
  EXPECT_FALSE(Event().RewardTile(Tile(0, 1))) << "only once";
  EXPECT_EQ(Coins(), 20);
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(), money + 40);
  EXPECT_EQ(Event().CurPos(), (MazePosition{0, 1}));
  EXPECT_EQ(Event().GetTileState(Tile(1, 1)), MazeTileState::Claim);
  EXPECT_EQ(Event().GetTileState(Tile(1, 2)), MazeTileState::None) << "behind a hedge";
}

TEST_F(Maze, TellsOfAPieceOnlyUntilSheHasIt) {
  const std::string piece = Event().GetPieces().front();
  const auto banner = AcNotificationBase::Make(
      {.mainId = Event().eventId(), .subId = piece, .type = AcNotificationType::Maze});
  ASSERT_TRUE(banner && banner->IsCanShow());
  GameEntry::GetModule<GamePropManager>().AddItem(piece, 1);
  EXPECT_FALSE(banner->IsCanShow());
}

TEST_F(Maze, PaysForWinsUntilSheHasEnoughForAllOfIt) {
  const struct {
    Win win;
    int coins;
  } wins[] = {{{WinKind::Mission, 0, 0}, 0}, {{WinKind::Mission, 3, 0}, 20}, {{WinKind::Mission, 3, 1}, 10},
              {{WinKind::Mission, 2, 2}, 3}, {{WinKind::Battle}, 6},         {{WinKind::Contest}, 6}};
  for (const auto& [win, coins] : wins) {
    const std::vector<RewardConfig> paid = ExtraRewards::For(win);
    EXPECT_EQ(paid.empty() ? 0 : paid.front().count, coins) << win.stars << " " << win.starsBefore;
  }
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, Event().Map().TotalCost());
  EXPECT_TRUE(ExtraRewards::For({WinKind::Battle}).empty());
}

TEST_F(Maze, EndsAfterItsDaysAndPutsTheRestAsideOnce) {
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, 7);
  After(4.9);
  ASSERT_TRUE(Module().CurEvent());
  EXPECT_EQ(Coins(), 7);
  Module().SetBoardOpen(true);  // she may finish what she does
  After(0.2);
  EXPECT_TRUE(Module().CurEvent());
  Module().SetBoardOpen(false);
  After(0);
  EXPECT_FALSE(Module().CurEvent());
  EXPECT_EQ(Coins(), 0);
  EXPECT_EQ(Module().FindRun("1")->exchangedCount, 7);
  EXPECT_EQ(Module().WaitingExchange(), "1");
  Module().EditRun("1").endExchanged = true;
  After(1);
  EXPECT_FALSE(Module().WaitingExchange());
  EXPECT_FALSE(Module().CurEvent()) << "it comes again by the calendar only";

  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, 25);  // from a shop that was still open
  After(0);
  EXPECT_EQ(Module().WaitingExchange(), "1");
  EXPECT_EQ(Module().FindRun("1")->exchangedCount, 25);
}

TEST_F(Maze, TurnsWhatIsLeftIntoCoinsForAVideo) {
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, 7);
  After(6);
  RvStrategyModule::IsDebugSkipRvShow = true;
  RewardedAds::ReportReady(true);
  const int coins = GameEntry::GetModule<GamePropManager>().SoftCurrencyCount();
  const Task<PopupShowResult> offer = HomePopups::RunOne("Maze_Exchange", SingleShowMode::Force);
  Frames(90);
  auto* popup = Panels().GetUIByType<SpecialCurrencyExchangePopup>();
  ASSERT_TRUE(popup);
  EXPECT_TRUE(Module().WaitingExchange()) << "whoever is called away now is asked again";
  popup->rvButton->onClick();
  Frames(2);
  EXPECT_EQ(GameEntry::GetModule<GamePropManager>().SoftCurrencyCount(), coins + 35);
  EXPECT_FALSE(Module().WaitingExchange());
  Frames(400);
  EXPECT_TRUE(offer.IsDone());
  RvStrategyModule::IsDebugSkipRvShow = false;
}

TEST_F(Maze, LetsNoOtherEventBeginUntilItIsOverUnlessItCantCome) {
  EXPECT_EQ(Module().GetFirstActivityEndTime(), Event().endTime());
  Module().ResetForDebugging(0);
  EXPECT_EQ(Module().GetFirstActivityEndTime(), DateTime::Largest());
  auto& row = StaticDataService<MazeEventConfigJson>::Instance().GameData.mazeEventConfig["maze_001"];
  const std::string map = std::exchange(row.MapRes, "mazes/nowhere");
  EXPECT_EQ(Module().GetFirstActivityEndTime(), DateTime());
  After(0);
  EXPECT_FALSE(Module().CurEvent());
  row.MapRes = map;
}

TEST_F(Maze, MayEndEarlyForWhatWaitsOnceAllItsClothesAreHers) {
  while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
  After(0);
  now = DateTime(2027, 1, 21, 8);  // the treasure has begun for others
  Module().ResetForDebugging(0);
  After(0);
  ASSERT_TRUE(Module().IsActive());
  EXPECT_FALSE(GameEntry::GetModule<HiddenModule>().CurEvent());
  EXPECT_FALSE(Module().CanEndEarly());
  now = now.AddDays(0.1);
  for (const std::string& piece : Event().GetPieces())
    GameEntry::GetModule<GamePropManager>().AddItem(piece, 1);
  EXPECT_TRUE(Module().CanEndEarly());
  const auto waiting = MazeEarlier::CheckCreateOtherEvent();
  ASSERT_TRUE(waiting);
  EXPECT_EQ(waiting->type, GameEventType::HiddenTreasure);

  const auto hasButton = [](std::string_view name) {
    return Panels().GetUIByType<MenuMapBtnManager>()->Owner()->Find(name) != nullptr;
  };
  Module().EditRun(Event().key).isButtonFlyPlayed = true;
  MapButtons::Refresh("Maze").Forget();
  Frames(10);
  ASSERT_TRUE(hasButton("Maze"));

  const Task<PopupShowResult> offer = HomePopups::RunOne("Maze_EarlierPopup", SingleShowMode::Force);
  Frames(90);
  ASSERT_TRUE(Panels().GetUIByType<MazeEarlierPopup>());
  Panels().GetUIByType<MazeEarlierPopup>()->finishBtn->onClick();
  Frames(90);
  auto* const preview = Panels().GetUIByType<SpecialCurrencyPreviewPopop>();
  ASSERT_TRUE(preview) << "what has waited greets her at once";
  EXPECT_FALSE(hasButton("Maze"));
  preview->ClosePanel();
  Frames(300);
  EXPECT_TRUE(offer.IsDone());
  EXPECT_TRUE(hasButton("Hidden"));
  EXPECT_FALSE(Module().CurEvent());
  EXPECT_TRUE(GameEntry::GetModule<HiddenModule>().IsActive());
  After(0.5);
  EXPECT_FALSE(Module().CurEvent()) << "ended is ended";
}

TEST_F(Maze, TellsOnceThatSheCanPayAPiece) {
  static_cast<MazeItemSaveData&>(Module().EditRun("1")).tilesDict["3_2"] = MazeTileState::Claim;
  ActivityManager& banners = GameEntry::GetModule<ActivityManager>();
  banners.ClearNotificationData();
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, 7);
  EXPECT_FALSE(banners.HasNotification());
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, 1);
  ASSERT_TRUE(banners.HasNotification());
  EXPECT_EQ(banners.TakeNotification().subId, Tile(3, 2).param);
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, -5);
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, 5);
  EXPECT_FALSE(banners.HasNotification());
}

TEST_F(Maze, CelebratesItsLastPiece) {
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::MazeCoin, 25);
  for (const std::string& piece : Event().GetPieces())
    if (piece != Tile(3, 2).param) GameEntry::GetModule<GamePropManager>().AddItem(piece, 1);
  static_cast<MazeItemSaveData&>(Module().EditRun("1")).tilesDict["3_2"] = MazeTileState::Claim;
  Module().OpenEventLayer();
  Frames(120);
  MazeInfoPop* const board = Panels().GetUIByType<MazeInfoPop>();
  ASSERT_TRUE(board);
  board->GetTile({0, 1})->Button().onClick();  // coins are no reason yet
  Frames(300);
  EXPECT_FALSE(Panels().GetUIByType<CollectionFinishPopup>());
  board->GetTile({3, 2})->Button().onClick();
  EXPECT_TRUE(Until<CollectionFinishPopup>());
}

TEST_F(Maze, ShowsHerAroundLaterWhenSheLeavesBeforeHerPresent) {
  BeGuidedBy("MazeGuide");
  const Task<PopupShowResult> preview = HomePopups::RunOne("Maze_Preview", SingleShowMode::Force);
  auto* const popup = Until<SpecialCurrencyPreviewPopop>();
  ASSERT_TRUE(popup);
  popup->ClosePanel();
  Frames(60 * 20);
  EXPECT_FALSE(Guides::IsRunning());
  Module().OpenEventLayer();
  Frames(120);
  EXPECT_TRUE(Guides::IsRunning());
}

TEST_F(Maze, HasAWayToEachPresentOfEveryMap) {
  for (const auto& [id, row] : StaticDataService<MazeEventConfigJson>::Instance().GameData.mazeEventConfig) {
    const MazeMap* map = MazeMap::Find(row.MapRes);
    ASSERT_TRUE(map) << id;
    std::vector<MazePosition> open = {map->Start().Position()};
    std::set<std::string> reached = {open.front().Id()};
    while (!open.empty()) {
      const MazePosition place = open.back();
      open.pop_back();
      for (const MazePosition next : map->Neighbours(place))
        if (reached.insert(next.Id()).second) open.push_back(next);
    }
    for (const auto& tiles : map->Rows())
      for (const MazeTileConfig& tile : tiles)
        EXPECT_TRUE(tile.PropId().empty() || reached.contains(tile.Position().Id()))
            << id << " " << tile.Position().Id();
  }
}

}  // namespace
