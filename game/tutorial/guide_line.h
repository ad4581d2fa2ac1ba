// GuideLine: dots that run from one thing to another: this belongs to that.
#pragma once
#include <vector>

#include "engine/base/math.h"
#include "engine/scene/component.h"

class GuideLine : public Component {
 public:
  Ref<SceneObject> dot;

  void Show(Vector2 from, Vector2 to, int order);  // in the world; order: of its canvas
  COMPONENT(Component, dot)

 protected:
  void OnUpdate() override;

 private:
  std::vector<Ref<SceneObject>> dots_;
};
