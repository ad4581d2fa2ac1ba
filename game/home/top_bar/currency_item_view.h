// CurrencyItemView: a counter of the bar at the top. It follows what the player has, and counts up when a reward lands.
#pragma once
#include <string>

#include "engine/scene/component.h"
#include "game/items/flights/fly_targets.h"

class CurrencyText;
class QzButton;

class CurrencyItemView : public Component, public IBarItemBase {
 public:
  CurrencyBarType m_CurrencyBarType = CurrencyBarType::None;
  Ref<CurrencyText> amount;
  Ref<SceneObject> icon, plus;
  std::string shopGroup;  // where the shop sells it; the plus leads there

  SceneObject* rewardIcon() const override { return icon.Get(); }
  void PlayCountAnimation(int addValue) override;
  void PlayParticle() override;
  // While rewards are on their way the number waits for them.
  void SetFollows(bool follows);
  void Expect(int amount);     // is hers already, but still on its way
  void SetPlus(bool isShown);  // if the shop sells it
  bool IsCounting() const { return tween_ != 0; }
  COMPONENT(Component, m_CurrencyBarType, amount, icon, plus, shopGroup)

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnStart() override { Update(); }

 private:
  void Update();
  void OnPropChanged(PropCategory category, const std::string& id, int count);
  void EndCount();

  int goal_ = 0, tween_ = 0;
  bool follows_ = true;
};
