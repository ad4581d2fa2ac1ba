/*
 * Pushes the skin of a body inwards where cloth lies close above it. Each skin vertex looks along
 * its normal for the triangles of a garment and steps back for each near one it meets. Apply does
 * this on a copy of the vertices, garment by garment, so each starts from the skin the last one
 * left.
 */
#include "game/characters/extras/cloth_fit.h"

#include <limits>

#include "engine/base/background.h"
#include "engine/space/model_renderer.h"

constexpr float reach = 0.1f;     // to the first corner of a triangle
constexpr float nearest = 0.03f;  // cloth further off than this presses nothing
constexpr float step = 0.004f;    // for each triangle
constexpr std::size_t batch = 16;

// The distance from a place to a triangle, 0 when the way doesn't meet it.
static float WayTo(const Vector3* corner, Vector3 from, Vector3 way) {
  constexpr float least = std::numeric_limits<float>::denorm_min();
  const Vector3 a = corner[1] - corner[0], b = corner[2] - corner[0], side = Cross(way, b);
  const float area = Dot(a, side);
  // The way runs parallel to the triangle, and the divisions below would be by zero.
  if (area > -least && area < least) return 0;
  const Vector3 away = from - corner[0], up = Cross(away, a);
  const float u = Dot(away, side) / area, v = Dot(way, up) / area, distance = Dot(b, up) / area;
  return u < 0 || u > 1 || v < 0 || u + v > 1 || distance <= least ? 0 : distance;
}

void ClothFit::PushInwards(std::vector<MeshVertex>& skin, const std::vector<Vector3>& corners) {
  // Each vertex writes only its own position and the corners are only read, so batches don't
  // depend on each other.
  RunInBatches(skin.size(), batch, [&](std::size_t first, std::size_t end) {
    for (std::size_t i = first; i < end; ++i) {
      // WayTo measures in lengths of this vector, so it must have length 1.
      const Vector3 out = Normalized(skin[i].normal);
      Vector3& place = skin[i].position;
      for (std::size_t t = 0; t + 2 < corners.size(); t += 3) {
        if (Length(place - corners[t]) > reach) continue;
        const float distance = WayTo(&corners[t], place, out);
        // The moved place counts for the next triangle: under three overlapping ones, cloth at
        // 0.02 ends up 0.024, 0.028 and then 0.032 away, where pushing stops.
        if (distance > 0 && distance < nearest) place = place - out * step;
      }
    }
  });
}

static std::vector<Vector3> CornersOf(const Mesh& mesh) {
  std::vector<Vector3> corners;
  for (std::size_t part = 0; part < mesh.Parts().size(); ++part)
    for (const std::uint32_t corner : mesh.Triangles(part))
      corners.push_back(mesh.Vertices()[corner].position);
  return corners;
}

void ClothFit::Apply(ModelRenderer& body, std::span<const Ref<ModelRenderer>> clothes) {
  Mesh& mesh = *body.OwnMesh();
  std::vector<MeshVertex> skin(mesh.Vertices().begin(), mesh.Vertices().end());
  for (const Ref<ModelRenderer>& cloth : clothes) PushInwards(skin, CornersOf(*cloth->ShownMesh()));
  mesh.SetVertices(std::move(skin));
}
