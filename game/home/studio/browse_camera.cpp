/*
 * Joins a sideways motion and a zoom into one control over a shared BrowseTarget. Gesture calls
 * only feed the two motions; the camera moves when OnLateUpdate ticks them and they write their
 * place to the target. Nothing ticks until SetTarget has found a target that can be initialised.
 */
#include "game/home/studio/browse_camera.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(BrowseCamera)

void BrowseCamera::OnCreated() {
  for (Event<>* began : {&movement_.onBegan, &zoom_.onBegan}) began->Add<&BrowseCamera::OnBegan>(this);
  for (Event<>* ended : {&movement_.onEnded, &zoom_.onEnded}) ended->Add<&BrowseCamera::OnEnded>(this);
}

void BrowseCamera::OnEnabled() {
  // The first time, the target comes from the own object. Later the camera's place is read anew
  // and brought back inside the bounds.
  if (!target_) return SetTarget(Owner()->Get<BrowseTarget>());
  target_->ResetPosition();
  target_->SetPosition(movement_.Corrected(target_->Position()));
}

void BrowseCamera::OnDisabled() {
  movement_.Stop();
  zoom_.Stop();
}

void BrowseCamera::SetTarget(BrowseTarget* target) {
  target_ = target;
  // A target that isn't ready is passed on as null, so that Init answers false and Tick stays
  // idle.
  BrowseTarget* ready = target && target->Init() ? target : nullptr;
  isReady_ = movement_.Init(ready, moveSettings) && zoom_.Init(ready, zoomSettings);
}

void BrowseCamera::OnBegan() {
  if (IsMoving() || IsZooming()) onMotionBegan();
}
void BrowseCamera::OnEnded() {
  // The end is told only when both rest, so a motion that stops because the other has begun ends
  // silently.
  if (!IsMoving() && !IsZooming()) onMotionEnded();
}

// The new motion begins before the old one stops: to others it is one.
void BrowseCamera::MoveBegin() {
  movement_.Begin();
  zoom_.Stop();
}
void BrowseCamera::ZoomBegin(Vector2 pixel) {
  zoom_.Begin(pixel);
  movement_.Stop();
}

void BrowseCamera::Tick(float seconds) {
  if (!isReady_) return;
  movement_.Tick(seconds);
  zoom_.Tick(seconds);
}
void BrowseCamera::OnLateUpdate() { Tick(FrameClock::Current().delta); }

Vector3 BrowseCamera::CorrectWorldPosition(Vector3 position) const {
  // Only x and y can change, since the correction has no depth.
  if (!isReady_) return position;
  return target_->view->ToWorld(movement_.Corrected(target_->view->ToLocal(position)));
}
