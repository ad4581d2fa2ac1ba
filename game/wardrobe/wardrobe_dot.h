// WardrobeDot: on the menu's entrance to the wardrobe, while something new waits there.
#pragma once
#include "engine/scene/component.h"

class WardrobeDot : public Component {
 public:
  Ref<SceneObject> dot;
  COMPONENT(Component, dot)

 protected:
  void OnCreated() override;

 private:
  void Refresh();
};
