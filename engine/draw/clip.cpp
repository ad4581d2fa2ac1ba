/*
 * Cuts convex polygons along straight lines and keeps the nested areas that drawing is clipped to.
 * Push turns an area into four inward edges at the end of one shared list, and into two upright
 * rectangles that answer quickly whether a shape is hidden or wholly visible. Shapes in between
 * are cut by the edges of all levels. Pop shortens the list to where its level began, so levels
 * must end in the reverse order of their start.
 */
#include "engine/draw/clip.h"

#include <algorithm>

Polygon CutPolygon(const Polygon& polygon, const Edge& edge, float distance, bool outer) {
  Polygon result;
  const float sign = outer ? -1.0f : 1.0f;
  for (int i = 0; i < polygon.count; ++i) {
    const Corner &a = polygon.corners[i], &b = polygon.corners[(i + 1) % polygon.count];
    const float da = (edge.DistanceTo(a) - distance) * sign, db = (edge.DistanceTo(b) - distance) * sign;
    // A corner right on the line is kept here and makes no crossing below, so it isn't added
    // twice.
    if (da >= 0) result.Add(a);
    if ((da > 0 && db < 0) || (da < 0 && db > 0)) {
      // Where the side meets the line: distances 3 and -1 give t = 3 / 4.
      const float t = da / (da - db);
      result.Add({a.x + (b.x - a.x) * t, a.y + (b.y - a.y) * t, a.u + (b.u - a.u) * t, a.v + (b.v - a.v) * t,
                  a.alpha + (b.alpha - a.alpha) * t});
    }
  }
  return result;
}

void ClipStack::Push(const Vector2 (&corners)[4], const Insets& softness) {
  Level level{.firstEdge = edges_.size()};
  // In the order of the sides, which start with the bottom one, from corner 0 to corner 1.
  const float fades[4] = {softness.bottom, softness.right, softness.top, softness.left};
  Vector2 low = corners[0], high = corners[0], center;
  for (const Vector2 corner : corners) {
    low = {std::min(low.x, corner.x), std::min(low.y, corner.y)};
    high = {std::max(high.x, corner.x), std::max(high.y, corner.y)};
    center += corner / 4;
  }
  bool isUpright = true;
  for (int i = 0; i < 4; ++i) {
    const Vector2 a = corners[i], side = corners[(i + 1) % 4] - a;
    const float length = std::max(1e-6f, Length(side));
    // The side turned left by 90 degrees: a bottom side (1, 0) gets the normal (0, 1), into the
    // area.
    Edge edge{-side.y / length, side.x / length, 0, fades[i]};
    edge.distance = edge.x * a.x + edge.y * a.y;
    if (edge.x * center.x + edge.y * center.y < edge.distance)  // the area is mirrored
      edge.x = -edge.x, edge.y = -edge.y, edge.distance = -edge.distance;
    isUpright &= std::abs(edge.x) < 1e-4f || std::abs(edge.y) < 1e-4f;
    edges_.push_back(edge);
  }
  level.outer = {low.x, low.y, high.x - low.x, high.y - low.y};
  if (isUpright) {
    float left = low.x, right = high.x, bottom = low.y, top = high.y;
    for (std::size_t i = level.firstEdge; i < edges_.size(); ++i) {
      const Edge& edge = edges_[i];
      if (edge.x > 0.5f) left += edge.softness;
      if (edge.x < -0.5f) right -= edge.softness;
      if (edge.y > 0.5f) bottom += edge.softness;
      if (edge.y < -0.5f) top -= edge.softness;
    }
    // Fades that meet leave no inner part: 0 to 10 with 6 on both sides would be 6 to 4, so the
    // width becomes 0.
    level.inner = {left, bottom, std::max(0.0f, right - left), std::max(0.0f, top - bottom)};
  }
  if (!levels_.empty()) {
    level.outer = Intersection(level.outer, levels_.back().outer);
    level.inner = Intersection(level.inner, levels_.back().inner);
  }
  levels_.push_back(level);
}

void ClipStack::Pop() {
  if (levels_.empty()) return;
  edges_.resize(levels_.back().firstEdge);
  levels_.pop_back();
}

bool ClipStack::ShowsWhole(const Rect& bounds) const {
  if (levels_.empty()) return true;
  const Rect& inner = levels_.back().inner;
  return bounds.x >= inner.x && bounds.y >= inner.y && bounds.Right() <= inner.Right() &&
         bounds.Top() <= inner.Top();
}
