#include "tools/tailor/clothes/layout.h"

#include "tools/tailor/body/body.h"

namespace {

constexpr float turn = 6.28318531f;

// Gives every vertex its place on the cloth. Places run around the piece and begin again after `round`:
// there the mesh is opened along its edges.
Surface Wrap(Surface mesh, const std::function<vec2(const SurfaceVertex&)>& place, float round) {
  for (SurfaceVertex& vertex : mesh.vertices) vertex.cloth = place(vertex);
  std::map<uint32_t, uint32_t> beyond;
  for (size_t t = 0; t < mesh.indices.size(); t += 3) {
    float farthest = -1e9f;
    for (size_t k = 0; k < 3; ++k) farthest = std::max(farthest, mesh.vertices[mesh.indices[t + k]].cloth.x);
    for (size_t k = 0; k < 3; ++k) {
      uint32_t& i = mesh.indices[t + k];
      if (farthest - mesh.vertices[i].cloth.x < round / 2) continue;
      auto [twin, fresh] = beyond.try_emplace(i, uint32_t(mesh.vertices.size()));
      if (fresh) {
        SurfaceVertex vertex = mesh.vertices[i];
        vertex.cloth.x += round;
        mesh.vertices.push_back(vertex);
      }
      i = twin->second;
    }
  }
  return mesh;
}

Surface LayTrunk(const Surface& mesh) {
  return Wrap(
      mesh,
      [](const SurfaceVertex& v) {
        return vec2(std::atan2(v.position.x / 1.25f, v.position.z) * 60, v.position.y);
      },
      turn * 60);
}

// A print keeps its shape on wide sleeves too.
Surface LaySleeve(const Surface& mesh) {
  constexpr float usual = 24, wide = 38;
  float radius = 0;
  for (const SurfaceVertex& vertex : mesh.vertices) {
    const vec3 away = Mirrored(vertex.position) - Joint::shoulder;
    radius += glm::length(away - Joint::armDirection * glm::dot(away, Joint::armDirection)) /
              float(mesh.vertices.size());
  }
  if (radius < wide) radius = usual;
  return Wrap(
      mesh,
      [=](const SurfaceVertex& v) {
        return vec2(AroundArm(v.position) * radius, waistHeight - AlongArm(v.position));
      },
      turn * radius);
}

Surface LayLeg(const Surface& mesh) {
  float sum = 0;  // the seam between the legs belongs to both, so a vertex can't tell whose it is
  for (const SurfaceVertex& vertex : mesh.vertices) sum += vertex.position.x;
  const float side = sum < 0 ? -1 : 1;
  auto place = [side](const SurfaceVertex& v) {
    return vec2(std::atan2(v.position.x - side * 42, v.position.z) * 46 + side * 46, v.position.y);
  };
  return Wrap(mesh, place, turn * 46);
}

// Cuts along a seam, where prints may break, and lays out both sides.
Surface Sides(const Surface& mesh, const Field& seam, Surface (*one)(const Surface&),
              Surface (*other)(const Surface&)) {
  Surface both = one(Cut(mesh, [&](const SurfaceVertex& vertex) { return seam(vertex.position); }));
  both.Add(other(Cut(mesh, [&](const SurfaceVertex& vertex) { return -seam(vertex.position); })));
  return both;
}

}  // namespace

float Armhole(vec3 p) { return Meet(ArmLine()(Mirrored(p)) - Torso(p, 0) + 1, -AlongArm(p), 24); }

Surface LayOut(const Surface& mesh, Lay lay) {
  switch (lay) {
    case Lay::Flat:
      return Wrap(
          mesh, [](const SurfaceVertex& v) { return v.cloth; }, turn * 60);
    case Lay::Around:
      return LayTrunk(mesh);
    case Lay::Trousers:
      return Sides(
          mesh, [](vec3 p) { return p.x + .011f; }, LayLeg, LayLeg);
    case Lay::Top:
      return Sides(mesh, Armhole, LayTrunk, LaySleeve);
  }
  return mesh;
}
