/*
 * Shows the room through four virtual cameras: one for browsing, one for tours and two that take
 * turns in focusing. Browse, FocusOn and BeginTour settle where their camera stands and hand it to
 * Show, which leaves it as the only one enabled and waits for the blend. Until then switching_
 * isn't 0 and IsBrowsing() is false. Each Show also switches the gestures off, so SetFingers(true)
 * has to follow when she may move the room again. TourTo rides on from where the tour camera is,
 * so BeginTour comes first.
 */
#include "game/decoration/room/deco_camera.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/space/camera_driver.h"
#include "engine/ui/canvas.h"
#include "game/core/device/input_module.h"

REGISTER_TYPE(DecoCamera)

static constexpr int interfaceInRoom = 30;  // the layer of signs: what begins on them still moves the room

Ref<DecoCamera> DecoCamera::Create(SceneObject* parent) {
  return Instantiate<DecoCamera>("ui/room_deco/DecoSceneCameraControl", parent);
}

void DecoCamera::OnCreated() {
  // Kept for a reset, and for the height and depth of every tour.
  start_ = browse->Owner()->Position();
  fingers->onMotionBegan.Add(this, [this] { onMoved(true); });
  fingers->onMotionEnded.Add(this, [this] { onMoved(false); });
}

// Whichever is switched on last shows; the others go once it has taken over.
Task<> DecoCamera::Show(VirtualCamera* camera, Mode mode) {
  const Ref<DecoCamera> self = this;
  // Only the latest switch may set the count back to 0. If a second Show begins while the first
  // waits, the count is 2, and the first, holding 1, leaves it alone.
  const int switching = ++switching_;
  SetFingers(false);
  fingers->SetEnabled(mode == Mode::Browse);
  mode_ = mode;
  // The new camera goes on before the others go off, so there is no moment without one. With null
  // all four go off, which is how Leave works.
  if (camera) camera->SetEnabled(true);
  for (VirtualCamera* other :
       std::initializer_list<VirtualCamera*>{browse.Get(), tour.Get(), focus.Get(), otherFocus.Get()})
    if (other != camera) other->SetEnabled(false);
  // Gives the driver time to begin its blend; asked at once it might not be blending yet, and the
  // wait would end too soon.
  co_await Frames(2);
  const Ref<CameraDriver> driver = self && browse ? CameraDriver::Of(*browse) : nullptr;
  co_await While([&] { return driver && driver->IsBlending(); });
  if (self && switching == switching_) switching_ = 0;
}

Task<> DecoCamera::Browse(bool isReset) {
  // mode_ still names the view before this one, since Show changes it only later. Coming from a
  // focus without a reset, the browsing camera stays where she left it.
  if (isReset)
    browse->Owner()->SetPosition(start_);
  else if (mode_ == Mode::Tour)
    browse->Owner()->SetPosition(tour->Owner()->Position());  // she stays where it has ended
  co_await Show(browse.Get(), Mode::Browse);
}

Task<> DecoCamera::FocusOn(const SceneObject& point, float covered) {
  // Takes the one that isn't enabled; moving the other would make the picture jump.
  StageView* next = focus->IsEnabled() ? otherFocus.Get() : focus.Get();
  const Vector3 place = point.Position(), eye = next->Owner()->Position();
  constexpr float sheet = 1010, near = 2.2f, whole = 4.6f;  // as near above a full sheet as without any
  next->covered = covered;
  // Nothing covered shows 4.6 of height, a sheet of 1010 shows 2.2, and one of 505 shows 3.4.
  next->tall = std::lerp(whole, near, covered / sheet);
  // Of what hangs or stands there the middle is in the middle.
  const float middle = place.y > 0.5f ? place.y + 0.35f : 0.6f;
  // For a place at height 1.5 the middle is 1.85, and with 2.2 in view the foot is at 0.75. On the
  // floor with 4.6 in view it would be -1.7, and is held at -1.
  next->foot = std::max(middle - next->tall / 2, -1.f);
  // No edge of the room shows, so what stands in a corner is a little aside.
  const Vector2 screen = Canvas::AuthoredScreenSize();
  // The height in view fills only the uncovered part of the screen, and the width follows from
  // that. With 2 in view on a screen of 1000 by 2000, half of it covered, half the width is 1.
  const float half = next->tall * screen.x / (screen.y - next->Covered()) / 2;
  constexpr float wall = 2.96f;
  // With a half width of 1 the camera may go 1.96 to either side. When more than the whole room is
  // in view the limit is 0: a negative one would cross the bounds of the clamp.
  const float most = std::max(0.f, wall - half);
  next->Owner()->SetPosition({std::clamp(place.x, -most, most), eye.y, eye.z});
  co_await Show(next, Mode::Focus);
}

