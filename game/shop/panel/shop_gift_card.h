// ShopGiftCard: a gift that comes again after some hours. Until then its button gives way to a clock.
#pragma once
#include "engine/base/routine.h"
#include "engine/scene/component.h"

class QzButton;
class ShopItemGiftCard;

class ShopGiftCard : public Component {
 public:
  std::string gift;  // its row in the shop's table
  Ref<QzButton> take;
  Ref<SceneObject> clock, icon;
  COMPONENT(Component, gift, take, clock, icon)

 protected:
  void OnCreated() override;
  void OnEnabled() override { StartRoutine(Follow()); }

 private:
  Routine Follow();
  void Refresh();
  Task<> Take();
  Ref<ShopItemGiftCard> gift_;
  bool isTaking_ = false;
};
