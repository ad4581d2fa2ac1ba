// SceneDecorationControl: the place in the player's room where the decoration of an event stands.
#pragma once
#include "engine/scene/component.h"
#include "game/common/home_decorations.h"

class SceneDecorationControl : public Component {
 public:
  static SceneDecorationControl* Instance();  // null outside the home
  void Update();
  COMPONENT(Component)

 protected:
  void OnCreated() override;
  void OnEnabled() override { Update(); }

 private:
  std::string path_;  // of what stands there
  Ref<SceneObject> decoration_;
};
