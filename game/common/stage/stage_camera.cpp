#include "game/common/stage/stage_camera.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/motion/ease.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/core/device/input_module.h"

REGISTER_TYPE(StageView)
REGISTER_TYPE(StageCamera)

void StageCamera::OnEnabled() {
  InputModule::ListenGesture<&StageCamera::OnDrag>(this);
  InputModule::ListenGesture<&StageCamera::OnPinch>(this);
}
void StageCamera::OnDisabled() {
  InputModule::UnListenGesture<&StageCamera::OnPinch>(this);
  InputModule::UnListenGesture<&StageCamera::OnDrag>(this);
  isHeld_ = false;
}

StageCamera::Shot StageCamera::ShotOf(const StageView& view) {
  const float covered = std::min(view.covered, Canvas::AuthoredScreenSize().y - view.leastFree);
  return {view.Owner()->Position(), view.tall, view.foot, view.aside, covered};
}

void StageCamera::Look(StageView* view, bool atOnce) {
  const bool changesRoom = view && (!view_ || view->room.Get() != view_->room.Get());
  view_ = view;
  if (!view) return;
  from_ = now_;
  glided_ = atOnce || changesRoom ? 1 : 0;  // one can't glide through a wall
  isHeld_ = isChosen_ = false;
  speed_ = 0;
}

// Never more than the view itself shows, or all of her where that is more.
void StageCamera::Choose(float tall, float foot) {
  const Shot own = ShotOf(*view_);
  const float bottom = std::min(own.foot, 0.f), top = std::max(own.foot + own.tall, highest);
  chosen_ = own;
  chosen_.tall = std::clamp(tall, std::min(least, own.tall), top - bottom);
  chosen_.foot = std::clamp(foot, bottom, top - chosen_.tall);
  chosen_.aside = own.aside * chosen_.tall / own.tall;
  chosen_.eye.y += chosen_.foot + chosen_.tall / 2 - own.foot - own.tall / 2;
  isChosen_ = true;
  glided_ = 1;
}

// Of her, in metres above the floor, behind a height on the screen in pixels.
float StageCamera::HeightAt(float y) const {
  const float screen = Canvas::AuthoredScreenSize().y;
  const float free = screen - now_.covered;
  return now_.foot + (y / Screen::Size().y * screen - now_.covered) / free * now_.tall;
}

// What lies between the fingers stays there.
void StageCamera::OnPinch(const FGPinchGesture& pinch) {
  if (!view_ || !view_->isZoomable || pinch.Phase != GestureContinuousPhase::Updated) return;
  const float between = HeightAt(pinch.Position.y);
  const float share = std::exp(-2 * pinch.Delta / Screen::Size().x);
  Choose(now_.tall * share, between + (now_.foot - between) * share);
}

void StageCamera::OnDrag(const FGDragGesture& drag) {
  if (!view_ || !camera) return;
  if (view_->isZoomable && drag.Phase == GestureContinuousPhase::Updated && drag.IsUpright())
    Choose(now_.tall, now_.foot + HeightAt(drag.Position.y - drag.DeltaMove.y) - HeightAt(drag.Position.y));
  if (!view_->isMovable) return;
  switch (drag.Phase) {
    case GestureContinuousPhase::Started:
      isHeld_ = true;
      speed_ = 0;
      break;
    case GestureContinuousPhase::Updated: {
      // The room follows the finger; past the edge only half as far, and less and less.
      const float metres = drag.DeltaMove.x * now_.tall / Screen::Size().y;
      const float beyond = std::max(0.f, std::abs(offset_) - edge) / (furthest - edge);
      const bool outwards = offset_ * metres > 0;
      const float before = offset_;
      offset_ = std::clamp(offset_ + metres * (outwards && beyond > 0 ? 0.5f * (1 - beyond) : 1), -furthest,
                           furthest);
      const float seconds = std::max(FrameClock::Current().realDelta, 1 / 240.f);
      speed_ = speed_ * 0.4f + (offset_ - before) / seconds * 0.6f;
      break;
    }
    default:
      isHeld_ = false;
  }
}

void StageCamera::Move(float seconds) {
  if (isHeld_) {
    speed_ *= std::exp(-8 * seconds);  // a finger that rests before it lifts leaves no speed
    return;
  }
  const float goal = !view_ || !view_->isMovable ? 0 : std::clamp(offset_, -edge, edge);
  if (offset_ != goal) {
    speed_ *= std::exp(-14 * seconds);
    offset_ += (goal - offset_) * (1 - std::exp(-7 * seconds));
    if (std::abs(goal - offset_) < 0.0005f) offset_ = goal;
  }
  speed_ *= std::exp(-3.5f * seconds);
  offset_ = std::clamp(offset_ + speed_ * seconds, -furthest, furthest);
}

void StageCamera::OnLateUpdate() {
  if (!view_ || !camera) return;
  const float seconds = FrameClock::Current().delta;
  Move(seconds);
  const Shot to = isChosen_ ? chosen_ : ShotOf(*view_);
  glided_ = std::min(1.f, glided_ + seconds / glideSeconds);
  const float share = Eased(Ease::CubicInOut, glided_);
  const auto mixed = [share](float a, float b) { return a + (b - a) * share; };
  now_ = {from_.eye + (to.eye - from_.eye) * share, mixed(from_.tall, to.tall), mixed(from_.foot, to.foot),
          mixed(from_.aside, to.aside), mixed(from_.covered, to.covered)};
  if (glided_ >= 1) now_ = to;
  Apply(now_);
}

void StageCamera::Apply(const Shot& shot) {
  // What the free part shows, grown to the whole screen.
  const Vector2 screen = Canvas::AuthoredScreenSize();
  const float unit = shot.tall / (screen.y - shot.covered);
  const float tall = unit * screen.y, foot = shot.foot - unit * shot.covered;
  const float distance = std::max(0.1f, std::abs(shot.eye.z));
  // People face +z, and one looks at them: to the viewer's right is -x.
  camera->Owner()->SetPosition(shot.eye + Vector3(offset_, 0, 0));
  camera->Owner()->SetRotation(Quaternion::Euler({0, 180, 0}));
  camera->fieldOfView = 2 * std::atan(tall / 2 / distance) / DegreesToRadians;
  camera->shift = {shot.aside / (tall / 2 * screen.x / screen.y),
                   (shot.eye.y - foot - tall / 2) / (tall / 2)};
}
