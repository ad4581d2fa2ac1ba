/*
 * Lets sample rewards fly to counters of this panel. OnShow puts the panel in the place of the
 * current FlyTargets and opens the root for the effects. A tap on a reward goes to Fly, and
 * GetCurrencyView tells which counter belongs to a currency. OnDispose puts the former targets
 * back and closes the root.
 */
#include "game/gallery/gallery_flights.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/button.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/prop_tables.h"
#include "game/items/flights/fly_effect_root.h"
#include "game/items/flights/item_fly_effect.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/game_reward_scroll_rect.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/compact_number.h"

REGISTER_TYPE(GalleryCounter)
REGISTER_TYPE(GalleryFlights)

void GalleryCounter::PlayCountAnimation(int addValue) {
  // The sum is kept apart from the number in sight, so a gain during the count isn't lost. At 40
  // on the way to 100, another 50 makes it run from 40 to 150.
  goal_ += static_cast<float>(addValue);
  Tween::Cancel(counting_);
  // The counter may be gone before the count ends, so the callback holds a Ref and checks it.
  counting_ = Tween::Value(Owner(), shown_, goal_, 0.4f, [self = Ref<GalleryCounter>(this)](float value) {
    if (!self) return;
    self->shown_ = value;
    self->amount->Owner()->Get<CurrencyText>()->SetNumber(static_cast<int>(value));
  });
}

void GalleryCounter::PlayParticle() {
  // An older pulse would go on scaling the icon against the new one.
  Tween::Cancel(pulse_);
  icon->SetLocalScale({1.12f, 1.12f, 1});
  pulse_ = Tween::Scale(icon.Get(), 1, 0.16f);
}

void GalleryFlights::OnShow(const Arguments& args) {
  GallerySample::OnShow(args);
  // OnShow can come again. A second pass would store this panel as its own home_, and the real
  // targets would be lost.
  if (flights_) return;
  home_ = std::exchange(FlyTargets::Current(), {this, nullptr});
  flights_ = GameEntry::GetModule<UIManager>().OpenUI<FlyEffectRoot>("ui/FlyEffectRoot").Result();

  for (const Ref<GalleryCounter>& counter : {coins, gems, energy}) counter->PlayCountAnimation(100);

  std::vector<Ref<GameReward>> shown;
  const auto add = [&](const IPropItemConfig* config, int count) {
    // An id that the tables don't have is left out of the list.
    if (config) shown.push_back(new GameReward(*config, count, PropSource::Default));
  };
  const auto& props = StaticDataService<PropConfigJson>::Instance().GameData.propConfig;
  const auto& dresses = StaticDataService<PropConfigJsonDress>::Instance().GameData.propConfigDress;
  add(props.Find("SoftCurrency"), 850);
  add(props.Find("HardCurrency"), 12);
  add(props.Find("Energy"), 5);
  add(props.Find("Booster_Bag"), 3);
  add(dresses.Find("dress_0001_01"), 1);
  add(dresses.Find("Bag_StrawSun"), 1);
  rewards->Init(shown);
  rewards->SetRewardActive(false);
  rewards->PlayShow();
  for (const Ref<GameRewardItemView> view : rewards->Owner()->GetAllInChildren<GameRewardItemView>())
    view->Owner()->Get<Button>()->onClick.Add(this, [this, view] { Fly(*view); });
}

void GalleryFlights::OnDispose() {
  FlyTargets::Current() = home_;
  if (flights_) flights_->ClosePanel();
  GallerySample::OnDispose();
}

void GalleryFlights::Fly(const GameRewardItemView& view) {
  if (view.Reward()->GetCategory() == PropCategory::Accessories) {  // the plain way, without a counter
    flyingItem->Owner()->SetPosition(view.Owner()->Position());
    return flyingItem->PlayFlyAni(*view.Reward());
  }
  // The tapped view stays in sight, so the same reward can be sent again.
  MultiplyRewardPop::Show(
      {view.Reward()}, {.GetSourcePositionFunc = MultiplyRewardPop::From(view.Owner()), .hidesSource = false})
      .Forget();
}

// Null for other currencies, which have no counter here.
Ref<IBarItemBase> GalleryFlights::GetCurrencyView(CurrencyBarType type) {
  if (type == CurrencyBarType::SoftCurrency) return coins;
  if (type == CurrencyBarType::HardCurrency) return gems;
  return type == CurrencyBarType::Energy ? energy : nullptr;
}
