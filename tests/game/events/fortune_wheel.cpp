// The fortune wheel: price and present change together, and the wheel stops at what was drawn.
#include <cmath>

#include "engine/scene/template.h"
#include "game/events/fortune_wheel/fortune_wheel_config.h"
#include "game/events/fortune_wheel/spin_wheel_3d.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "tests/game/whole_game.h"

namespace {

TEST_F(WholeGame, TheFortuneWheelTakesItsPriceOnlyWithAPresent) {
  const auto tokens = [] { return GameEntry::PropManager().GetItemCount(PropID::FortuneWheelCoin); };
  GameEntry::PropManager().SetItem(PropID::FortuneWheelCoin, WheelTurn::Cost() + 9, 1);
  const std::optional<WheelTurn> turn = WheelTurn::ForTokens();
  ASSERT_TRUE(turn);
  EXPECT_FALSE(turn->rewards.empty());
  EXPECT_EQ(tokens(), 9);
  EXPECT_FALSE(WheelTurn::ForTokens());
  EXPECT_EQ(tokens(), 9);
  EXPECT_TRUE(WheelTurn::Golden()) << "that one is paid with money";
}

TEST_F(WholeGame, TheFortuneWheelStopsAtWhatWasDrawn) {
  const Ref<SceneObject> panel = Instantiate("parts/FortuneWheel", nullptr);
  SpinWheel3D& wheel = *panel->Get<SpinWheel3D>();
  for (const int field : {7, 7, 0, 11, 3}) {
    wheel.Turn(field, 4).Forget();
    EXPECT_TRUE(wheel.IsTurning());
    Frames(300);
    EXPECT_FALSE(wheel.IsTurning());
    EXPECT_EQ(wheel.FieldAtNeedle(), field);
  }
  panel->Destroy();
}

// At the shop's ordinary prices: 80 gems or 3 tickets for what a golden turn costs, 500 coins for 10 gems, 5 boosters for 15.
TEST_F(WholeGame, EveryFieldOfTheGoldenWheelIsWorthMoreThanATurn) {
  const Dict<std::string, float> gems = {
      {"HardCurrency", 1}, {"SoftCurrency", 10.f / 500}, {"MysteryBooster", 15.f / 5}, {"SkipAds", 80.f / 3}};
  const WheelFields fields = FortuneWheelTables::Find(FortuneWheelTables::GOLDEN);
  EXPECT_TRUE(FortuneWheelTables::IsSound(fields));
  for (const FortuneWheelEventConfig* field : fields) {
    const float* worth = gems.Find(field->reward.rewardId);
    ASSERT_TRUE(worth) << field->id;
    EXPECT_GT(*worth * float(field->reward.count), 80) << field->id;
  }
}

}  // namespace
