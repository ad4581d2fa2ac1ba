/*
 * Computes points on quadratic and cubic Bezier curves, and whole paths whose bend is given by a
 * share of the way and a sideways offset.
 */
#include "game/ui/motion/path_tool.h"

Vector2 PathTool::GetVerticalVectorFrom(Vector2 v) { return {-v.y, v.x}; }

Vector3 PathTool::Bezier2(Vector3 start, Vector3 control, Vector3 end, float t) {
  const float rest = 1 - t;
  return rest * rest * start + 2 * t * rest * control + t * t * end;
}

Vector3 PathTool::Bezier3(Vector3 start, Vector3 control1, Vector3 control2, Vector3 end, float t) {
  const float rest = 1 - t;
  return rest * rest * rest * start + 3 * t * rest * rest * control1 + 3 * t * t * rest * control2 +
         t * t * t * end;
}

std::vector<Vector3> PathTool::Bezier2Path(Vector3 start, Vector3 end, int pointCount, float ratio,
                                           float offset) {
  const Vector2 way = end - start;
  const float length = Length(way);
  // When start and end coincide there is no direction to divide out, so the sideways vector is
  // zero and offset has no effect.
  const Vector2 left = length > 0.00001f ? GetVerticalVectorFrom(way / length) : Vector2();
  return Bezier2PathWithDir(left, start, end, pointCount, ratio, offset);
}

std::vector<Vector3> PathTool::Bezier2PathWithDir(Vector3 dir, Vector3 start, Vector3 end, int pointCount,
                                                  float ratio, float offset) {
  // From (0, 0) to (10, 0) with ratio 0.5, offset 3 and dir (0, 1), the control point is (5, 3).
  const Vector3 control = start + (end - start) * Clamp01(ratio) + Vector3(dir.x, dir.y) * offset;
  std::vector<Vector3> points;
  // Four points lie at t = 0, 0.25 and 0.5, with the exact end last. One point gives the end
  // alone, and zero or less an empty path.
  for (int i = 0; i + 1 < pointCount; ++i)
    points.push_back(Bezier2(start, control, end, static_cast<float>(i) / static_cast<float>(pointCount)));
  if (pointCount > 0) points.push_back(end);
  return points;
}
