/*
 * Moves the player's figure off the stage and on again, with the steps taken from the walk
 * animation through root motion. Both ways end in Arrive(), which turns root motion off and blends
 * to standing, so that she stays in place.
 */
#include "game/avatar/stage_walk.h"

#include "engine/base/task_wait.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "game/common/stage/stage.h"

constexpr float turnSeconds = 0.45f, away = 0.42f;  // metres

static void Arrive(Role& role) {
  role.Motion()->rootMotion = false;
  role.Play("standby", 0.4f);
}

Task<> WalkOff(Ref<Role> role) {
  role->Motion()->rootMotion = true;
  role->Play("walk");
  Tween::Rotate(role->Owner(), {0, 90, 0}, turnSeconds).Easing(Ease::SineInOut);
  // Longer than the turn of 0.45 seconds, so she has turned before the cover starts.
  co_await Seconds(0.55f);
  if (!Stage::Current()) co_return;
  co_await Stage::Current()->Cover();
  if (!role) co_return;
  // A tween still running would move her away from the place set next.
  Tween::CancelAll(role->Owner());
  role->Owner()->SetLocalPosition({});
  role->Owner()->SetLocalRotation({});
  Arrive(*role);
}

Task<> WalkOn(Ref<Role> role) {
  if (!role) co_return;
  role->Owner()->SetLocalPosition({away, 0, 0});
  role->Owner()->SetLocalRotation(Quaternion::Euler({0, -90, 0}));
  role->Motion()->rootMotion = true;
  role->Play("walk", 0);
  // She walks from 0.42 to below 0.12; the tweens below close the rest while she comes to a stand.
  // It also ends if she is destroyed.
  co_await Until([role] { return !role || role->Owner()->LocalPosition().x < 0.12f; });
  if (!role) co_return;
  Arrive(*role);
  Tween::Rotate(role->Owner(), {0, 0, 0}, turnSeconds).Easing(Ease::SineInOut);
  Tween::MoveLocal(role->Owner(), {0, 0, 0}, turnSeconds).Easing(Ease::SineOut);
}
