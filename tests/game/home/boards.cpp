// A board that covers the whole scene hides the player meanwhile. It also opens while she dresses a client, for whom she
// has made room.
#include "game/common/stage/stage.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, ABoardLeavesThePlayerAsItHasFoundHer) {
  for (const bool isHome : {true, false}) {
    Stage::Current()->Show(Stage::Player, isHome);
    const Task<Ref<UIPanel>> opening = Panels().OpenUI("ui/HiddenMainPop");
    for (int i = 0; i < 600 && !(opening.IsDone() && opening.Result()->isShowEnd()); ++i) Frames(1);
    EXPECT_FALSE(Home::Player()->Owner()->IsActive());
    opening.Result()->ClosePanel();
    Frames(120);
    EXPECT_EQ(Home::Player()->Owner()->IsActive(), isHome);
  }
}
