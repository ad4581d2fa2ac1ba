#include "outfit.h"

#include <algorithm>

namespace {

constexpr float gap = 4;       // between two layers of cloth
constexpr float hides = 14;    // cloth further off than this hides no skin
constexpr float deepest = -4;  // inner cloth may sink into skin, which is left out there

vec3 Position(const ModelVertex& vertex) { return {vertex.position[0], vertex.position[1], vertex.position[2]}; }

// Height of the outer cloth over the point where a vertex of an inner one rests; 0 where it is bare.
float CoverAt(const Model& outer, const ModelAnchor& anchor) {
  float shares[3] = {float(anchor.share[0]) / 255, float(anchor.share[1]) / 255, 0};
  shares[2] = std::max(0.f, 1 - shares[0] - shares[1]);
  float height = 0;
  for (int i = 0; i < 3; ++i) {
    float cover = float(outer.covers[anchor.corner[i]]) / 2;
    if (cover == 0 && shares[i] > .05f) return 0;
    height += cover * shares[i];
  }
  return height;
}

// The point of the skin where a vertex rests, and the way up from it.
struct Rest {
  vec3 point{0}, up{0};
};
Rest RestOf(const Model& body, const ModelAnchor& anchor) {
  float shares[3] = {float(anchor.share[0]) / 255, float(anchor.share[1]) / 255, 0};
  shares[2] = std::max(0.f, 1 - shares[0] - shares[1]);
  Rest rest;
  for (int i = 0; i < 3; ++i) {
    const ModelVertex& corner = body.vertices[anchor.corner[i]];
    rest.point += Position(corner) * shares[i];
    rest.up += vec3(corner.normal[0], corner.normal[1], corner.normal[2]) * shares[i];
  }
  rest.up = glm::normalize(rest.up + vec3(0, 0, 1e-6f));
  return rest;
}

// Leaves out triangles that lie fully under cloth and don't touch its edge.
void LeaveOut(Drawing& drawing, const std::vector<bool>& covered) {
  std::vector<bool> atEdge(covered.size());
  const std::vector<uint16_t>& all = drawing.model->indices;
  for (size_t t = 0; t + 2 < all.size(); t += 3) {
    if (covered[all[t]] && covered[all[t + 1]] && covered[all[t + 2]]) continue;
    for (size_t k = 0; k < 3; ++k) atEdge[all[t + k]] = true;
  }
  auto hidden = [&](uint16_t i) { return covered[i] && !atEdge[i]; };
  drawing.indices.clear();
  for (ModelPart& part : drawing.parts) {
    size_t first = part.firstIndex, end = first + part.indexCount;
    part.firstIndex = uint32_t(drawing.indices.size());
    for (size_t t = first; t < end; t += 3) {
      if (hidden(all[t]) && hidden(all[t + 1]) && hidden(all[t + 2])) continue;
      drawing.indices.insert(drawing.indices.end(), &all[t], &all[t] + 3);
    }
    part.indexCount = uint32_t(drawing.indices.size()) - part.firstIndex;
  }
}

void Fill(Drawing& drawing, float full) {
  drawing.move.resize(drawing.model->vertices.size());
  for (size_t i = 0; i < drawing.move.size(); ++i) {
    const float* by = drawing.model->fuller[i].by;
    drawing.move[i] = vec3(by[0], by[1], by[2]) * full;
  }
}

}  // namespace

Outfit Dress(const Model& body, std::vector<const Model*> clothes, float full) {
  std::stable_sort(clothes.begin(), clothes.end(), [](const Model* a, const Model* b) { return a->layer < b->layer; });
  Outfit outfit;
  outfit.drawings.push_back(Draw(body));
  Fill(outfit.drawings[0], full);
  std::vector<bool> covered(body.vertices.size());
  for (const Model* cloth : clothes) {
    for (size_t i = 0; i < covered.size(); ++i) {
      if (cloth->covers[i] > 0 && float(cloth->covers[i]) / 2 < hides) covered[i] = true;
    }
    outfit.heel = std::max(outfit.heel, cloth->heel);
    outfit.sole = std::max(outfit.sole, cloth->sole);
  }
  LeaveOut(outfit.drawings[0], covered);

  for (size_t inner = 0; inner < clothes.size(); ++inner) {
    const Model& cloth = *clothes[inner];
    Drawing drawing = Draw(cloth);
    Fill(drawing, full);
    std::vector<bool> under(cloth.vertices.size());
    for (size_t i = 0; i < cloth.vertices.size(); ++i) {
      Rest rest = RestOf(body, cloth.anchors[i]);
      float height = glm::dot(Position(cloth.vertices[i]) - rest.point, rest.up), room = height;
      for (size_t outer = inner + 1; outer < clothes.size(); ++outer) {
        float cover = CoverAt(*clothes[outer], cloth.anchors[i]);
        if (cover == 0) continue;
        room = std::min(room, std::max(deepest, cover - gap));
        under[i] = under[i] || cover < hides + gap || height < cover;
      }
      drawing.move[i] += rest.up * (room - height);
    }
    LeaveOut(drawing, under);
    outfit.drawings.push_back(std::move(drawing));
  }
  return outfit;
}
