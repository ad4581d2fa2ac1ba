// RoleWay: where a person stands, where she looks, and the way that she walks there. It sits beside her Role.
#pragma once
#include "engine/base/event.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Animator;

class RoleWay : public Component {
 public:
  Event<> onArrived;

  void SetPlace(Vector3 position, Quaternion rotation);
  void SetLocalPlace(Vector3 position, Quaternion rotation);
  void ResetLocalPlace() { SetLocalPlace({}, {}); }

  void GoTo(SceneObject* target);  // she walks there, as far as her feet take her
  bool IsThere() const;            // also without a target
  void LookTo(Vector3 direction);  // at once as a wish; on her way she turns there step by step
  bool LooksThere() const;
  Vector3 FaceTo() const { return faceTo_; }  // that direction as she sees it: x to her right, z ahead
  COMPONENT(Component)

 protected:
  void OnLateUpdate() override;

 private:
  Animator* Motion() const;
  Ref<SceneObject> target_;
  Vector3 direction_, faceTo_;
  bool isMoving_ = false;
};
