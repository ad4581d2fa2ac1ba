#include "tools/tailor/table/shade.h"

#include "tools/tailor/table/rays.h"

void BakeOpenness(const std::vector<Surface*>& meshes, const std::vector<Surface*>& shading, float reach) {
  Rays rays(shading);
  constexpr int count = 40;
  for (Surface* mesh : meshes) {
    mesh->ForEach([&](SurfaceVertex& vertex) {
      vec3 up = vertex.normal,
           side = glm::normalize(glm::cross(up, std::abs(up.y) < .9f ? vec3(0, 1, 0) : vec3(1, 0, 0)));
      vec3 across = glm::cross(up, side), from = vertex.position + up * 1.2f;
      float seen = 0;
      for (int i = 0; i < count; ++i) {  // spread evenly by the golden angle, more of them upwards
        float angle = float(i) * 2.39996f, out = std::sqrt((float(i) + .5f) / count) * .98f;
        vec3 way = (side * std::cos(angle) + across * std::sin(angle)) * out + up * std::sqrt(1 - out * out);
        seen += rays.Look(from, way, reach) / reach;
      }
      vertex.open *= seen / count;
    });
  }
}
