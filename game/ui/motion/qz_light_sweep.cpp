/*
 * Runs a light across its widget again and again in a routine. Play puts the light one widget
 * width left of zero and starts Sweep, which loops until Stop ends it.
 */
#include "game/ui/motion/qz_light_sweep.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(QzLightSweep)

void QzLightSweep::OnEnabled() {
  if (_playOnEnable) Play();
}

void QzLightSweep::Play() {
  if (!Owner()->IsActive() || !_light) return;
  // One handle holds the routine, so a second Play must end the first loop or both would move the
  // light.
  Stop();
  PlaceLight(-Owner()->Rect()->Width());
  sweeping_ = StartRoutine(Sweep());
}

void QzLightSweep::Stop() { StopRoutine(sweeping_); }

void QzLightSweep::PlaceLight(float x) {
  const Vector3 place = _light->Owner()->LocalPosition();
  _light->Owner()->SetLocalPosition({x, place.y, place.z});
}

Routine QzLightSweep::Sweep() {
  co_await Seconds(_sweepDelay);
  const float width = Owner()->Rect()->Width();
  for (;;) {
    for (float t = 0; t < _sweepTime && _light;) {
      t += FrameClock::Current().delta;
      // With width 200, t 0.25 and time 0.5, a curve value of 0.5 gives x = 0.
      PlaceLight(LerpUnclamped(-width, width, _Curve.At(Clamp01(t / _sweepTime))));
      co_await Frames(1);
    }
    co_await Seconds(_sweepInterval);
  }
}
