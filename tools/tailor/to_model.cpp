#include <stdexcept>

#include "garment.h"

static ModelVertex Packed(const SurfaceVertex& vertex, float tile) {
  ModelVertex packed{};
  for (int i = 0; i < 3; ++i) packed.position[i] = vertex.position[i];
  for (int i = 0; i < 3; ++i) packed.normal[i] = vertex.normal[i];
  packed.texture[0] = vertex.cloth.x / tile;
  packed.texture[1] = -vertex.cloth.y / tile;
  std::copy(vertex.bone, vertex.bone + 4, packed.bone);
  std::copy(vertex.weight, vertex.weight + 4, packed.weight);
  packed.open = uint8_t(glm::clamp(vertex.open, 0.f, 1.f) * 255 + .5f);
  packed.streak = int8_t(glm::clamp(vertex.streak, -1.f, 1.f) * 127);
  return packed;
}

Model ToModel(const std::vector<Panel>& panels) {
  Model model;
  for (const Panel& panel : panels) {
    size_t base = model.vertices.size();
    if (base + panel.mesh.vertices.size() > 65535) throw std::runtime_error("too many vertices");
    ModelPart part = panel.material;
    part.firstIndex = uint32_t(model.indices.size());
    part.indexCount = uint32_t(panel.mesh.indices.size());
    for (uint32_t i : panel.mesh.indices) model.indices.push_back(uint16_t(base + i));
    for (const SurfaceVertex& vertex : panel.mesh.vertices) {
      model.vertices.push_back(Packed(vertex, panel.tile));
      model.fuller.push_back({{vertex.fuller.x, vertex.fuller.y, vertex.fuller.z}});
    }
    model.parts.push_back(part);
  }
  return model;
}
