// MissionsDot: on the menu's entrance to the missions, while something waits there that is new: a mission, a client, an event.
#pragma once
#include "engine/scene/component.h"

class MissionsDot : public Component {
 public:
  Ref<SceneObject> dot;
  COMPONENT(Component, dot)

 protected:
  void OnUpdate() override;
};
