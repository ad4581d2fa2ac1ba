// The bow of a hair style can be left off; it is there again with the next style that has one.
#include "game/characters/role/role.h"
#include "game/common/dressup.h"
#include "game/common/stage/stage.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

// Puts a hair style with a bow on the player, hides the bow through ShowOrnament and reads the
// state back through ShowsOrnament. The first test asks the role alone, the second works through
// an open dress-up, whose menu has a say in when the bow returns. A change of clothes takes time,
// so frames are run after each Wear before the state is read.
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

TEST_F(WholeGame, AnOrnamentIsBackWhenSheChangesWhereItIsChosen) {
  const Ref<Role> player = Home::Player();
  const Task<DressupResult> dressing = Dressup::Open({.role = player, .isHerself = true});
  DressupMainControl* view = Until<DressupMainControl>();
  ASSERT_TRUE(view);
  const auto wear = [&player](const char* id) {
    GameEntry::GetModule<GamePropManager>().AddItem(id, 1);
    player->Wear({id}).Forget();
    Frames(60);
  };
  wear("HairStyle_BigBow");
  player->ShowOrnament(DressCategory::HairStyle, false);
  wear("shoes_0012_01");
  EXPECT_EQ(player->ShowsOrnament(DressCategory::HairStyle), false);
  // Shoes alone left her choice standing. With the menu on hair styles the next change brings the
  // bow back, though it is again only shoes.
  view->menu->Choose(DressCategory::HairStyle);
  wear("shoes_0011_01");
  EXPECT_EQ(player->ShowsOrnament(DressCategory::HairStyle), true);

  player->ShowOrnament(DressCategory::HairStyle, false);
  Tap(view->submit);
  Frames(60);
  ASSERT_TRUE(dressing.IsDone());
  EXPECT_EQ(player->ShowsOrnament(DressCategory::HairStyle), false) << "she has submitted it so";
}
