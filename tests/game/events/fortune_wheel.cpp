// The fortune wheel: price and present change together, and the wheel stops at what was drawn.
#include <cmath>

#include "engine/scene/template.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/events/fortune_wheel/fortune_wheel_config.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/fortune_wheel/fortune_wheel_popup.h"
#include "game/events/fortune_wheel/spin_wheel_3d.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/events/game_event_manager.h"
#include "game/events/maze/maze_module.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/stylist_points.h"
#include "game/ui/widgets/qz_button.h"
#include "tests/content/tables.h"
#include "tests/game/whole_game.h"

namespace {

// Follows a turn of the fortune wheel from its price to the present. The first tests take the
// parts one by one: WheelTurn, which trades tokens for rewards, the wheel that turns to a given
// field, and the tables of fields. The FortuneWheel fixture then runs the whole event by the
// calendar: tokens are earned while a wheel is on and set aside at its end, the popup pays for
// turns, and a golden turn is bought with money.
TEST_F(WholeGame, TheFortuneWheelTakesItsPriceOnlyWithAPresent) {
  const auto tokens = [] {
    return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin);
  };
  GameEntry::GetModule<GamePropManager>().SetItem(PropID::FortuneWheelCoin, WheelTurn::Cost() + 9, 1);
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
  // 7 comes twice running: a wheel that already stands at its field must still turn and come to
  // rest there again.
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
  // Gems for one unit of each present: 10 / 500 = 0.02 for a coin, 15 / 5 = 3 for a booster, 80 /
  // 3, about 26.7, for a ticket. A field of 26 boosters would be worth 78 and fail; 27 make 81 and
  // pass.
  const Dict<std::string, float> gems = {
      {"HardCurrency", 1}, {"SoftCurrency", 10.f / 500}, {"MysteryBooster", 15.f / 5}, {"SkipAds", 80.f / 3}};
  const WheelFields fields = FortuneWheelTables::Find(FortuneWheelTables::GOLDEN);
  EXPECT_TRUE(FortuneWheelTables::IsSound(fields));
  for (const FortuneWheelEventConfig* field : fields) {
    const float* worth = gems.Find(field->reward.rewardId);
    // A kind of present without a price in the list above fails here, so a new one has to be given
    // its worth first.
    ASSERT_TRUE(worth) << field->id;
    EXPECT_GT(*worth * float(field->reward.count), 80) << field->id;
  }
}

TEST_F(WholeGame, AFieldOfTheWheelMayOnlyShow) {
  WheelFields fields = FortuneWheelTables::Find(FortuneWheelTables::NORMAL);
  // A copy, because the table's own row must keep its weight. The list holds pointers, so the copy
  // has to live as long as the list is used.
  FortuneWheelEventConfig rare = *fields[3];
  rare.weight = 0;
  fields[3] = &rare;
  // One field that is never drawn is allowed as long as others can be.
  EXPECT_TRUE(FortuneWheelTables::IsSound(fields));
  std::ranges::fill(fields, &rare);
  EXPECT_FALSE(FortuneWheelTables::IsSound(fields)) << "nothing could be drawn";
}

// Raises her to level 10 and goes to 29 January 2027, when a wheel is running. GoTo has the events
// checked at once, so a test can ask for the new state in its next line.
class FortuneWheel : public WholeGame {
 protected:
  FortuneWheel() {
    GameEntry::GetModule<MazeModule>().ResetForDebugging(2);
    while (GameEntry::GetModule<StylistXpControl>().Level() < 10) AddStylistPoints(1000);
    GoTo(DateTime(2027, 1, 29, 8));
  }
  static void GoTo(DateTime time) {
    now = time;
    GameEntry::GetModule<GameEventManager>().CheckGenerateEvent();
  }
  static FortuneWheelModule& Module() { return GameEntry::GetModule<FortuneWheelModule>(); }
  static int Tokens() {
    return GameEntry::GetModule<GamePropManager>().GetItemCount(PropID::FortuneWheelCoin);
  }
};

