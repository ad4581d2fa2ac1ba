// GTLMapBtnView: on the last day the hat box at home tells how much less everything costs.
#pragma once
#include "engine/scene/component.h"

class GTLMapBtnView : public Component {
 public:
  Ref<SceneObject> badge;
  COMPONENT(Component, badge)

 protected:
  void OnUpdate() override;
};
