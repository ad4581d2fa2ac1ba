// GalleryFlights: rewards that fly, for developers. Its counters stand in for those of home.
#pragma once
#include "game/gallery/gallery_panel.h"
#include "game/items/flights/fly_targets.h"

class FlyEffectRoot;
class GameRewardItemView;
class ItemFlyEffect;
class GameRewardScrollRect;

// A counter for rewards to fly to. It runs towards the sum of all gains so far, wherever the last
// count had got to.
class GalleryCounter : public Component, public IBarItemBase {
 public:
  Ref<SceneObject> icon;
  Ref<Text> amount;
  SceneObject* rewardIcon() const override { return icon.Get(); }
  void PlayCountAnimation(int addValue) override;
  void PlayParticle() override;
  COMPONENT(Component, icon, amount)

 private:
  // The number in sight and the one it is heading for; floats, because the tween passes through
  // the values between.
  float shown_ = 0, goal_ = 0;
  // Handles of the last tweens, kept so that a new one can cancel its forerunner.
  int counting_ = 0, pulse_ = 0;
};

class GalleryFlights : public GallerySample, public IRewardBars {
 public:
  Ref<GalleryCounter> coins, gems, energy;
  Ref<GameRewardScrollRect> rewards;
  Ref<ItemFlyEffect> flyingItem;

  void OnShow(const Arguments& args) override;
  void OnDispose() override;

  Ref<IBarItemBase> GetCurrencyView(CurrencyBarType type) override;
  // This panel has no bars for experience or keys and raises nothing, so the rest of the interface
  // answers with null, zero or nothing.
  Ref<IBarItemBase> SetXpFlyTarget(ParticleEmitter&) override { return nullptr; }
  Ref<IBarItemBase> SetKeysFlyTarget(ParticleEmitter&) override { return nullptr; }
  void PlaySeProgressAnim() override {}
  int Raise(const std::vector<Incoming>&, const UIPanel*) override { return 0; }
  void Lower(int) override {}
  bool IsCounting() const override { return false; }
  COMPONENT(GallerySample, coins, gems, energy, rewards, flyingItem)

 private:
  void Fly(const GameRewardItemView& view);
  // Also the sign that OnShow has already done its work.
  Ref<FlyEffectRoot> flights_;
  FlyTargets home_;  // come back when the panel closes
};
