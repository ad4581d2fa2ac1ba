// Rewards that fly to their counters. Whoever waits for one must always hear of its end.
#include "engine/base/type_info.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/basics/global_event.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/items/flights/fly_effect_root.h"
#include "tests/game/ui/ui_test.h"

namespace {

// Keeps a tally of what arrives: the sum of the values and how many particles have hit it.
struct CounterSample : Component, IBarItemBase {
  int counted = 0, particles = 0;
  SceneObject* rewardIcon() const override { return Owner(); }
  void PlayCountAnimation(int addValue) override { counted += addValue; }
  void PlayParticle() override { ++particles; }
  COMPONENT(Component)
};

struct BarsSample : Component, IRewardBars {
  Ref<CounterSample> coins;
  int progressed = 0;
  Ref<IBarItemBase> GetCurrencyView(CurrencyBarType type) override {
    // Coins alone have a counter. For other currencies the flight gets null and has to do without
    // a target.
    return type == CurrencyBarType::SoftCurrency ? coins : nullptr;
  }
  Ref<IBarItemBase> SetXpFlyTarget(ParticleEmitter&) override { return nullptr; }
  Ref<IBarItemBase> SetKeysFlyTarget(ParticleEmitter&) override { return nullptr; }
  void PlaySeProgressAnim() override { ++progressed; }
  int Raise(const std::vector<Incoming>&, const UIPanel*) override { return 0; }
  void Lower(int) override {}
  bool IsCounting() const override { return false; }
  COMPONENT(Component)
};

class FlightsTest : public UITest {
 protected:
  FlightsTest() {
    // There are emitters for currencies, with six particles, and for energy, with two. A prop of
    // another kind finds none.
    AddPanel("FlyEffectRoot", "FlyEffectRoot", R"(_layerName="TopLayer")", R"(<Object name="_mask"/>
      <ParticleEmitter name="_currencyFlyEffect" count="6"/><ParticleEmitter name="_energyFlyEffect" count="2"/>)");
    root = Open<FlyEffectRoot>("ui/FlyEffectRoot");
    SceneObject* home = SceneObject::Create("home").Get();
    bars = home->Add<BarsSample>();
    bars->coins = home->Add<CounterSample>();
    FlyTargets::Current().bars = bars;
    // `finished` counts this event, while `ended` counts the callbacks of the single flights. The
    // tests below tell the two apart.
    GlobalEvent::AddEvent(MenuEventType::PlayRewardAniFinish, home, [this](const Arguments&) { ++finished; });
  }
  // The targets are shared by the whole program and would otherwise still point to this test's
  // bars.
  ~FlightsTest() override { FlyTargets::Current() = {}; }

  void Play(PropCategory category, int count) {
    // The config is a member, so it is still there in the frames after Play() returns, while the
    // reward is in the air.
    config.id = NameOf(category);
    config.category = category;
    root->Play({.reward = new GameReward(config, count, PropSource::Default),
                .pos = {100, 100},
                .onMoveEndAction = [this] { ++ended; }});
  }
  bool IsMasked() const { return root->_mask->IsActive(); }

  PropItemConfig config;
  Ref<FlyEffectRoot> root;
  Ref<BarsSample> bars;
  int ended = 0, finished = 0;
};

}  // namespace

// The macro stands outside the unnamed namespace, which is closed before it and opened again after
// it.
REGISTER_TYPE(CounterSample)
REGISTER_TYPE(BarsSample)

namespace {

TEST_F(FlightsTest, ReachTheirCountersBehindAMask) {
  EXPECT_FALSE(IsMasked());
  Play(PropCategory::SoftCurrency, 250);
  // The second flight starts while the first is still under way, so that the two overlap.
  Frames(6);
  Play(PropCategory::SoftCurrency, 50);
  EXPECT_EQ(bars->coins->counted, 0);
  while (ended == 0) Frames(1);
  // One flight has ended, the other hasn't: the mask has to stay and the common event must wait
  // for the last one.
  EXPECT_TRUE(IsMasked());
  EXPECT_EQ(finished, 0);
  Frames(60);
  EXPECT_EQ(ended, 2);
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(IsMasked());
  // The whole of both rewards arrives, 250 + 50, carried by two times six particles.
  EXPECT_EQ(bars->coins->counted, 300);
  EXPECT_EQ(bars->coins->particles, 12);
}

TEST_F(FlightsTest, ARewardWithNothingToShowEndsAtOnce) {
  Play(PropCategory::Brush, 3);  // the template has no emitter for it
  // No frame has passed, so the callback and the event came from within Play() itself.
  EXPECT_EQ(ended, 1);
  EXPECT_EQ(finished, 1);
  EXPECT_FALSE(IsMasked());
  Play(PropCategory::WardrobeBooster, 3);
  EXPECT_EQ(ended, 2);
}

TEST_F(FlightsTest, WithoutACounterItStillArrives) {
  // There is an emitter for energy but no counter to fly to. The callback has to come all the
  // same, or whoever waits would be stuck.
  Play(PropCategory::Energy, 5);
  Frames(60);
  EXPECT_EQ(ended, 1);
  EXPECT_EQ(bars->coins->counted, 0);
}

TEST_F(FlightsTest, EndWhenThePanelCloses) {
  Play(PropCategory::SoftCurrency, 250);
  // Three frames leave the coins in the air when the panel goes.
  Frames(3);
  manager.CloseUIWithoutPlayHide(root.Get());
  Frames(2);
  // Closing counts as the end of the flight, with the callback and the event once each.
  EXPECT_EQ(ended, 1);
  EXPECT_EQ(finished, 1);
}

}  // namespace
