#include <meshoptimizer.h>

#include <algorithm>

#include "tools/joiner/front.h"
#include "tools/joiner/painter.h"
#include "tools/joiner/parallel.h"
#include "tools/joiner/thinning.h"
#include "tools/tailor/table/picture.h"

namespace {

constexpr float largeFront = 5000;  // square centimetres: from here on a front gets a picture

void Store(vec3 colour, uint8_t (&to)[4]) {
  for (int i = 0; i < 3; ++i) to[i] = uint8_t(colour[i] * 255 + .5f);
  to[3] = 255;
}

class RoomPainter {
 public:
  RoomPainter(const Interior& room, const std::vector<vec3>& eyes, float pixel, const std::string& textures)
      : room_(room),
        lighting_(room),
        eyes_(eyes),
        eye_(eyes[eyes.size() / 2]),
        pixel_(pixel),
        textures_(textures) {}

  Room Paint() {
    for (const Thing* thing : NearestFirst()) {
      if (thing->material.isScenery || !lighting_.IsSeen(thing->solid)) continue;
      const bool hasPicture = thing->material.art.empty() && AreaOfFront(thing->solid) > largeFront;
      if (hasPicture) AddFront(*thing);
      AddSolid(*thing, hasPicture ? thing->solid.frontEnds : 0);
    }
    for (auto& [order, batch] : batches_) {
      batch.part.first = uint32_t(painted_.triangles.size());
      batch.part.count = uint32_t(batch.triangles.size());
      painted_.triangles.insert(painted_.triangles.end(), batch.triangles.begin(), batch.triangles.end());
      painted_.parts.push_back(batch.part);
    }
    DropUnusedCorners();
    for (RoomCorner& corner : painted_.corners) {  // from the text's room to the game's
      corner.position[0] = -corner.position[0];
      for (float& place : corner.position) place /= 100;
    }
    return std::move(painted_);
  }

 private:
  struct Batch {
    RoomPart part;
    std::vector<uint32_t> triangles;
  };

  // What is near hides what is far, if it is drawn before.
  std::vector<const Thing*> NearestFirst() const {
    std::vector<std::pair<float, const Thing*>> things;
    for (const Thing& thing : room_.things) {
      float nearest = 1e9f;
      for (const Corner& corner : thing.solid.corners)
        nearest = std::min(nearest, glm::distance(corner.position, eye_));
      things.push_back({nearest, &thing});
    }
    std::ranges::stable_sort(things, {}, &std::pair<float, const Thing*>::first);
    std::vector<const Thing*> sorted;
    for (const auto& [distance, thing] : things) sorted.push_back(thing);
    return sorted;
  }

  const Picture* RecipeOf(const std::string& cloth) {
    if (cloth.empty()) return nullptr;
    auto known = recipes_.find(cloth);
    if (known == recipes_.end())
      known = recipes_.emplace(cloth, ReadPng(textures_ + "/" + cloth + ".png")).first;
    return &known->second;
  }

  void AddFront(const Thing& thing) {
    const Material& material = thing.material;
    const Front front = FrontOf(thing.solid);
    const bool isSurface = !material.surface.empty();
    const int number = int(painted_.pictures.size());
    painted_.pictures.push_back(
        EncodePng(isSurface ? LightOfFront(front, lighting_, material, eye_)
                            : PaintFront(front, lighting_, material, eye_, RecipeOf(material.cloth))));
    Batch& batch = batches_["front" + std::to_string(100 + number)];
    batch.part = {.kind = isSurface ? RoomPart::Surface : RoomPart::Front,
                  .surface = material.surface,
                  .picture = number,
                  .cloth = {front.low.x, front.low.y, front.size.x, front.size.y}};
    for (uint32_t i = 0; i < thing.solid.frontEnds; ++i) {
      const Corner& corner = thing.solid.corners[thing.solid.triangles[i]];
      const vec3 p = corner.position;
      const vec2 place = (corner.cloth - front.low) / front.size;
      batch.triangles.push_back(uint32_t(painted_.corners.size()));
      RoomCorner& out =
          painted_.corners.emplace_back(RoomCorner{{p.x, p.y, p.z}, {place.x, 1 - place.y}, {}, {}});
      Store(isSurface ? glm::mix(material.colour, material.upper, place.y) : vec3(1), out.colour);
    }
  }

