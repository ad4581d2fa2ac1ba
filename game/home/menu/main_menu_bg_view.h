// MainMenuBgView: the same veil as behind the shop and the missions. It keeps the room from flashing up while one of them
// gives way to the other.
#pragma once
#include "engine/scene/component.h"

class MainMenuBgView : public Component {
 public:
  Ref<SceneObject> m_Root;
  void SetShown(bool isShown);
  COMPONENT(Component, m_Root)
};