TEST_F(FortuneWheel, PutsTheTokensOfAllEndedWheelsAside) {
  ASSERT_TRUE(Module().IsRunning());
  EXPECT_EQ(Module().GetMissionReward({WinKind::Mission, 3, 0}), 10);
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::FortuneWheelCoin, 7);
  GoTo(DateTime(2027, 2, 2, 8));
  EXPECT_FALSE(Module().IsRunning());
  EXPECT_EQ(Module().GetMissionReward({WinKind::Mission, 3, 0}), 0);
  EXPECT_EQ(Tokens(), 0);
  GoTo(DateTime(2027, 2, 26, 8));
  ASSERT_TRUE(Module().IsRunning());
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::FortuneWheelCoin, 5);
  GoTo(DateTime(2027, 3, 2, 8));
  // 7 from the first wheel and 5 from the second. The second end adds to the count and doesn't
  // replace it.
  EXPECT_EQ(FortuneWheelModule::Read().exchangeCount, 12);
}

// Older games didn't save which wheel was running.
TEST_F(FortuneWheel, GoesOnWithoutItsName) {
  FortuneWheelModule::Edit()._eventBean->id.clear();
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::FortuneWheelCoin, 7);
  // Repeats the module's start with the nameless record. The wheel must be taken for the one now
  // running; taken for an ended one, its 7 tokens would be set aside.
  Module().LaterInit();
  GoTo(now);
  EXPECT_TRUE(Module().IsRunning());
  EXPECT_EQ(Tokens(), 7);
}

TEST_F(FortuneWheel, TurnsOnceForEachPriceAndGoesOnAfterTheEnd) {
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::FortuneWheelCoin, 12);
  Module().OpenWheelPopup();
  Frames(120);
  FortuneWheelPopup_Normal* popup = Panels().GetUIByType<FortuneWheelPopup_Normal>();
  ASSERT_TRUE(popup);
  popup->turnButton->onClick();
  // Comes while the first turn is under way and must not pay again: 12 - 10 = 2. These 2 would not
  // cover another turn either.
  popup->turnButton->onClick();
  EXPECT_EQ(Tokens(), 2);
  // The end passes while the popup is open and turning. The event is kept until she has left, or
  // the popup would lose what it is showing.
  GoTo(DateTime(2027, 2, 2, 8));
  EXPECT_TRUE(Module().BaseEvent()) << "she stands before it";
  Frames(900);
  auto* golden = Panels().GetUIByType<FortuneWheelPopup_Gold>();
  ASSERT_TRUE(golden) << "it shows itself after a turn";
  golden->ClosePanel();
  Frames(90);
  // The clock stays where it is; this just has the events checked again. With both popups closed
  // the wheel can go, and its last 2 tokens are set aside.
  GoTo(now);
  EXPECT_FALSE(Module().BaseEvent());
  EXPECT_EQ(FortuneWheelModule::Read().exchangeCount, 2);
}

TEST_F(FortuneWheel, TurnsByItselfOnceSheKnowsIt) {
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::FortuneWheelCoin, 25);
  // Asks the popup to turn by itself, which must wait for the guide. Once that is noted as
  // complete, the same call pays one price: 25 - 10 = 15.
  Module().OpenWheelPopup(true);
  Frames(120);
  EXPECT_EQ(Tokens(), 25) << "her guide comes first";
  FortuneWheelModule::Edit().tutorialComplete = true;
  Module().OpenWheelPopup(true);
  Frames(120);
  EXPECT_EQ(Tokens(), 15);
}

TEST_F(FortuneWheel, GivesABoughtTurnWithThePurchaseWhereverSheIs) {
  // What is drawn isn't known beforehand, so all kinds of present are added into one number, which
  // merely has to grow.
  const auto owned = [] {
    int count = 0;
    for (const char* id : {"HardCurrency", "SoftCurrency", "SkipAds"})
      count += GameEntry::GetModule<GamePropManager>().GetItemCount(id);
    for (const auto& [id, booster] : ReadTable("propConfig"))
      if (id.starts_with("Booster_")) count += GameEntry::GetModule<GamePropManager>().GetItemCount(id);
    return count;
  };
  const int before = owned();
  ASSERT_TRUE(Module().GoldenTurn());
  Module().GoldenTurn()->Buy();
  // Checked before a single frame has passed: the present comes with the purchase itself and
  // doesn't wait for the wheel to be seen turning.
  EXPECT_GT(owned(), before);
  Frames(600);
}

}  // namespace
