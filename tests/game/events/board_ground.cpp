// Where a game's board lies: before the event's own place, or where it was drawn.
#include "game/events/board_ground.h"

#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "game/events/currency_run.h"
#include "game/ui/widgets/loadable_picture.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, PlaysABoardAtItsPlaceWhenItsRowSaysSo) {
  for (const bool isAtPlace : {false, true}) {
    const Ref<SceneObject> board = Instantiate("ui/MazeInfoPop", nullptr);
    CurrencyEventConfig row;
    row.place = "pictures/bg_maze_0003";
    row.boardAtPlace = isAtPlace;
    board->GetInChildren<BoardGround>()->Show(row);
    EXPECT_EQ(board->Find("place")->Get<LoadablePicture>()->picture, isAtPlace ? row.place : "");
    EXPECT_EQ(board->Find("sky")->IsActive(), !isAtPlace);
    board->Destroy();
  }
}
