/*
 * Three components that keep a decoration moving: two start endless tweens when enabled, and
 * CCRotate turns its object a little each frame by the time that has passed.
 */
#include "game/ui/motion/idle_motion.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"

REGISTER_TYPE(CCMovePosition)
REGISTER_TYPE(CCRotate)
REGISTER_TYPE(CCScale)

void CCMovePosition::OnCreated() { _originPos = Owner()->LocalPosition(); }

void CCMovePosition::OnEnabled() {
  // Cancels every tween of this object, then goes back to the place noted at creation, so that
  // each new start drifts along the same way.
  Tween::CancelAll(Owner());
  Owner()->SetLocalPosition(_originPos);
  Tween::MoveLocal(Owner(), toPosition, duration).Delay(delay).Easing(aniCurve).Repeat(-1);
}

void CCRotate::OnUpdate() {
  const float degrees = speed * FrameClock::Current().delta;
  Quaternion rotation = Owner()->LocalRotation();
  const bool onlyZ = m_Rotate_X && m_Rotate_Y && m_Rotate_Z;
  if (m_Rotate_X && !onlyZ) rotation = rotation * Quaternion::AngleAxis(degrees, {1, 0, 0});
  if (m_Rotate_Y && !onlyZ) rotation = rotation * Quaternion::AngleAxis(degrees, {0, 1, 0});
  if (m_Rotate_Z) rotation = rotation * Quaternion::AngleAxis(degrees, {0, 0, 1});
  Owner()->SetLocalRotation(rotation);
}

void CCScale::OnEnabled() {
  // Disabling stops the tween at whatever size it has reached, so each start sets the size anew.
  Owner()->SetLocalScale(from);
  scaleId = Tween::Scale(Owner(), to, time).Easing(easeType).BackAndForth(-1);
}
void CCScale::OnDisabled() {
  if (scaleId != 0) Tween::Cancel(scaleId);
  scaleId = 0;
}
