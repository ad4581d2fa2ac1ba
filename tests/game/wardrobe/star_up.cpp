// A star is paid in full or not bought at all, and the highest one ends it.
#include "game/wardrobe/star_up.h"

#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

TEST_F(WholeGame, AStarIsPaidInFullOrNotBought) {
  GamePropManager& props = GameEntry::PropManager();
  const PropBagData* piece = nullptr;
  for (const PropItemConfig_Dress* dress : props.GetAllDressConfigList())
    if (const PropBagData* own = props.GetItemBagData(dress->id); own && StarUp::Next(*own)) piece = own;
  ASSERT_TRUE(piece);
  const std::string booster = StarUp::BoosterOf(*piece);
  const StarUpConfig next = *StarUp::Next(*piece);

  props.AddItem(PropID::SoftCurrency, next.softCurrency);
  props.AddItem(booster, next.booster - 1 - props.GetItemCount(booster));
  const int coins = props.SoftCurrencyCount(), points = props.GetItemCount(PropID::WardrobePoint);
  EXPECT_FALSE(StarUp::Buy(*piece));
  EXPECT_EQ(props.SoftCurrencyCount(), coins);
  EXPECT_EQ(piece->Star(), next.star - 1);

  props.AddItem(booster, 1);
  EXPECT_TRUE(StarUp::Buy(*piece));
  EXPECT_EQ(piece->Star(), next.star);
  EXPECT_EQ(props.SoftCurrencyCount(), coins - next.softCurrency);
  EXPECT_EQ(props.GetItemCount(booster), 0);
  EXPECT_EQ(props.GetItemCount(PropID::WardrobePoint), points + next.points);

  props.AddItem(PropID::SoftCurrency, 1'000'000);
  props.AddItem(booster, 1000);
  while (StarUp::Buy(*piece)) ASSERT_LE(piece->Star(), 5);
  EXPECT_EQ(piece->Star(), 5);
}
