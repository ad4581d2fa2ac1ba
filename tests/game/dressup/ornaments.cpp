// The bow of a hair style can be left off; it is there again with the next style that has one.
#include "game/characters/role/role.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, AnOrnamentCanBeLeftOff) {
  Role& player = *Home::Player();
  EXPECT_FALSE(player.ShowsOrnament(DressCategory::HairStyle)) << "she has none";
  player.Wear({"HairStyle_BigBow"}).Forget();
  Frames(60);
  ASSERT_EQ(player.ShowsOrnament(DressCategory::HairStyle), true);
  player.ShowOrnament(DressCategory::HairStyle, false);
  EXPECT_EQ(player.ShowsOrnament(DressCategory::HairStyle), false);
  EXPECT_FALSE(player.ShowsOrnament(DressCategory::Dress));
}
