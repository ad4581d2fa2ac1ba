/*
 * Makes skins as triangle meshes and ties their vertices to bones. PointsOf reads keys from text,
 * SmoothLine runs a line through them, and Leaves finds where a solid ends. Grid turns a function
 * over the unit square into a mesh, FaceOutwards settles its winding by the normals, and Hang
 * writes bones and weights into a vertex.
 */
#include "tools/pets/skin.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

// Shares needn't add up to 1, but there must be at least one and their sum must be above zero.
// Free places get the strongest bone with weight 0.
void Hang(SurfaceVertex& vertex, std::vector<BoneShare> shares) {
  std::stable_sort(shares.begin(), shares.end(),
                   [](const BoneShare& a, const BoneShare& b) { return a.share > b.share; });
  shares.resize(4, {shares.front().bone, 0});
  float sum = 0;
  for (const BoneShare& share : shares) sum += share.share;
  int left = 255;
  // The weaker three are rounded and the strongest takes the rest, so the weights add up to
  // exactly 255: shares of 2, 1 and 1 give 127, 64 and 64.
  for (size_t i = 3; i > 0; --i) {
    const int weight = int(std::lround(shares[i].share / sum * 255));
    vertex.bone[i] = uint8_t(shares[i].bone);
    vertex.weight[i] = uint8_t(weight);
    left -= weight;
  }
  vertex.bone[0] = uint8_t(shares[0].bone);
  vertex.weight[0] = uint8_t(left);
}

Surface Grid(int rows, int columns, const std::function<SurfaceVertex(vec2)>& at) {
  Surface mesh = Sheet(rows + 1, columns + 1, false, [&](int row, int column) {
    return at({float(column) / float(columns), float(row) / float(rows)});
  });
  std::vector<uint32_t> kept;
  for (size_t i = 0; i < mesh.indices.size(); i += 3) {
    const auto corner = [&](size_t k) { return mesh.vertices[mesh.indices[i + k]].position; };
    const float area = glm::length(glm::cross(corner(1) - corner(0), corner(2) - corner(0)));
    if (area < 1e-3f) continue;  // squeezed to nothing by a pole
    for (size_t k = 0; k < 3; ++k) kept.push_back(mesh.indices[i + k]);
  }
  mesh.indices.swap(kept);
  // Dropping triangles at a pole can leave vertices that nothing uses.
  mesh.DropUnusedVertices();
  return mesh;
}

void FaceOutwards(Surface& mesh) {
  for (size_t i = 0; i < mesh.indices.size(); i += 3) {
    const auto corner = [&](size_t k) -> const SurfaceVertex& { return mesh.vertices[mesh.indices[i + k]]; };
    const vec3 face =
        glm::cross(corner(1).position - corner(0).position, corner(2).position - corner(0).position);
    if (glm::dot(face, corner(0).normal + corner(1).normal + corner(2).normal) < 0)
      std::swap(mesh.indices[i + 1], mesh.indices[i + 2]);
  }
}

vec3 Leaves(const Field& solid, vec3 from, vec3 way, float radius, float most) {
  float far = radius;
  // Steps by nine tenths of what the field says, below zero being inside. From the middle of a
  // ball of radius 10, a guess of 5 becomes 9.5, then 9.95.
  for (int i = 0; i < 14; ++i) far = glm::clamp(far - solid(from + way * far) * .9f, radius * .3f, most);
  return from + way * far;
}

static vec4 Through(vec4 a, vec4 b, vec4 c, vec4 d, float t) {
  return .5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * t * t +
                (3.f * b - a - 3.f * c + d) * t * t * t);
}

// Eight pieces between two keys, so three keys give 17 points; the end keys double as their own
// missing neighbours. Lengths leave out the radius and are divided by the total, so the keys must
// not all lie in one place.
SmoothLine::SmoothLine(const std::vector<vec4>& keys) {
  constexpr int steps = 8;
  const int last = int(keys.size()) - 1;
  const auto key = [&](int i) { return keys[size_t(glm::clamp(i, 0, last))]; };
  for (int i = 0; i <= last * steps; ++i) {
    const int k = std::min(i / steps, last - 1);
    points_.push_back(
        Through(key(k - 1), key(k), key(k + 1), key(k + 2), float(i - k * steps) / float(steps)));
    lengths_.push_back(
        i == 0 ? 0 : lengths_.back() + glm::distance(vec3(points_[size_t(i) - 1]), vec3(points_.back())));
  }
  for (float& length : lengths_) length /= lengths_.back();
}

vec4 SmoothLine::At(float t) const {
  size_t i = 0;
  while (i + 2 < points_.size() && t > lengths_[i + 1]) ++i;
  const float share = (t - lengths_[i]) / (lengths_[i + 1] - lengths_[i]);
  return glm::mix(points_[i], points_[i + 1], glm::clamp(share, 0.f, 1.f));
}

// At stops at the ends of the line, so there the difference covers .06 instead of .12. The tiny z
// keeps a zero difference from being normalized.
vec3 SmoothLine::Direction(float t) const {
  return glm::normalize(vec3(At(t + .06f) - At(t - .06f)) + vec3(0, 0, 1e-5f));
}

// Answers with the share of a stored point, not of a place between two.
float SmoothLine::Nearest(vec3 point) const {
  size_t best = 0;
  for (size_t i = 1; i < points_.size(); ++i)
    if (glm::distance(vec3(points_[i]), point) < glm::distance(vec3(points_[best]), point)) best = i;
  return lengths_[best];
}

std::vector<vec4> PointsOf(const std::string& text) {
  std::vector<vec4> points;
  std::istringstream in(text);
  for (std::string word; in >> word;) {
    vec4 point;
    char comma;
    std::istringstream numbers(word);
    if (!(numbers >> point.x >> comma >> point.y >> comma >> point.z >> comma >> point.w))
      throw std::runtime_error("no point of a line: " + word);
    points.push_back(point);
  }
  if (points.size() < 2) throw std::runtime_error("a line needs two points");
  return points;
}
