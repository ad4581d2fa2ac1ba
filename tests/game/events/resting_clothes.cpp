// What she wore in an earlier round can be seen in the lists, but not worn again.
#include "game/events/resting_clothes.h"

#include "game/dressup/lists/dressup_lists.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

// Takes the first recommended dress, puts it to rest and builds the lists again from the same
// order to compare. The resting set lives in the order, so the second DressupLists has to be made
// after RestClothes.
struct RestingClothes : WholeGame {};

TEST_F(RestingClothes, AreNeitherRecommendedNorFirst) {
  DressupOrder order{.requirements = {{.category = DressCategory::Dress}}, .bonusTags = {DressTag1::Cute}};
  DressupLists firstRound(order);
  const DressupLists::Sections before = firstRound.Of(DressCategory::Dress);
  ASSERT_FALSE(before.recommended.empty());
  ASSERT_TRUE(before.recommended.front()->IsOwned());
  const std::string dress = before.recommended.front()->dress->id;
  const PropBagData& hair =
      *GameEntry::GetModule<GamePropManager>().GetDressBagData(DressCategory::HairStyle).front();
  // Of three ids only the dress leaves an entry; the hair style and the unknown id add none.
  RestClothes(order.resting, {dress, hair.dress->id, "nothing_like_this"}, 1);
  EXPECT_EQ(order.resting.size(), 1u);

  DressupLists lists(order);
  const DressupLists::Sections after = lists.Of(DressCategory::Dress);
  for (const DressupPiece* piece : after.recommended) EXPECT_NE(piece->dress->id, dress);
  ASSERT_FALSE(after.owned.empty());
  EXPECT_EQ(after.owned.back()->dress->id, dress);
  // The filter admits nothing but the resting dress, so null means it was passed over, not beaten
  // by another.
  const DressupPiece* best =
      lists.Best({DressCategory::Dress}, [&](const DressupPiece& piece) { return piece.dress->id == dress; });
  EXPECT_EQ(best, nullptr);
}
