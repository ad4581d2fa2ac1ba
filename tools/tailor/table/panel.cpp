#include "tools/tailor/table/panel.h"

#include <meshoptimizer.h>

#include <algorithm>
#include <span>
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
  packed.hair = uint8_t(glm::clamp(vertex.edge, 0.f, 1.f) * 255);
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

static float AreaOf(const Model& model, std::span<const unsigned> corners) {
  const auto place = [&](unsigned corner) {
    const float(&at)[3] = model.vertices[corner].position;
    return vec3(at[0], at[1], at[2]);
  };
  float area = 0;
  for (size_t i = 0; i + 2 < corners.size(); i += 3) {
    const vec3 first = place(corners[i]);
    area += glm::length(glm::cross(place(corners[i + 1]) - first, place(corners[i + 2]) - first)) / 2;
  }
  return area;
}

void AddCopies(Model& model) {
  constexpr float pixel = 1.5f;                     // of a phone's screen that shows all of her
  constexpr float areaOfEach = 30 * pixel * pixel;  // smaller triangles can't be told apart there
  constexpr float small = 50000;                    // jewels, nails and bags, which one looks at from near
  constexpr float mostInPrints = .0015f;            // of the size: more would tear them
  std::vector<unsigned> all(model.indices.begin(), model.indices.end()), few(all.size());
  const float* places = model.vertices[0].position;
  const float size = meshopt_simplifyScale(places, model.vertices.size(), sizeof(ModelVertex));
  const bool isSmall = AreaOf(model, all) < small;
  const float most = isSmall ? mostInPrints : std::max(mostInPrints, .6f * pixel / size);
  for (ModelPart& part : model.parts) {
    part.firstFewer = uint32_t(model.fewer.size());
    if (part.name == "sheer") continue;  // its lists fit one mesh only
    const std::span<const unsigned> from(all.data() + part.firstIndex, part.indexCount);
    size_t wanted = size_t(float(part.indexCount) * ShareOf(part)) / 3 * 3;
    if (!isSmall && part.surface == ModelSurface::Cloth)
      wanted = std::min(wanted, size_t(AreaOf(model, from) / areaOfEach) * 3);
    const size_t count = meshopt_simplify(few.data(), from.data(), from.size(), places, model.vertices.size(),
                                          sizeof(ModelVertex), wanted, most, 0, nullptr);
    part.fewerCount = uint32_t(count);
    model.fewer.insert(model.fewer.end(), few.begin(), few.begin() + long(count));
  }
  LightenFolds(model);
  constexpr float mostInShadows = .08f;  // they are soft
  const size_t count =
      meshopt_simplifySloppy(few.data(), all.data(), all.size(), places, model.vertices.size(),
                             sizeof(ModelVertex), all.size() / 20 / 3 * 3, mostInShadows, nullptr);
  model.shadow.assign(few.begin(), few.begin() + long(count));
}

void Loosen(Model& model, const std::function<float(vec3)>& loose) {
  for (ModelVertex& vertex : model.vertices) {
    const vec3 place(vertex.position[0], vertex.position[1], vertex.position[2]);
    vertex.loose = uint8_t(glm::clamp(loose(place), 0.f, 1.f) * 255);
  }
}
