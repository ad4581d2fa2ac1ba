// ShrinkToFit: on low screens, where what stands in here is higher than the room for it, all of it gets smaller.
#pragma once
#include "engine/scene/component.h"

class ShrinkToFit : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnLateUpdate() override;  // a card may grow with what it holds
};