  // All other triangles, from `from` on, carry their light on their corners.
  void AddSolid(const Thing& thing, uint32_t from) {
    const Solid& solid = thing.solid;
    if (from == solid.triangles.size()) return;
    std::vector<Light> light(solid.corners.size());
    std::vector<vec3> normals(light.size());
    InParallel(light.size(), [&](size_t i) {
      const Corner& corner = solid.corners[i];
      const bool seenFromBehind = solid.hasTwoSides && glm::dot(corner.normal, eye_ - corner.position) < -5;
      normals[i] = seenFromBehind ? -corner.normal : corner.normal;
      light[i] = lighting_.At(corner.position, normals[i]);
      light[i].open *= corner.open;
    });

    const RoomPart part = PartOf(thing.material);
    const auto first = uint32_t(painted_.corners.size());
    PaintCorners(thing, part.kind, light, normals);
    std::vector<uint32_t> triangles(solid.triangles.begin() + from, solid.triangles.end());
    if (part.kind == RoomPart::Plain)
      triangles = Thinned(triangles, normals, std::span(painted_.corners).subspan(first), pixel_);
    Batch& batch = batches_[std::to_string(part.kind) + part.texture];
    batch.part = part;
    for (size_t i = 0; i < triangles.size(); i += 3) {
      if (IsSeen(solid, &triangles[i], light, part.kind) &&
          !(thing.material.isSheer && FacesEye(solid, &triangles[i])))
        for (size_t k = 0; k < 3; ++k) batch.triangles.push_back(first + triangles[i + k]);
    }
  }

  RoomPart PartOf(const Material& material) {
    if (!material.art.empty()) return {.kind = RoomPart::Art, .texture = material.art};
    // Of clothes from the wardrobe one sees the print, but no weave.
    if (material.cloth.empty() || (material.isFromWardrobe && !HasPrint(*RecipeOf(material.cloth))))
      return {};
    return {.kind = RoomPart::Cloth, .texture = material.cloth};
  }

  static bool HasPrint(const Picture& recipe) {
    for (int y = 0; y < recipe.height; y += 4)
      for (int x = 0; x < recipe.width; x += 4)
        if (*recipe.At(x, y) > 127) return true;
    return false;
  }

  void PaintCorners(const Thing& thing, RoomPart::Kind kind, const std::vector<Light>& light,
                    const std::vector<vec3>& normals) {
    const Material& material = thing.material;
    vec2 low(1e9f), high(-1e9f);
    for (const Corner& corner : thing.solid.corners)
      low = glm::min(low, corner.cloth), high = glm::max(high, corner.cloth);
    for (size_t i = 0; i < light.size(); ++i) {
      const Corner& corner = thing.solid.corners[i];
      const vec3 p = corner.position;
      const Place place{p, normals[i], glm::normalize(eye_ - p), corner.streak};
      vec3 base = glm::mix(material.colour, material.upper, corner.height);
      vec2 texture(0);  // of plain things, so that equal corners can become one
      if (kind == RoomPart::Cloth) texture = corner.cloth / (material.isFromWardrobe ? 1 : material.tile);
      if (kind == RoomPart::Art) {
        texture = (corner.cloth - low) / (high - low);
        texture.y = 1 - texture.y;
        base = vec3(1);
      }
      RoomCorner& out =
          painted_.corners.emplace_back(RoomCorner{{p.x, p.y, p.z}, {texture.x, texture.y}, {}, {}});
      Store(PaintOf(base, light[i], place, material), out.colour);
      if (kind == RoomPart::Cloth) Store(PaintOf(material.print, light[i], place, material), out.print);
    }
  }

  bool IsSeen(const Solid& solid, const uint32_t* triangle, const std::vector<Light>& light,
              RoomPart::Kind kind) const {
    auto at = [&](int i) { return solid.corners[triangle[i]].position; };
    const vec3 p = at(0), face = glm::cross(at(1) - p, at(2) - p);
    const bool faces = solid.hasTwoSides ||
                       std::ranges::any_of(eyes_, [&](vec3 eye) { return glm::dot(face, eye - p) > 0; });
    if (!faces) return false;
    if (kind == RoomPart::Art || glm::length(face) > 400) return true;  // may lie free between buried corners
    const float open = std::max({light[triangle[0]].open, light[triangle[1]].open, light[triangle[2]].open});
    return open > (solid.hasTwoSides ? .008f : .035f);
  }

  bool FacesEye(const Solid& solid, const uint32_t* triangle) const {
    const vec3 p = solid.corners[triangle[0]].position;
    const vec3 normal = solid.corners[triangle[0]].normal + solid.corners[triangle[1]].normal +
                        solid.corners[triangle[2]].normal;
    return glm::dot(normal, eye_ - p) > 0;
  }

  void DropUnusedCorners() {
    std::vector<uint32_t>& triangles = painted_.triangles;
    std::vector<uint32_t> number(painted_.corners.size());
    std::vector<RoomCorner> used(
        meshopt_optimizeVertexFetchRemap(number.data(), triangles.data(), triangles.size(), number.size()));
    for (size_t i = 0; i < number.size(); ++i)
      if (number[i] != ~0u) used[number[i]] = painted_.corners[i];
    for (uint32_t& i : triangles) i = number[i];
    painted_.corners = std::move(used);
  }

  const Interior& room_;
  Lighting lighting_;
  const std::vector<vec3>& eyes_;
  vec3 eye_;
  float pixel_;
  std::string textures_;
  std::map<std::string, Picture> recipes_;
  std::map<std::string, Batch> batches_;  // in the order of drawing
  Room painted_;
};

}  // namespace

Room Paint(const Interior& room, const std::vector<vec3>& eyes, float pixel, const std::string& textures) {
  return RoomPainter(room, eyes, pixel, textures).Paint();
}
