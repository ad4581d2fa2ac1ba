// MissionsDot: on the menu's entrance to the missions, while a mission or a client waits there that is new.
#pragma once
#include "engine/scene/component.h"

class MissionsDot : public Component {
 public:
  Ref<SceneObject> dot;
  COMPONENT(Component, dot)

 protected:
  void OnUpdate() override;
};
