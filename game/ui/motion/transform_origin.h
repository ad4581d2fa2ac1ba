// TransformOrigin: remembers where an object stands, to put it back there.
#pragma once
#include <vector>

#include "engine/scene/scene_object.h"

struct TransformOrigin {
  Ref<SceneObject> transform;
  Vector3 originPosition;  // in the world
  Quaternion originQuaternion;
  Vector3 originScale;  // beside its parent

  explicit TransformOrigin(SceneObject& object)
      : transform(&object),
        originPosition(object.Position()),
        originQuaternion(object.Rotation()),
        originScale(object.LocalScale()) {}

  void Reset() const {
    if (!transform) return;
    transform->SetPosition(originPosition);
    transform->SetRotation(originQuaternion);
    transform->SetLocalScale(originScale);
  }
  static void ResetList(const std::vector<TransformOrigin>& origins) {
    for (const TransformOrigin& origin : origins) origin.Reset();
  }
};
