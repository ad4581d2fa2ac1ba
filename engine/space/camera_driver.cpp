/*
 * Places the camera of each running driver from the virtual ones, blending when the chosen one
 * changes. Advance notes whether other code moved the camera, picks the virtual camera, moves
 * share_ towards 1 and mixes start_ with the current shot. Hold lays a mix of its own over this
 * while beneath_ keeps the ordinary result.
 */
#include "engine/space/camera_driver.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/ease.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(CameraBlend)
REGISTER_TYPE(CameraDriver)

static std::vector<CameraDriver*>& Running() {
  static std::vector<CameraDriver*> running;
  return running;
}
void CameraDriver::OnEnabled() { Running().push_back(this); }
void CameraDriver::OnDisabled() { std::erase(Running(), this); }

void CameraDriver::AdvanceAll() {
  for (CameraDriver* driver : Running())
    Guarded("camera", [&] { driver->Advance(FrameClock::Current().delta); });
  Guarded("following the camera", [] { OnPlaced()(); });
}

Event<>& CameraDriver::OnPlaced() {
  static Event<> placed;
  return placed;
}

Camera* CameraDriver::Output() const { return Owner()->Get<Camera>(); }

CameraDriver* CameraDriver::Of(const VirtualCamera& camera) {
  // Shifting the mask brings the layer's bit to the end: with a mask of binary 101, layer 2 gives
  // 1 and layer 1 gives 0.
  for (CameraDriver* driver : Running())
    if (const Camera* output = driver->Output(); output && output->visibleLayers >> camera.Owner()->layer & 1)
      return driver;
  return nullptr;
}

float CameraDriver::SecondsTo(const VirtualCamera& to) const {
  const auto fits = [](const std::string& name, const std::string& asked) {
    return name.empty() || name == asked;
  };
  // The first blend that fits wins, and an empty name fits anything. toName_ is still the camera
  // being left, so this must run before Begin.
  for (const CameraBlend& blend : blends)
    if (fits(blend.from, toName_) && fits(blend.to, to.Owner()->name)) return blend.seconds;
  return blendSeconds;
}

void CameraDriver::Begin(VirtualCamera* to, float seconds) {
  // Starting from the present mix keeps an interrupted blend from jumping.
  start_ = beneath_;
  from_ = to_;
  to_ = to;
  toName_ = to ? to->Owner()->name : "";
  duration_ = seconds;
  // A blend without time is finished at once; Advance divides by duration_ only while share_ is
  // below 1.
  share_ = to && seconds > 0 ? 0 : 1;
}

void CameraDriver::Apply(const CameraShot& shot) {
  Camera* camera = Output();
  shot.ApplyTo(*camera);
  // Read back from the camera, so that a later difference means other code moved it.
  shown_ = CameraShot::Of(*camera);
}

void CameraDriver::Advance(float seconds) {
  const Camera* camera = Output();
  if (!camera) return;
  const CameraShot seen = CameraShot::Of(*camera);
  const bool isPlacedByCode = !held_ && shown_ && seen != *shown_;
  if (!held_) beneath_ = seen;
  VirtualCamera* first = VirtualCamera::First(camera->visibleLayers);
  // A new blend keeps share_ at 0 for its first frame; after that, 0.5 seconds of a 2 second blend
  // add 0.25.
  if (first != to_.Get())
    Begin(first, first && shown_ ? SecondsTo(*first) : 0);  // the first one is there from the start
  else if (isPlacedByCode)
    Begin(first, blendSeconds);
  else if (share_ < 1)
    share_ = std::min(1.f, share_ + seconds / duration_);
  if (first) beneath_ = Mixed(start_, first->Shot(), Eased(Ease::CubicInOut, share_));
  if (!held_) return Apply(beneath_);
  const auto shotOf = [&](const Ref<VirtualCamera>& of) { return of ? of->Shot() : beneath_; };
  Apply(Mixed(shotOf(held_->from), shotOf(held_->to), held_->share));
}

void CameraDriver::Cut() {
  const Camera* camera = Output();
  VirtualCamera* first = camera ? VirtualCamera::First(camera->visibleLayers) : nullptr;
  if (!first) return;
  Begin(first, 0);
  beneath_ = first->Shot();
  if (!held_) Apply(beneath_);
}

void CameraDriver::Hold(VirtualCamera* from, VirtualCamera* to, float share) { held_ = {from, to, share}; }

void CameraDriver::Release() {
  if (!held_) return;
  held_.reset();
  // Must precede Begin, which takes beneath_ as the start of the blend back.
  if (const Camera* camera = Output()) beneath_ = CameraShot::Of(*camera);
  Begin(to_.Get(), blendSeconds);
}