// It only passes along the room, and never shows its edge.
Vector3 DecoCamera::TourPlace(const SceneObject& point) const {
  // Only the sideways place comes from the point, and that is brought within the bounds of
  // browsing.
  const Vector3 wished(point.Position().x, start_.y, start_.z);
  return {fingers->CorrectWorldPosition(wished).x, start_.y, start_.z};
}

Task<> DecoCamera::BeginTour(const SceneObject& point) {
  tour->Owner()->SetPosition(TourPlace(point));
  co_await Show(tour.Get(), Mode::Tour);
}

Task<> DecoCamera::TourTo(const SceneObject& point, std::function<bool()> isSkipped) {
  const Ref<DecoCamera> self = this;
  const Vector3 from = tour->Owner()->Position(), to = TourPlace(point);
  // The sideways distance serves as the time, so a way of 3 takes 3 seconds.
  const int ride = Tween::Value(Owner(), from, to, std::abs(to.x - from.x), [this](Vector3 place) {
                     tour->Owner()->SetPosition(place);
                   }).Easing(Ease::SineInOut);
  co_await While([&] { return self && Tween::IsRunning(ride) && !isSkipped(); });
  // Without this a skipped ride would go on moving the tour camera.
  Tween::Cancel(ride);
}

Task<> DecoCamera::Leave() { co_await Show(nullptr, Mode::None); }

void DecoCamera::SetFingers(bool areOn) {
  // Asking for the present state does nothing, so no gesture is listened to twice, and OnDestroyed
  // can switch off without asking first.
  if (areOn == std::exchange(areFingersOn_, areOn)) return;
  constexpr GestureType gestures[] = {GestureType::Drag, GestureType::Pinch};
  if (!areOn) {
    InputModule::UnListenGesture<&DecoCamera::OnDrag>(this);
    InputModule::UnListenGesture<&DecoCamera::OnPinch>(this);
    for (const GestureType gesture : gestures) InputModule::RemoveGestureIgnoreLayers(gesture);
    return;
  }
  InputModule::ListenGesture<&DecoCamera::OnDrag>(this);
  InputModule::ListenGesture<&DecoCamera::OnPinch>(this);
  InputModule::SetGestureExclusion(GestureType::Pinch, {GestureType::Drag});
  // Clears the one bit for the layer of signs and leaves the other ignored layers: with bits 5 and
  // 30 set, 5 remains.
  for (const GestureType gesture : gestures)
    InputModule::SetGestureIgnoreLayers(
        gesture, InputModule::GetGestureIgnoreLayers(gesture) & ~(1 << interfaceInRoom));
}

// One drag moves along one axis.
void DecoCamera::OnDrag(const FGDragGesture& drag) {
  const Vector2 way = drag.DeltaMove;
  if (drag.Phase == GestureContinuousPhase::Started) {
    // Settled when the drag starts and kept until it ends, so a finger that strays doesn't change
    // the axis.
    isSideways_ = !drag.IsUpright();
    fingers->MoveBegin();
  } else if (drag.Phase == GestureContinuousPhase::Updated) {
    fingers->MoveDelta(isSideways_ ? Vector2{way.x, 0} : Vector2{0, -way.y});
  } else if (drag.Phase == GestureContinuousPhase::Ended) {
    fingers->MoveEnd();
  }
}

void DecoCamera::OnPinch(const FGPinchGesture& pinch) {
  if (pinch.Phase == GestureContinuousPhase::Started)
    fingers->ZoomBegin(pinch.Position);
  else if (pinch.Phase == GestureContinuousPhase::Updated)
    fingers->ZoomDelta(pinch.Position, pinch.Delta);
  else if (pinch.Phase == GestureContinuousPhase::Ended)
    fingers->ZoomEnd();
}
