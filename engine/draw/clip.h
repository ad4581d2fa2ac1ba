// Cuts flat shapes to clipped areas, on the CPU: so scrolling lists, filled bars and soft edges never break a
// batch, turned or not.
#pragma once
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/sprites.h"

struct Corner {
  float x = 0, y = 0, u = 0, v = 0;
  float alpha = 1;
};

struct Edge {  // what is on the side of its normal stays; alpha grows from 0 to 1 over `softness`
  float x = 0, y = 0, distance = 0;
  float softness = 0;
  float DistanceTo(const Corner& c) const { return x * c.x + y * c.y - distance; }
};

// A convex shape with few corners.
struct Polygon {
  static constexpr int Most = 24;
  Corner corners[Most];
  int count = 0;
  void Add(const Corner& corner) {
    if (count < Most) corners[count++] = corner;
  }
};

// The part on the inner side of the edge; `outer` turns the edge round.
Polygon CutPolygon(const Polygon& polygon, const Edge& edge, float distance = 0, bool outer = false);

// Cuts by all edges, from `first` on. Soft edges split the shape; each part goes to `take`.
template <class Take>
void CutByEdges(const Polygon& polygon, const std::vector<Edge>& edges, std::size_t first, const Take& take) {
  for (std::size_t i = first; i < edges.size(); ++i) {
    const Edge& edge = edges[i];
    float nearest = INFINITY, farthest = -INFINITY;
    for (int c = 0; c < polygon.count; ++c) {
      const float distance = edge.DistanceTo(polygon.corners[c]);
      nearest = std::fmin(nearest, distance);
      farthest = std::fmax(farthest, distance);
    }
    if (farthest <= 0) return;
    if (nearest >= edge.softness) continue;
    if (edge.softness > 0) {
      Polygon faded = CutPolygon(CutPolygon(polygon, edge), edge, edge.softness, true);
      for (int c = 0; c < faded.count; ++c)
        faded.corners[c].alpha *= Clamp01(edge.DistanceTo(faded.corners[c]) / edge.softness);
      if (faded.count > 2) CutByEdges(faded, edges, i + 1, take);
    }
    const Polygon rest = CutPolygon(polygon, edge, edge.softness);
    if (rest.count > 2) CutByEdges(rest, edges, i + 1, take);
    return;
  }
  take(polygon);
}

// Nested clipped areas, each within those before it.
class ClipStack {
 public:
  // The four corners in order, and how far inward the content fades in, all in pixels.
  void Push(const Vector2 (&corners)[4], const Insets& softness);
  void Pop();
  void Clear() { levels_.clear(), edges_.clear(); }

  bool IsEmpty() const { return levels_.empty(); }
  bool Hides(const Rect& bounds) const { return !levels_.empty() && !levels_.back().outer.Overlaps(bounds); }
  bool ShowsWhole(const Rect& bounds) const;  // may say no for a turned area
  const std::vector<Edge>& Edges() const { return edges_; }

 private:
  struct Level {
    Rect outer, inner;  // nothing shows outside the one, all shows inside the other
    std::size_t firstEdge;
  };
  std::vector<Level> levels_;
  std::vector<Edge> edges_;
};
