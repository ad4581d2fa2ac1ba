// Skin of animals: closed pieces that stick in one another, hidden by their fur.
#pragma once
#include "tools/tailor/table/surface.h"

struct BoneShare {
  int bone;
  float share;
};
void Hang(SurfaceVertex& vertex, std::vector<BoneShare> shares);  // on the strongest four
inline void Hang(SurfaceVertex& vertex, int bone) { Hang(vertex, {{bone, 1}}); }

// A grid over a place of 0 to 1 in both directions. A row that lies in one point is a pole.
Surface Grid(int rows, int columns, const std::function<SurfaceVertex(vec2)>& at);
void FaceOutwards(Surface& mesh);  // turns the triangles the way their normals look

// Where a way leaves a solid; about `radius` from its start, at most `most`.
vec3 Leaves(const Field& solid, vec3 from, vec3 way, float radius, float most);

// A smooth line through points of (x, y, z, radius), asked by its length: 0 to 1.
class SmoothLine {
 public:
  explicit SmoothLine(const std::vector<vec4>& keys);
  vec4 At(float t) const;
  vec3 Direction(float t) const;
  float Nearest(vec3 point) const;

 private:
  std::vector<vec4> points_;
  std::vector<float> lengths_;
};

std::vector<vec4> PointsOf(const std::string& text);  // "0,4,1,9 0,6,1,8"
