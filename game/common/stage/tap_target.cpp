/*
 * While enabled, the component listens to two gestures. The finger going down stores the frame
 * time in pressed_, and the tap measures the length of the press from there, then casts a ray from
 * the stage's camera through the tapped point against the colliders of this object and its
 * children.
 */
#include "game/common/stage/tap_target.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/physics/collider.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "game/common/stage/stage.h"
#include "game/core/device/input_module.h"
#include "game/core/start/game_state.h"

REGISTER_TYPE(TapTarget)

constexpr double longestTap = 1;  // seconds; who presses longer wants to look around

void TapTarget::OnEnabled() {
  InputModule::ListenGesture<&TapTarget::OnFingerDown>(this);
  InputModule::ListenGesture<&TapTarget::OnTapped>(this);
}
void TapTarget::OnDisabled() {
  InputModule::UnListenGesture<&TapTarget::OnFingerDown>(this);
  InputModule::UnListenGesture<&TapTarget::OnTapped>(this);
}

void TapTarget::OnFingerDown(const FGFingerDownGesture&) { pressed_ = FrameClock::Current().time; }

void TapTarget::OnTapped(const FGTapGesture& tap) {
  // A press of exactly one second is already too long.
  if (FrameClock::Current().time - pressed_ >= longestTap) return;
  if (GameStateMgr::Instance().CurState != GameStateType::Home || !Stage::Current()) return;
  const Ray ray = Stage::Current()->eye->camera->ScreenRay(tap.Position);
  for (const Collider* body : Owner()->GetAllInChildren<Collider>()) {
    float distance;
    Vector3 normal;
    // Returning at the first hit lets one tap raise onTap once, even where the ray meets several
    // colliders.
    if (body->Hits(ray, 100, distance, normal)) return onTap();
  }
}
