/*
 * Lets a cut-scene lead animators, the activity of objects, and cameras. CutScene calls OnBegin
 * right after it has found the bound object, so Bound() is used there without a test. Holds and
 * ends may come when that object is gone, so they check what they need first.
 */
#include "engine/motion/cut_scene_clips.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/motion/ease.h"
#include "engine/scene/scene_object.h"
#include "engine/space/camera_driver.h"

REGISTER_TYPE(PoseClip)
REGISTER_TYPE(StateClip)
REGISTER_TYPE(ActiveClip)
REGISTER_TYPE(ShotClip)

// ---- PoseClip

void PoseClip::OnBegin() {
  played_ = AnimatorController::LoadClip(clip);
  if (played_) shown_ = Bound()->GetOrAdd<Animator>()->Show(played_);
}

void PoseClip::OnStep(float seconds) {
  if (!shown_) return;
  // Set each frame, as a state that code plays on the animator hides the clip.
  shown_->isShown = true;
  // A loop of 2 seconds stands at 1 after 5 seconds. Without a length, the remainder would not be
  // a number.
  shown_->time = loops && played_->length > 0 ? std::fmod(seconds, played_->length) : seconds;
  shown_->weight = fade > 0 ? std::min(1.f, seconds / fade) : 1;
}

void PoseClip::OnEnd() {
  if (shown_) shown_->Destroy();
}

// ---- StateClip

Animator* StateClip::Led() const { return Bound() ? Bound()->GetInChildren<Animator>(true) : nullptr; }

void StateClip::Begin() {
  Animator* animator = Led();
  if (!animator) return;
  animator->rootMotion = isApplyRoot;
  // A share of the state's length: 0.2 of a state of 1.5 seconds fades for 0.3.
  animator->CrossFade(clip, crossDuration * animator->StateLength(clip));
}

void StateClip::OnBegin() {
  Begin();
  if (isApplyTransform) Bound()->SetLocalRotation(rotation);
}

void StateClip::OnStep(float) {
  if (Animator* animator = Led()) animator->pace = Scene().speed;
}

void StateClip::OnHold(bool isHeld) {
  Animator* animator = Led();
  // Begins again only when another state took over during the pause; otherwise the clip would
  // start anew.
  if (animator && !isHeld && !animator->IsCurrent(clip)) Begin();
  if (animator) animator->pace = isHeld ? 0 : Scene().speed;
}

void StateClip::OnEnd() {
  if (Animator* animator = Led()) animator->pace = 1;
}

// ---- ActiveClip

void ActiveClip::OnReady() {
  // Comes before the clips begin, so an object stays hidden until its time, and one whose time it
  // already is shows again at once.
  if (Bound()) Bound()->SetActive(false);
}
void ActiveClip::OnBegin() { Bound()->SetActive(true); }

// ---- ShotClip

VirtualCamera* ShotClip::Camera() const {
  // The cut-scene's own object is asked first, the bound one only when that gives no camera.
  for (const SceneObject* place : {Scene().Owner(), Bound()})
    if (const SceneObject* found = place ? place->Find(camera) : nullptr)
      if (VirtualCamera* shown = found->Get<VirtualCamera>()) return shown;
  return nullptr;
}

void ShotClip::OnStep(float seconds) {
  VirtualCamera* now = Camera();
  if (!driver_ && now) driver_ = CameraDriver::Of(*now);
  if (!driver_ || !now) return;
  const std::vector<CutSceneClip*>& clips = Track().Clips();
  const auto own = std::ranges::find(clips, this);
  auto* before = own == clips.begin() ? nullptr : dynamic_cast<ShotClip*>(*(own - 1));
  // Blends only from a shot that reaches this one: after one that ended at 2, a shot from 2.5 has
  // nothing to blend from.
  if (before && before->End() < start) before = nullptr;
  const float share = fade > 0 ? Eased(Ease::CubicInOut, std::min(1.f, seconds / fade)) : 1;
  driver_->Hold(before ? before->Camera() : nullptr, now, share);
}

void ShotClip::OnEnd() {
  // Clips end before others begin, so the next shot is found by time, not by IsOn. With shots from
  // 0 to 2 and 2 to 4, the first one ending at 2 drops its reference without releasing the camera.
  const bool isFollowed = std::ranges::any_of(Track().Clips(), [&](const CutSceneClip* other) {
    return other != this && Scene().Covers(*other);
  });
  if (isFollowed)
    driver_ = nullptr;
  else
    OnRelease();
}

// Nothing follows, wherever the cut-scene stands now.
void ShotClip::OnRelease() {
  // Emptied first, so a second call releases nothing.
  if (const Ref<CameraDriver> driver = std::exchange(driver_, {})) driver->Release();
}
