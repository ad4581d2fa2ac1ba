// Somebody presses whatever can be pressed, for a while. Nothing fails, and the way home is always open.
// MONKEY_SEED=3 MONKEY_STEPS=2000 MONKEY_TALKS=1 let her go on for longer, and say where she is.
#include "tests/game/monkey.h"

#include "engine/loop/application.h"
#include "engine/loop/drive.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/items/inventory/game_prop_manager.h"

class MonkeyWay : public Monkey, public testing::WithParamInterface<bool> {};
INSTANTIATE_TEST_SUITE_P(Guided, MonkeyWay, testing::Bool());

TEST_P(MonkeyWay, LeadsHome) {
  Options().isGuided = GetParam();
  const char* steps = std::getenv("MONKEY_STEPS");
  const char* seed = std::getenv("MONKEY_SEED");
  dice.Seed(seed ? std::uint64_t(std::atoi(seed)) : 7);
  GameEntry::GetModule<GamePropManager>().AddItem(PropID::HardCurrency, 500);
  GameEntry::GetModule<StylistXpControl>().AddXP(400);
  log.messages.clear();
  std::string last;
  for (int i = 0, count = steps ? std::atoi(steps) : 150; i < count; ++i) {
    if (dice.Range(0, 20) == 0 && !Home::IsIdle()) Input::Feed({.kind = InputEvent::Back});
    const std::string pressed = PressOne();
    if (pressed.empty()) continue;
    last = pressed;
    if (std::getenv("MONKEY_TALKS")) std::printf("%d %s\n", i, last.c_str());
    for (const LogMessage& message : log.messages)
      if (!message.isExpected && (message.kind == LogKind::Error || message.kind == LogKind::Exception))
        ADD_FAILURE() << "after " << i << " steps, " << last << ": " << message.text;
    log.messages.clear();
    EXPECT_FALSE(Drive::FindVisible("DressView/controls") && Drive::FindVisible("MenuView/Mission"))
        << "after " << i << " steps, " << last
        << ": the way to the missions is open while somebody is dressed";
  }
  Options().isGuided = false;
  for (int i = 0; i < 60 && !Home::IsIdle(); ++i) {
    Frames(120);
    if (Home::IsIdle()) break;
    // A guide may hold the back key until its end: it is followed for a while. One that only helps lets her go.
    const bool isObedient = i % 10 < 5;
    const SceneObject* hand = Drive::FindVisible("FTUEUI/hand");
    if (const SceneObject* video = Drive::FindVisible("RewardedAd/close")) {
      Press(video->Rect()->WorldBounds().Center());
      continue;
    }
    const bool isSpokenTo = Drive::FindVisible("FTUEUI/dark") || Drive::FindVisible("FTUEUI/bubble");
    if (isObedient && (hand || isSpokenTo))
      Press(hand ? Vector2(hand->Position()) : Screen::Size() / 2);
    else
      Input::Feed({.kind = InputEvent::Back});
    Frames(30);
  }
  EXPECT_TRUE(Home::IsIdle()) << "stuck after " << last;
}
