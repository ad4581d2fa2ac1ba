/*
 * Turns the chosen view and the finger gestures into the framing and position of a copied view.
 * Look makes the copy and stops earlier motion. Pinches and upright drags go through Choose, which
 * limits what shows; sideways drags change offset_ and speed_, which Move settles each frame.
 * Limits and positions are measured from view_, and without a copy the gestures do nothing.
 */
#include "game/common/stage/stage_camera.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/space/camera_driver.h"
#include "game/core/device/input_module.h"

REGISTER_TYPE(StageCamera)

void StageCamera::OnEnabled() {
  InputModule::ListenGesture<&StageCamera::OnDrag>(this);
  InputModule::ListenGesture<&StageCamera::OnPinch>(this);
}
void StageCamera::OnDisabled() {
  InputModule::UnListenGesture<&StageCamera::OnPinch>(this);
  InputModule::UnListenGesture<&StageCamera::OnDrag>(this);
  // The end of a drag can't arrive once nobody listens, and Move would take the finger as still
  // down.
  isHeld_ = false;
}

void StageCamera::Look(const StageView& view, bool atOnce) {
  // Compared before view_ is replaced. The first view counts as a change of room too.
  const bool changesRoom = !view_ || view.room.Get() != view_->room.Get();
  if (live_) live_->Owner()->Destroy();
  live_ = Instantiate(&view, Owner()->Parent());
  view_ = &view;
  isHeld_ = false;
  offset_ = speed_ = 0;
  if (atOnce || changesRoom) driver->Cut();  // one can't glide through a wall
}

// Never more than the view itself shows, or all of her where that is more.
void StageCamera::Choose(float tall, float foot) {
  const StageView& own = *view_;
  const float bottom = std::min(own.foot, 0.f), top = std::max(own.foot + own.tall, highest);
  // Height comes first, because the limit for foot depends on it. A view from 0.5 to 1.5 m can
  // show 0.55 to 1.98 m; at 1 m tall its foot may lie between 0 and 0.98.
  live_->tall = std::clamp(tall, std::min(least, own.tall), top - bottom);
  live_->foot = std::clamp(foot, bottom, top - live_->tall);
  // Scaled with the height, so the sideways shift stays the same share of the picture.
  live_->aside = own.aside * live_->tall / own.tall;
  const float up = live_->foot + live_->tall / 2 - own.foot - own.tall / 2;
  live_->Owner()->SetPosition(own.Owner()->Position() + Vector3(0, up, 0));
}

// What lies between the fingers stays there.
void StageCamera::OnPinch(const FGPinchGesture& pinch) {
  if (!live_ || !live_->isZoomable || pinch.Phase != GestureContinuousPhase::Updated) return;
  const float between = live_->HeightAt(pinch.Position.y);
  // Spreading the fingers by half the screen's width leaves about 0.37 of the height. Being
  // exponential, an equal pinch back undoes it, unless Choose met a limit.
  const float share = std::exp(-2 * pinch.Delta / Screen::Size().x);
  Choose(live_->tall * share, between + (live_->foot - between) * share);
}

void StageCamera::OnDrag(const FGDragGesture& drag) {
  if (!live_) return;
  if (live_->isZoomable && drag.Phase == GestureContinuousPhase::Updated && drag.IsUpright())
    Choose(live_->tall, live_->foot + live_->HeightAt(drag.Position.y - drag.DeltaMove.y) -
                            live_->HeightAt(drag.Position.y));
  if (!live_->isMovable) return;
  switch (drag.Phase) {
    case GestureContinuousPhase::Started:
      isHeld_ = true;
      speed_ = 0;
      break;
    case GestureContinuousPhase::Updated: {
      // The room follows the finger; past the edge only half as far, and less and less.
      const float metres = drag.DeltaMove.x * live_->tall / Screen::Size().y;
      // Runs from 0 at edge to 1 at furthest. At 0.35 m it is 0.5, so a pull outwards counts only
      // a quarter; a pull back counts in full.
      const float beyond = std::max(0.f, std::abs(offset_) - edge) / (furthest - edge);
      const bool outwards = offset_ * metres > 0;
      const float before = offset_;
      offset_ = std::clamp(offset_ + metres * (outwards && beyond > 0 ? 0.5f * (1 - beyond) : 1), -furthest,
                           furthest);
      // The floor keeps a frame of no length from dividing by zero.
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
  // Within the edges goal equals offset_ and only the glide below acts, a speed of 0.7 running out
  // after about 0.2 m. Beyond them the speed dies quickly and the offset eases back to the edge.
  const float goal = std::clamp(offset_, -edge, edge);
  if (offset_ != goal) {
    speed_ *= std::exp(-14 * seconds);
    offset_ += (goal - offset_) * (1 - std::exp(-7 * seconds));
    if (std::abs(goal - offset_) < 0.0005f) offset_ = goal;
  }
  speed_ *= std::exp(-3.5f * seconds);
  offset_ = std::clamp(offset_ + speed_ * seconds, -furthest, furthest);
}

void StageCamera::OnLateUpdate() {
  if (!live_ || !live_->isMovable) return;
  Move(FrameClock::Current().delta);
  live_->Owner()->SetPosition(view_->Owner()->Position() + Vector3(offset_, 0, 0));
}
