#include "tools/tailor/table/panel.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <stdexcept>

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
  ModelShape fuller{"fuller", {}};
  for (const Panel& panel : panels) {
    size_t base = model.vertices.size();
    if (base + panel.mesh.vertices.size() > 65535) throw std::runtime_error("too many vertices");
    ModelPart part = panel.material;
    part.firstIndex = uint32_t(model.indices.size());
    part.indexCount = uint32_t(panel.mesh.indices.size());
    for (uint32_t i : panel.mesh.indices) model.indices.push_back(uint16_t(base + i));
    for (const SurfaceVertex& vertex : panel.mesh.vertices) {
      model.vertices.push_back(Packed(vertex, panel.tile));
      fuller.moves.push_back({{vertex.fuller.x, vertex.fuller.y, vertex.fuller.z}});
    }
    model.parts.push_back(part);
  }
  model.shapes.push_back(std::move(fuller));
  return model;
}

// How many of the triangles slow machines draw, by what one misses least.
static float ShareOf(const ModelPart& part) {
  switch (part.surface) {
    case ModelSurface::Face:
      return .6f;
    case ModelSurface::Skin:
      return .4f;
    case ModelSurface::Hair:
    case ModelSurface::Fur:
      return .5f;
    case ModelSurface::Cloth:
      return .55f;
  }
  return 1;
}

// A vertex may be dark because it lies in a narrow fold. In the copy with fewer triangles it would darken all
// around it, so there each shows the light of its neighbourhood.
static void LightenFolds(Model& model) {
  std::vector<float> light;
  for (const ModelVertex& vertex : model.vertices) light.push_back(vertex.open);
  for (int pass = 0; pass < 8; ++pass) {
    std::vector<float> sum = light, count(light.size(), 1);
    for (size_t i = 0; i < model.indices.size(); ++i) {
      const uint16_t here = model.indices[i], next = model.indices[i % 3 == 2 ? i - 2 : i + 1];
      sum[here] += light[next];
      ++count[here];
    }
    for (size_t i = 0; i < light.size(); ++i) light[i] = sum[i] / count[i];
  }
  for (const uint16_t i : model.fewer)
    model.vertices[i].open = std::max(model.vertices[i].open, uint8_t(light[i]));
}

void AddCopies(Model& model) {
  constexpr float most = .0015f;  // of its size: more would tear the prints
  std::vector<unsigned> all(model.indices.begin(), model.indices.end()), few(all.size());
  const float* places = model.vertices[0].position;
  for (ModelPart& part : model.parts) {
    const unsigned* from = all.data() + part.firstIndex;
    const size_t wanted = size_t(float(part.indexCount) * ShareOf(part)) / 3 * 3;
    const size_t count = meshopt_simplify(few.data(), from, part.indexCount, places, model.vertices.size(),
                                          sizeof(ModelVertex), wanted, most, 0, nullptr);
    part.firstFewer = uint32_t(model.fewer.size());
    part.fewerCount = uint32_t(count);
    model.fewer.insert(model.fewer.end(), few.begin(), few.begin() + long(count));
  }
  LightenFolds(model);
  const size_t count =
      meshopt_simplifySloppy(few.data(), all.data(), all.size(), places, model.vertices.size(),
                             sizeof(ModelVertex), all.size() / 20 / 3 * 3, .05f, nullptr);
  model.shadow.assign(few.begin(), few.begin() + long(count));
}

void Loosen(Model& model, const std::function<float(vec3)>& loose) {
  for (ModelVertex& vertex : model.vertices) {
    const vec3 place(vertex.position[0], vertex.position[1], vertex.position[2]);
    vertex.loose = uint8_t(glm::clamp(loose(place), 0.f, 1.f) * 255);
  }
}
