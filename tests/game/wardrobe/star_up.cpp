// A star is paid in full or not bought at all, the highest one ends it, and the wardrobe gains by each.
#include "game/common/wardrobe/star_up.h"

#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

struct Stars : WholeGame {
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  const PropBagData& piece = *props.GetItemBagData("dress_0001_01");  // every player has it
  const std::string booster = "Booster_Dress";
};

TEST_F(Stars, ArePaidInFullOrNotBought) {
  const StarUpCost cost = *StarUp::CostOf(piece);
  props.AddItem(PropID::SoftCurrency, cost.coins);
  props.AddItem(booster, cost.boosters - 1 - props.GetItemCount(booster));
  const int coins = props.SoftCurrencyCount();
  EXPECT_FALSE(StarUp::Buy(piece));
  EXPECT_EQ(props.SoftCurrencyCount(), coins);
  EXPECT_EQ(piece.Star(), 1);

  props.AddItem(booster, 1);
  const std::optional<WardrobeGain> gain = StarUp::Buy(piece);
  ASSERT_TRUE(gain);
  EXPECT_EQ(gain->exp, cost.points);
  EXPECT_EQ(WardrobeLevel::Exp(), cost.points);
  EXPECT_EQ(piece.Star(), 2);
  EXPECT_EQ(props.SoftCurrencyCount(), coins - cost.coins);
  EXPECT_EQ(props.GetItemCount(booster), 0);
}

TEST_F(Stars, EndWithTheHighest) {
  props.AddItem(PropID::SoftCurrency, 1'000'000);
  props.AddItem(booster, 1000);
  while (StarUp::Buy(piece)) ASSERT_LE(piece.Star(), 5);
  EXPECT_EQ(piece.Star(), 5);
  EXPECT_FALSE(StarUp::CostOf(piece));
}

TEST_F(Stars, TwoAtOnceCostWhatBothDo) {
  props.AddItem(PropID::SoftCurrency, 10'000);
  props.AddItem(booster, 100);
  const StarUpCost both = *StarUp::CostOf(piece, 2), first = *StarUp::CostOf(piece);
  StarUp::Buy(piece);
  const StarUpCost second = *StarUp::CostOf(piece);
  EXPECT_EQ(both.coins, first.coins + second.coins);
  EXPECT_EQ(both.boosters, first.boosters + second.boosters);
  EXPECT_FALSE(StarUp::CostOf(piece, 4)) << "beyond the highest star";
}

TEST_F(Stars, AreOnlyForWhatSheOwns) {
  const PropBagData& other = *props.GetItemBagData("Coat_PrincessSwing");
  ASSERT_FALSE(other.IsGained());
  EXPECT_FALSE(StarUp::CostOf(other));
}

TEST_F(Stars, FillSeveralLevelsInOneStep) {
  const int first = WardrobeLevel::Config(1)->needExp, second = WardrobeLevel::Config(2)->needExp;
  const int coins = props.SoftCurrencyCount();
  const WardrobeGain gain = WardrobeLevel::AddExp(first + second + 3);
  EXPECT_EQ(gain.startLevel, 1);
  EXPECT_EQ(gain.endLevel, 3);
  EXPECT_EQ(gain.endExp, 3);
  ASSERT_EQ(gain.rewards.size(), 2u);
  EXPECT_EQ(props.SoftCurrencyCount(), coins + WardrobeLevel::Config(1)->reward.count)
      << "she has them at once";
}

TEST_F(Stars, AFaultyLevelDoesntStopTheGame) {
  auto& levels = StaticDataService<WardrobeLevelJson>::Instance().GameData.wardrobeExpConfig;
  const int need = std::exchange(levels["2"].needExp, 0);
  const WardrobeGain gain = WardrobeLevel::AddExp(1000);
  levels["2"].needExp = need;
  EXPECT_EQ(gain.endLevel, 2);
}
