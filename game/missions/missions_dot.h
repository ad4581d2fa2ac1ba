// MissionsDot: on the menu's entrance to the missions, while something can be collected there.
#pragma once
#include "engine/scene/component.h"

class MissionsDot : public Component {
 public:
  Ref<SceneObject> dot;
  COMPONENT(Component, dot)

 protected:
  void OnUpdate() override;
};
