// SceneDecorationControl: the place in the player's room where the decoration of an event stands, or what stands there usually.
#pragma once
#include "engine/base/event.h"
#include "engine/scene/component.h"
#include "game/common/home_decorations.h"

class SceneDecorationControl : public Component {
 public:
  std::string usual;                          // the template of what gives way to events

  static SceneDecorationControl* Instance();  // null outside the home
  void Update();
  bool IsOfEvent() const { return !path_.empty() && path_ != usual; }  // what stands there
  Event<> onChanged;
  COMPONENT(Component, usual)

 protected:
  void OnCreated() override;
  void OnEnabled() override { Update(); }

 private:
  std::string path_;  // of what stands there
  Ref<SceneObject> decoration_;
};
