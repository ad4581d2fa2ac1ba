// MazeTileAvatar: herself as a pawn. She walks to a tile beside her, and comes to any other from above.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"

class MazeTileAvatar : public Component {
 public:
  Task<> Walk(Ref<SceneObject> to);
  void Jump(const SceneObject& to);
  COMPONENT(Component)
};
