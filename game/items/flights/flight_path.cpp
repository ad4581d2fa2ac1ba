/*
 * Bends the way between two places by choosing two control points for each mode. Fly measures that
 * curve to set the duration and starts the tween.
 */
#include "game/items/flights/flight_path.h"

#include <algorithm>

#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"

BezierPath FlightPath(BezierPathMode mode, Vector3 start, Vector3 end) {
  const float x = end.x - start.x, y = end.y - start.y, unit = Canvas::ScreenScale();
  const auto from = [](Vector3 place, float right, float up) { return place + Vector3(right, up, 0); };
  switch (mode) {
    case BezierPathMode::Wardrobe: {  // it rises first, however short the way
      // The sign of y is dropped, so both controls lie above their ends. With unit 1 and y = 100,
      // height is 300 and the first control about 109 above start.
      const float height = std::clamp(std::abs(y), 300 * unit, 900 * unit);
      return {start, from(start, x * 28 / 428, height * 263 / 724),
              from(end, x * -50 / 428, height * 418 / 724), end};
    }
    case BezierPathMode::MapButton:
      return {start, from(start, x * 250 / 322, 0), from(end, x * 20 / 322, y * -100 / 600), end};
    case BezierPathMode::CenterToEdge:
      return {start, from(start, x * 0.1f, y * 0.5f), from(start, x * 0.6f, y), end};
    default:
      return {start, from(start, x * 0.4f, 0), from(start, x * 0.9f, y * 0.5f), end};
  }
}

float Fly(SceneObject* object, BezierPathMode mode, Vector3 end) {
  constexpr float speed = 1800;  // units a second
  const BezierPath path = FlightPath(mode, object->Position(), end);
  // At scale 1, a path of 1080 takes 0.6 s; one of 300 is held at 0.5 s.
  const float seconds = std::clamp(path.Length() / Canvas::ScreenScale() / speed, 0.5f, 0.8f);
  Tween::AlongPath(object, path, seconds).Easing(Ease::SineInOut);
  return seconds;
}
