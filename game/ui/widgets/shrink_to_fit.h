// ShrinkToFit: what stands in here has a fixed height. On low screens, where there is less room, all of it gets smaller.
#pragma once
#include "engine/scene/component.h"

class ShrinkToFit : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnRectChanged() override;
};
