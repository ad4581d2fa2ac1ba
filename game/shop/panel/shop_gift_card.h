// ShopGiftCard: the free gift. Its button counts down to the next one.
#pragma once
#include "engine/base/routine.h"
#include "engine/scene/component.h"

class QzButton;

class ShopGiftCard : public Component {
 public:
  Ref<QzButton> free;
  Ref<SceneObject> clock;  // in its place until then
  COMPONENT(Component, free, clock)

 protected:
  void OnCreated() override;
  void OnEnabled() override { StartRoutine(Follow()); }

 private:
  Routine Follow();
  void Refresh();
  Task<> Take();
  bool isTaking_ = false;
};
