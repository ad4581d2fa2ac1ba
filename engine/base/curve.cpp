/*
 * Evaluates authored curves and turns them into text and back. At relies on times that strictly
 * rise, which ParseText enforces. PrintText writes the slopes of each key, so that reading the
 * text again has none to derive.
 */
#include "engine/base/curve.h"

#include "engine/base/text.h"

float Curve::At(float time) const {
  if (keys.empty()) return time < 0 ? 0 : time > 1 ? 1 : time;
  if (time <= keys.front().time) return keys.front().value;
  for (std::size_t i = 1; i < keys.size(); ++i) {
    const CurveKey &from = keys[i - 1], &to = keys[i];
    if (time >= to.time) continue;
    // Slopes are per unit of time while t runs from 0 to 1, hence the factor length. From 0:0 to
    // 2:4 with slopes of 2, time 1 gives 0.5 + 2 - 0.5 = 2.
    const float length = to.time - from.time, t = (time - from.time) / length, t2 = t * t, t3 = t2 * t;
    return (2 * t3 - 3 * t2 + 1) * from.value + (t3 - 2 * t2 + t) * length * from.slopeOut +
           (3 * t2 - 2 * t3) * to.value + (t3 - t2) * length * to.slopeIn;
  }
  return keys.back().value;
}

bool ParseText(std::string_view text, Curve& out) {
  Curve curve;
  std::vector<bool> hasSlopes;
  if (!Trim(text).empty()) {
    for (const std::string& point : Split(text, ',')) {
      const std::vector<std::string> numbers = Split(point, ':');
      CurveKey key;
      if (numbers.size() != 2 && numbers.size() != 4) return false;
      if (!ParseFloat(numbers[0], key.time) || !ParseFloat(numbers[1], key.value)) return false;
      if (numbers.size() == 4 &&
          (!ParseFloat(numbers[2], key.slopeIn) || !ParseFloat(numbers[3], key.slopeOut)))
        return false;
      // Equal times would leave a length of zero to divide by.
      if (!curve.keys.empty() && key.time <= curve.keys.back().time) return false;
      curve.keys.push_back(key);
      hasSlopes.push_back(numbers.size() == 4);
    }
  }
  for (std::size_t i = 0; i < curve.keys.size(); ++i) {
    if (hasSlopes[i] || curve.keys.size() < 2) continue;
    // The slope is that of the line between both neighbours; a key at either end stands in for the
    // one it lacks. "0:0, 0.6:1.1, 1:1" gets about 1.83, 1 and -0.25.
    const CurveKey &before = curve.keys[i > 0 ? i - 1 : 0],
                   &after = curve.keys[std::min(i + 1, curve.keys.size() - 1)];
    curve.keys[i].slopeIn = curve.keys[i].slopeOut =
        (after.value - before.value) / (after.time - before.time);
  }
  out = std::move(curve);
  return true;
}

std::string PrintText(const Curve& curve) {
  std::vector<std::string> points;
  for (const CurveKey& key : curve.keys)
    points.push_back(Format("{0}:{1}:{2}:{3}", key.time, key.value, key.slopeIn, key.slopeOut));
  return Join(points, ", ");
}
