/*
 * Turns finger pixels into places of the camera, for the way to the sides and for the zoom. Begin
 * takes the target's place, Move sets where the finger wants the camera, and Tick writes that to
 * the target. While held, Tick also measures the speed; after End it uses this speed to glide, or
 * springs back from beyond a bound, until Rest. Both motions write to the same target, so each
 * reads its place afresh when it begins.
 */
#include "game/home/studio/browse_motion.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(BrowseMotionSettings)

// Nearer than this, a way has no direction.
constexpr float leastWay = 0.01f;

// Sets a speed below 0.01 units a second to exactly 0 and tells that this axis is at rest.
static bool Settles(float& speed) {
  if (std::abs(speed) >= 0.01f) return false;
  speed = 0;
  return true;
}

// A critically damped spring, which never passes its goal.
static float Damped(float from, float to, float& speed, float smoothTime, float seconds) {
  // `e` stands in for exp(-x). With smoothTime 0.1, omega is 20; from rest, after 0.05 s, x is 1
  // and e about 0.37, and a quarter of the way is done.
  const float omega = 2 / std::max(smoothTime, 0.0001f), x = omega * seconds;
  const float e = 1 / (1 + x + 0.48f * x * x + 0.235f * x * x * x);
  const float change = from - to, step = (speed + omega * change) * seconds;
  speed = (speed - omega * step) * e;
  const float result = to + (change + step) * e;
  // Still short of the goal, the result counts; at or past it, the spring ends there without
  // speed.
  if ((to > from) != (result > to)) return result;
  speed = 0;
  return to;
}

// Smooths the measured speed: at 60 frames a second each frame takes over a sixth of the
// difference, from 0.1 s on all of it. `seconds` must be above 0, which both callers test first.
static float Followed(float speed, float way, float seconds) {
  return speed + Clamp01(10 * seconds) * (way / seconds - speed);
}

// While the motion still updates, the end isn't told yet: Tick goes on with gliding or springing
// back, and Rest tells it.
void BrowseMotion::End() {
  isHeld_ = false;
  if (!isUpdating_) onEnded();
}

void BrowseMotion::Rest() {
  isUpdating_ = false;
  if (!isHeld_) onEnded();
}

void BrowseMotion::Stop() {
  End();
  Rest();
}

// ---- To the sides

bool CameraMovement::Init(BrowseTarget* target, const BrowseMotionSettings& settings) {
  target_ = target;
  settings_ = settings;
  if (!target) return false;
  const Vector3 at = target->Position();
  bounds_ = target->BoundsAt(at.z);
  // The centre's z is the depth after BoundsAt has clamped it, so a camera that stands too far
  // away is also brought nearer here.
  now_ = start_ = before_ = Corrected({at.x, at.y, bounds_.center.z});
  target->SetPosition(now_);
  pixels_ = {};
  speed_ = {};
  return true;
}

void CameraMovement::Begin() {
  if (!target_) return;
  // Starts from the target's place, not from `now_`, since the zoom may have moved the camera
  // meanwhile. The bounds of this depth hold for the whole motion, which never changes z.
  now_ = start_ = before_ = target_->Position();
  bounds_ = target_->BoundsAt(now_.z);
  pixels_ = {};
  speed_ = {};
  isHeld_ = isUpdating_ = true;
  onBegan();
}

void CameraMovement::Move(Vector2 pixels) {
  if (!isHeld_) return;
  pixels_ = pixels_ + pixels;
  // Reckoned from the start and the sum of all pixels, so that a stretch isn't stretched again. At
  // ratio 3, 100 pixels on a screen 1000 high are 0.3 units.
  const Vector3 goal = start_ + Vector3(pixels_) * (settings_.viewportUnitRatio / Screen::Size().y);
  Vector3 offset = bounds_.OffsetOf(goal);
  if (settings_.elastic) {
    // The whole offset would lead back to the bound; what is taken off it remains as the stretch.
    offset.x -= RubberDelta(offset.x, bounds_.size.x, settings_.elasticRubber);
    offset.y -= RubberDelta(offset.y, bounds_.size.y, settings_.elasticRubber);
  }
  now_ = goal + offset;
}

void CameraMovement::Tick(float seconds) {
  if (!target_ || !isUpdating_) return;
  const Vector3 next = Next(now_, seconds);
  // `before_` is the place at the last Tick, so the next one measures all Moves in between as one
  // way.
  before_ = now_;
  now_ = next;
  target_->SetPosition(next);
}

Vector3 CameraMovement::Next(Vector3 p, float seconds) {
  const Vector3 offset = bounds_.OffsetOf(p);
  if (seconds <= 0) return p;
  if (isHeld_) {
    // Without inertia the speed stays 0, and the camera stands still when the finger lifts.
    if (settings_.inertia)
      for (float Vector3::* axis : {&Vector3::x, &Vector3::y, &Vector3::z})
        speed_.*axis = Followed(speed_.*axis, p.*axis - before_.*axis, seconds);
    return p;
  }
  int settled = 0;
  for (float Vector3::* axis : {&Vector3::x, &Vector3::y}) {
    float& speed = speed_.*axis;
    // Each axis decides for itself: outside, the spring takes over the speed of the glide; inside,
    // the speed fades, to 0.135 of itself after a second by default.
    if (settings_.elastic && offset.*axis != 0) {
      p.*axis = Damped(p.*axis, p.*axis + offset.*axis, speed, settings_.elasticity, seconds);
      settled += Settles(speed);
    } else {
      speed *= settings_.inertia ? std::pow(settings_.inertiaDeceleration, seconds) : 0;
      settled += Settles(speed);
      p.*axis += speed * seconds;
    }
  }
  if (!settings_.elastic) p = Corrected(p);
  // Both axes must have settled, or one would be cut off in its motion.
  if (settled == 2) Rest();
  return p;
}

