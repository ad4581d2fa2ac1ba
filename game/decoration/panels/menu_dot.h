// RoomDecoRedPoint: on the menu's way to the studios while keys open something there, or the jar is full. It also has the banners told.
#pragma once
#include <string>

#include "engine/scene/component.h"

class RoomDecoRedPoint : public Component {
 public:
  Ref<SceneObject> dot;
  COMPONENT(Component, dot)

 protected:
  void OnEnabled() override { Refresh(); }
  void OnDisabled() override;

 private:
  void Refresh();
  void ShowFestival();
  std::string coin_;  // that it shows
};
