// MainMenuBgView: keeps the room behind a veil while one list gives way to the next, so that it doesn't flash up between
// them. The wardrobe shows her in it.
#pragma once
#include "engine/scene/component.h"
#include "game/core/basics/arguments.h"

class MainMenuBgView : public Component {
 public:
  Ref<SceneObject> m_Root;
  COMPONENT(Component, m_Root)

 protected:
  void OnCreated() override;

 private:
  void OnStateChanged(const Arguments& states);
};
