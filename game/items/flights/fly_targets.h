// Where rewards fly to: the counters at the top of the home screen and the entrances of its menu. Those views
// register themselves here while they are up; without them a reward flies off the screen.
#pragma once
#include <vector>

#include "engine/base/ref.h"
#include "game/items/catalogue/currency_bar_type.h"

class ParticleEmitter;
class SceneObject;
class UIPanel;

class IBarItemBase {
 public:
  virtual ~IBarItemBase() = default;
  virtual SceneObject* rewardIcon() const = 0;        // flying things land here
  virtual void PlayCountAnimation(int addValue) = 0;  // the first one has landed: the number counts up
  virtual void PlayParticle() = 0;                    // one more has landed
};

class IRewardBars {
 public:
  virtual ~IRewardBars() = default;
  virtual Ref<IBarItemBase> GetCurrencyView(CurrencyBarType type) = 0;  // none while it is not shown
  // These may point the emitter somewhere themselves, and then answer none.
  virtual Ref<IBarItemBase> SetXpFlyTarget(ParticleEmitter& emitter) = 0;
  virtual Ref<IBarItemBase> SetKeysFlyTarget(ParticleEmitter& emitter) = 0;
  virtual void PlaySeProgressAnim() = 0;  // the bar of the stylist's experience moves to its new place

  // These counters come above this panel, or without one above all else, also those that don't show here. Until the amounts
  // have arrived they show what she had before. The answer is for Lower.
  struct Incoming {
    CurrencyBarType type;
    int amount;
  };
  virtual int Raise(const std::vector<Incoming>& incoming, const UIPanel* panel) = 0;
  virtual void Lower(int raise) = 0;
  virtual bool IsCounting() const = 0;
  // For a while it has the counters of this row of currencyBarConfig; empty: those of the present place again.
  virtual void ShowRow(std::string row) { (void)row; }
};

class IRewardMenu {
 public:
  virtual ~IRewardMenu() = default;
  virtual SceneObject* wardrobeRewardView() const = 0;  // null while it is out of sight
};

struct FlyTargets {
  Ref<IRewardBars> bars;
  Ref<IRewardMenu> menu;
  static FlyTargets& Current();
};

class RaisedCounters {  // for as long as it lives
 public:
  explicit RaisedCounters(const std::vector<IRewardBars::Incoming>& incoming, const UIPanel* panel = nullptr)
      : bars_(FlyTargets::Current().bars) {
    if (bars_) raise_ = bars_->Raise(incoming, panel);
  }
  RaisedCounters(const RaisedCounters&) = delete;
  ~RaisedCounters() {
    if (bars_) bars_->Lower(raise_);
  }

 private:
  Ref<IRewardBars> bars_;
  int raise_ = 0;
};