// ---- Towards it

bool CameraZoom::Init(BrowseTarget* target, const BrowseMotionSettings& settings) {
  target_ = target;
  settings_ = settings;
  return target != nullptr;
}

// Lays three rays from `p`, in the space of the view: one to the point of the rectangle's plane
// under the pixel, and one each to the origins for width and height. The first keeps that point
// under the fingers, as the camera doesn't turn.
void CameraZoom::Aim(Vector3 p, Vector2 pixel) {
  now_ = p;
  const Vector3 across = target_->HorizontalOrigin(), up = target_->VerticalOrigin();
  const Vector3 direction = target_->Direction();
  const Matrix4 toView = target_->view->WorldMatrix().Inverse();
  const Ray seen = target_->camera->ScreenRay(pixel);
  const Vector3 from = toView.Point(seen.origin), along = toView.Direction(seen.direction);
  const float depth = p.z - target_->Center().z;
  // A ray that doesn't meet the plane of the view leads straight ahead.
  const bool meets = depth >= leastWay && along.z < -1e-4f;
  in_ = {p, meets ? from + along * ((target_->Center().z - from.z) / along.z) - p : Vector3(0, 0, -1)};
  // At the depth of the origin or behind it there is no way left to it, so the line of sight
  // serves instead.
  outAcross_ = {p, across.z - p.z < leastWay ? direction : Vector3(across.x - p.x, 0, across.z - p.z)};
  outUp_ = {p, up.z - p.z < leastWay ? -direction : Vector3(0, up.y - p.y, up.z - p.z)};
}

static Vector3 AtDepth(const Ray& ray, float z) {
  // A ray along the plane never reaches another depth; its origin avoids a division by almost 0.
  return std::abs(ray.direction.z) < 1e-6f ? ray.origin : ray.At((z - ray.origin.z) / ray.direction.z);
}

Vector3 CameraZoom::At(float z) const {
  // The depth alone decides the place. From z = 4 to z = 3, the camera goes a quarter of its way
  // to the point on the plane at 0. On the way out, x and y follow different rays, because the two
  // origins lie at different depths.
  if (isNearing_) return AtDepth(in_, z);
  return {AtDepth(outAcross_, z).x, AtDepth(outUp_, z).y, z};
}

void CameraZoom::Begin(Vector2 pixel) {
  if (!target_) return;
  Aim(target_->Position(), pixel);
  pixels_ = speed_ = 0;
  start_ = before_ = now_.z;
  isHeld_ = isUpdating_ = true;
  onBegan();
}

void CameraZoom::Move(Vector2 pixel, float pixels) {
  if (!isHeld_) return;
  // Aimed anew each time, since the fingers wander; the depth still counts from `start_` and the
  // sum of the pixels.
  Aim(target_->Position(), pixel);
  isNearing_ = pixels > 0;
  pixels_ += pixels;
  // Pixels above 0 lessen the depth: at ratio 15, 100 of them on a screen 1000 high bring the
  // camera 1.5 units nearer.
  const float z = start_ - pixels_ * settings_.viewportUnitRatio / Screen::Size().y;
  float offset = target_->OffsetOfDepth(z);
  const Vector2 range = target_->DistanceRange();
  if (settings_.elastic) offset -= RubberDelta(offset, range.y - range.x, settings_.elasticRubber);
  now_ = At(z + offset);
}

void CameraZoom::Tick(float seconds) {
  if (!target_ || !isUpdating_) return;
  // Only the depth glides or springs; At finds x and y for it, on the way that the last Move
  // chose.
  const Vector3 next = At(Next(now_.z, seconds));
  before_ = next.z;
  now_ = next;
  target_->SetPosition(next);
}

float CameraZoom::Next(float z, float seconds) {
  if (seconds <= 0) return z;
  if (isHeld_) {
    if (settings_.inertia) speed_ = Followed(speed_, z - before_, seconds);
    return z;
  }
  const float offset = target_->OffsetOfDepth(z);
  if (offset != 0 && settings_.elastic) {
    z = Damped(z, z + offset, speed_, settings_.elasticity, seconds);
    if (Settles(speed_)) Rest();
    return z;
  }
  speed_ *= settings_.inertia ? std::pow(settings_.inertiaDeceleration, seconds) : 0;
  if (Settles(speed_)) Rest();
  z += speed_ * seconds;
  // With hard bounds the step may have led outside, so it is corrected at once.
  return settings_.elastic ? z : z + target_->OffsetOfDepth(z);
}
