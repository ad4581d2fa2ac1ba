/*
 * Places a person, notes where she should look and walks her to a target. GoTo starts the walk,
 * the animator's root motion moves her, and OnLateUpdate steers her towards the target each frame.
 * Once she is within 0.2 of it, the walk ends and the arrival is reported. Having no target counts
 * as being there.
 */
#include "game/characters/role/role_way.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(RoleWay)

static Vector3 Level(Vector3 v) { return {v.x, 0, v.z}; }

Animator* RoleWay::Motion() const { return Owner()->Get<Animator>(); }

void RoleWay::SetPlace(Vector3 position, Quaternion rotation) {
  Owner()->SetPosition(position);
  Owner()->SetRotation(rotation);
  LookTo(Owner()->Forward());
}

void RoleWay::SetLocalPlace(Vector3 position, Quaternion rotation) {
  Owner()->SetLocalPosition(position);
  Owner()->SetLocalRotation(rotation);
  LookTo(Owner()->Forward());
}

void RoleWay::LookTo(Vector3 direction) {
  direction_ = direction;
  faceTo_ = {Dot(direction, Owner()->Right()), 0, Dot(direction, Owner()->Forward())};
}

bool RoleWay::LooksThere() const {
  const Vector3 now = Level(Owner()->Forward());
  return Length(now) < 1e-5f || Length(direction_) < 1e-5f || AngleBetween(now, direction_) < 1;
}

bool RoleWay::IsThere() const { return !target_ || Length(target_->Position() - Owner()->Position()) < 0.2f; }

void RoleWay::GoTo(SceneObject* target) {
  target_ = target;
  // Set even when she is there already, so that the arrival is still reported from the next late
  // update.
  isMoving_ = true;
  if (IsThere()) return;
  Motion()->rootMotion = true;
  Motion()->CrossFade("walk", 0.3f);
}

// Her animator has moved her.
void RoleWay::OnLateUpdate() {
  if (!isMoving_) return;
  if (IsThere()) {
    // Cleared before onArrived, so a listener can send her on with GoTo.
    isMoving_ = false;
    Motion()->rootMotion = false;
    if (Motion()->IsCurrent("walk")) Motion()->CrossFade("standby", 0.4f);
    return onArrived();
  }
  LookTo(Level(Normalized(target_->Position() - Owner()->Position())));
  // At 60 frames a second this lets the forward vector move by 6 / 60 = 0.1 per frame.
  const float most = 6 * FrameClock::Current().delta;
  const Vector3 now = Owner()->Forward(), left = direction_ - now;
  const Vector3 next = Length(left) <= most ? direction_ : now + Normalized(left) * most;
  if (Length(Level(next)) > 0.01f) Owner()->SetRotation(Quaternion::LookRotation(Level(next)));
}
