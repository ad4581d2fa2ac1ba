// The dress-up says what a look still lacks, and groups of its menu open with what she buys.
#include "engine/ui/text.h"
#include "game/characters/role/shoes_of_light.h"
#include "game/common/dressup.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/dressup/dressup_save_data.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/piece_list.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/ui/panels/dressup_purchase_tip.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/game/whole_game.h"

// Runs the dress-up in a whole game and checks what it tells her and what it gives back.
// Dressup::Open returns a task that ends when she leaves or submits, and the tests hold it while
// they work on the panel found through Panels(). Presses, openings and changes of clothes take
// frames to show their effect, so Frames is run before anything is read.
TEST_F(WholeGame, ALookThatIsntCompleteIsNotSubmittedAndTellsWhy) {
  const Ref<Role> role = Home::Player();
  const auto wear = [&](std::vector<std::string> ids) {
    const Task<bool> changing = role->WearOnly(ids);
    for (int i = 0; i < 600 && !changing.IsDone(); ++i) Frames(1);
  };
  wear({});
  const Task<DressupResult> result = Dressup::Open(
      {.requirements = {{.category = DressCategory::Skirt, .color = DressColor::Blue}}, .role = role});
  Frames(60);
  const Ref<DressupMainControl> view = Panels().GetUIByType<DressupMainControl>();
  ASSERT_TRUE(view);
  const auto submit = [&] {
    Frames(60);
    view->submit->onClick();
    Frames(60);
    return view->submitTipText->text;
  };
  // Undressed she lacks the skirt, a top and shoes, but a tip names one thing at a time: the wish
  // first, then the top, then the shoes.
  EXPECT_EQ(submit(), "Wished for: blue skirt");
  wear({"skirt_0001_01"});
  EXPECT_EQ(submit(), "Still missing: a top.");
  wear({"skirt_0001_01", "shirt_0012_01"});
  EXPECT_EQ(submit(), "Still missing: shoes.");
  // The press in the check above was the first with only the shoes missing, so this must be asked
  // before the next one.
  EXPECT_FALSE(role->Owner()->GetInChildren<ShoesOfLight>());
  submit();
  EXPECT_TRUE(role->Owner()->GetInChildren<ShoesOfLight>()) << "the second time a pair glows at her feet";
  EXPECT_FALSE(result.IsDone());
  wear({"skirt_0001_01", "shirt_0012_01", "shoes_0012_01"});
  Frames(60);
  view->submit->onClick();
  Frames(60);
  ASSERT_TRUE(result.IsDone());
  EXPECT_TRUE(result.Result().isSubmitted);
}

// However long her rings have rested.
TEST_F(WholeGame, AWishForAColourAloneIsHintedAtWithClothes) {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const RequirementConfig pink{.color = DressColor::Pink};
  DressupSaveData& saved = *GameEntry::GetModule<StorageManager>().Edit().dressupData;
  using enum DressCategory;
  // She gets each pink ring and none of them is remembered, while the pink clothes she owns are.
  // If rest alone decided, a ring would be the likely hint.
  for (const DressCategory kind : {Dress, Shoes, Coat, Shirt, Skirt, Pants, Ring})
    for (const PropItemConfig_Dress* piece : props.GetDressConfigData(kind)) {
      if (!pink.IsFit(*piece)) continue;
      if (kind == Ring) props.SetItem(piece->id, 1, 1);
      if (kind != Ring && props.GetItemCount(piece->id) > 0) saved.Remember({piece->id});
    }
  const Task<bool> changing = Home::Player()->WearOnly({});
  for (int i = 0; i < 600 && !changing.IsDone(); ++i) Frames(1);
  const Task<DressupResult> result = Dressup::Open({.requirements = {pink}, .role = Home::Player()});
  Frames(60);
  const PropItemConfig_Dress* hinted = FindDress(Dressup::Hint().piece);
  ASSERT_TRUE(hinted);
  // This leans on the order of DressCategory: what stands before Bag passes as clothes.
  EXPECT_LT(hinted->clothesType, DressCategory::Bag) << hinted->id;
}

TEST_F(WholeGame, TheFirstAccessoryThatSheBuysOpensTheirGroup) {
  // Put back on the last line. The checks in between go on after a failure, so that line is still
  // reached.
  Options().isGuided = true;
  EXPECT_FALSE(NewFTUESaveData::HasAccessories());
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  props.AddItem(PropID::SoftCurrency, 10000);
  const auto buy = [&](DressCategory category) {
    // Stops at the first piece that has a price, that she doesn't own yet and that BuyPiece really
    // sells her.
    for (const PropItemConfig_Dress* dress : props.GetDressConfigData(category))
      if (PriceOf(*dress) && props.GetItemCount(dress->id) == 0 && BuyPiece(*dress)) return;
    ADD_FAILURE() << "nothing is for sale";
  };
  buy(DressCategory::Shirt);
  EXPECT_FALSE(NewFTUESaveData::HasAccessories());
  buy(DressCategory::Earrings);
  EXPECT_TRUE(NewFTUESaveData::HasAccessories());
  Options().isGuided = false;
}

TEST_F(WholeGame, WiderScreensShowMorePiecesSideBySide) {
  Screen::SetSize({1181, 1575});
  Frames(5);
  const Task<DressupResult> result = Dressup::Open({.role = Home::Player()});
  Frames(60);
  const Ref<DressupMainControl> view = Panels().GetUIByType<DressupMainControl>();
  ASSERT_TRUE(view);
  view->menu->Choose(DressCategory::Shirt);
  Frames(30);
  std::size_t most = 0;
  // The last row of a list may be only partly filled, so the fullest one is measured.
  for (const PieceRow& row : view->list->dataList()) most = std::max(most, row.pieces.size());
  EXPECT_EQ(most, 5u) << view->list->Owner()->Rect()->Width();
}

TEST_F(WholeGame, TwoDressUpsNeverShareThePanel) {
  const auto open = [](const char* title) {
    return Dressup::Open({.title = title, .requirements = {{}}, .role = Home::Player(), .isHerself = true});
  };
  // Both are asked for before a frame has run, so the second has to wait for the first to end.
  const Task<DressupResult> first = open("first"), second = open("second");
  Frames(60);
  const Ref<DressupMainControl> view = Panels().GetUIByType<DressupMainControl>();
  ASSERT_TRUE(view);
  EXPECT_EQ(view->title->text, "first");
  view->back->onClick();
  Frames(120);
  EXPECT_TRUE(first.IsDone());
  EXPECT_FALSE(second.IsDone());
  // Looked up anew, because view was taken while the first dress-up was open.
  ASSERT_TRUE(Panels().GetUIByType<DressupMainControl>());
  EXPECT_EQ(Panels().GetUIByType<DressupMainControl>()->title->text, "second");
}
