// The first maze: what lies on its tiles, what a step costs, and where there is no way through. The first coins are a present.
#include "game/core/tables/general_data.h"
#include "game/events/board_guide.h"
#include "game/events/free_gift_popup.h"
#include "game/events/maze/maze_info_pop.h"
#include "game/events/maze/maze_module.h"
#include "game/items/catalogue/prop_id.h"

constexpr StepReport told{"Tutorial Maze event"};
static constexpr BoardGuide<MazeInfoPop> way{"Maze_PreviewPopup/goBtn"};

static MazeInfoPop* Board() { return way.Board(); }
// Null when no maze runs. IsDue tests for that; the functions used during the guide count on a
// maze being there.
static MazeEvent* Maze() { return GameEntry::GetModule<MazeModule>().CurEvent(); }

static bool IsDue() { return Maze() && !Maze()->IsGuideOver() && way.IsDue(); }
static bool IsPast() {
  // A later maze also makes it past, even if the first was never played to the end of its guide.
  return GameEntry::GetModule<MazeModule>().LastIndex() > 1 || (Maze() && Maze()->IsGuideOver());
}

static std::string PathOf(const MazeTileConfig& tile) { return "MazeInfoPop/" + tile.Position().Id(); }

// The map is searched row by row from the top. If nothing matches, the path leads to all the rows,
// so the screen still has something to point at.
static std::string FirstOf(MazeTileContent content) {
  for (const auto& row : Maze()->Map().Rows())
    for (const MazeTileConfig& tile : row)
      if (tile.Content() == content) return PathOf(tile);
  return "MazeInfoPop/rows";
}

static Task<> GiveFirstCoins() {
  const RewardConfig coins{std::string(PropID::MazeCoin), GeneralDataMgr::GetInt("Maze_First_Free_Coins")};
  // The guide is marked as over in the callback of the gift. If it breaks off earlier it can come
  // again; after the coins it doesn't.
  co_await FreeGiftPopup::Open("ui/MazeFreeGift", coins, [] {
    Maze()->EndGuide();
    told(12);
  });
}

static Task<> Run(FTUEUI& screen) {
  co_await way.Begin(screen, [] { told(2); });
  const Ref<MazeInfoPop> board = Board();
  // If the board isn't open by now, the guide breaks off before EndGuide, so IsDue can still hold
  // another time.
  if (!board) throw GuideLater();
  told(3);
  // These paths end in row and column: 0_1 is the first row, second column. They are fixed, as is
  // 1_0 below, so the first map needs tiles there.
  const std::string start = PathOf(Maze()->Map().Start()), next = "MazeInfoPop/0_1";
  told(4);
  co_await screen.Say("txt_Maze_Guide_Welcome");
  told(5);
  co_await screen.Say("txt_Maze_Guide_005", "MazeInfoPop/summary");
  told(6);
  co_await screen.Point(FirstOf(MazeTileContent::CollectionID), "txt_Maze_Guide_006");
  co_await Seconds(2);  // she sees it
  told(7);
  co_await screen.Say("txt_Maze_Guide_007", start);
  told(8);
  // The animation starts before the text is awaited, so that it runs while she reads. The loop
  // takes over afterwards.
  board->PlayAvatar("MazeInfoPop_avatar_FTUE");
  co_await screen.Say("txt_Maze_Guide_008", next, "MazeInfoPop/1_0");
  board->PlayAvatar("MazeInfoPop_avatar_FTUE_loop");
  told(9);
  board->PlayTiles("MazeFTUE2");
  co_await screen.Say("txt_Maze_Guide_009", next);
  told(10);
  board->PlayTiles("MazeFTUE");
  co_await screen.Say("txt_Maze_Guide_010", FirstOf(MazeTileContent::ObstacleID));
  board->PlayTiles("MazeFTUE_loop");
  told(11);
  co_await screen.Say("txt_Maze_Guide_011");
  // Step 12 is reported in there, together with the coins, so the numbers here go from 11 to 13.
  co_await GiveFirstCoins();
  told(13);
  // The guide already counts as over here, so leaving before this tile is pressed doesn't bring it
  // back.
  co_await screen.Point(next, "txt_Maze_Guide_012");
}
EVENT_GUIDE("MazeGuide", IsDue, IsPast, Run)
