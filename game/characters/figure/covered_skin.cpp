/*
 * Works out which skin lies hidden under cloth and takes its triangles out of the mesh.
 * HeightsOver gives the distance of a piece for each body vertex; DeepUnder and LeaveOut start
 * from a flag for each covered vertex, the one to find leg skin far from any bare spot, the other
 * to rewrite the index lists. Vertices are never removed, so lists kept per vertex still fit
 * afterwards. Heights are those of the bind pose, in drawing units.
 */
#include "game/characters/figure/covered_skin.h"

#include <algorithm>

#include "game/characters/figure/blend.h"

namespace {

constexpr float thighs = 720, halfHips = 150;

float HemOf(const Model& cloth) {
  float hem = 1300;
  for (const ModelVertex& vertex : cloth.vertices) hem = std::min(hem, vertex.position[1]);
  return hem;
}

// How much shorter cloth is on flat feet, on which she stands lower: long hems would lie on the floor.
float Shorter(float heel, float y) {
  // Nothing changes from 420 up, and the full 60 is reached at 140: with heel 0 a point at 280 is
  // halfway and rises by 30, with heel 1 by nothing.
  constexpr float knees = 420, ankles = 140, heels = 60;
  return (1 - heel) * heels * Ramp(knees, ankles, y);
}

// Where one leg faces the other, or skin the floor, no cloth lies over it: it is hidden where all around it is.
std::vector<bool> BetweenLegs(const Model& body, const std::vector<bool>& covered) {
  // A slice is open as soon as one outward-facing vertex in it is bare, on either leg. Height 720
  // falls into slice 36, hence one slice more than 720 / 20.
  constexpr float slice = 20;
  const auto sliceOf = [](const ModelVertex& vertex) {
    return size_t(std::clamp(vertex.position[1], 0.f, thighs) / slice);
  };
  // The sign of x makes a normal that points to the middle negative on both legs.
  const auto facesOther = [](const ModelVertex& vertex) {
    return vertex.normal[0] * (vertex.position[0] < 0 ? -1.f : 1.f) < -.3f || vertex.normal[1] < -.5f;
  };
  std::vector<bool> isOpen(size_t(thighs / slice) + 1), isBetween(covered.size());
  for (size_t i = 0; i < covered.size(); ++i) {
    const ModelVertex& vertex = body.vertices[i];
    const bool isLeg = std::abs(vertex.position[0]) < halfHips && !facesOther(vertex);
    if (isLeg && !covered[i]) isOpen[sliceOf(vertex)] = true;
  }
  for (size_t i = 0; i < covered.size(); ++i)
    isBetween[i] = facesOther(body.vertices[i]) && !isOpen[sliceOf(body.vertices[i])];
  return isBetween;
}

struct Edge {
  uint16_t from, to;
  float length;
};

}  // namespace

// Covers come in half units, so 28 means 14. The hem is raised here as ShortenForFlats will raise
// it: at heel 0 a hem at 100 leaves skin bare below 160. Pass the cloth before it is shortened, or
// the rise counts twice.
std::vector<float> HeightsOver(const Model& body, const Model& cloth, float heel) {
  constexpr float feet = 118;  // turn under a hem
  const float hem = HemOf(cloth), bare = cloth.sole > 0 ? hem : std::max(feet, hem + Shorter(heel, hem));
  std::vector<float> heights;
  for (size_t i = 0; i < cloth.covers.size(); ++i)
    heights.push_back(body.vertices[i].position[1] < bare ? 0 : float(cloth.covers[i]) / 2);
  return heights;
}

// Each vertex rises by its own height's share. The steepest part of the ramp gains about .32 for
// each unit of height, so with a heel from 0 to 1 no vertex overtakes one above it.
void ShortenForFlats(Model& cloth, float heel) {
  if (cloth.sole > 0) return;
  for (ModelVertex& vertex : cloth.vertices) vertex.position[1] += Shorter(heel, vertex.position[1]);
}

// A box around the armpit of the bind pose, which is at (88, 893); the absolute x serves both
// sides.
bool IsArmpit(const ModelVertex& skin) {
  const float beside = std::abs(skin.position[0]), y = skin.position[1];
  return beside > 55 && beside < 125 && y > 855 && y < 945;
}

// Spreads distances from bare skin along the edges until none gets shorter. With inSight 50, a
// covered vertex 30 from a bare one ends at 30 and gives 0; one 25 further would be at 55, keeps
// its starting 50 and gives 1.
std::vector<float> DeepUnder(const Model& body, const std::vector<bool>& covered, float inSight) {
  std::vector<float> away(covered.size());  // from the nearest edge, along the skin
  const std::vector<bool> isBetween = BetweenLegs(body, covered);
  for (size_t i = 0; i < away.size(); ++i) away[i] = covered[i] || isBetween[i] ? inSight : 0;
  std::vector<Edge> edges;
  for (size_t i = 0; i < body.indices.size(); ++i) {
    const uint16_t a = body.indices[i], b = body.indices[i % 3 == 2 ? i - 2 : i + 1];
    const Vector3 from = ToVector(body.vertices[a].position), to = ToVector(body.vertices[b].position);
    const bool isLeg = std::min(from.y, to.y) < thighs && std::abs(from.x) < halfHips;
    if (isLeg && a < b) edges.push_back({a, b, Length(to - from)});  // each belongs to two triangles
  }
  for (bool isNearer = true; isNearer;) {
    isNearer = false;
    for (const Edge& edge : edges) {
      float &a = away[edge.from], &b = away[edge.to], &further = a < b ? b : a;
      const float way = std::min(a, b) + edge.length;
      // Gains below .01 don't count, so rounding can't keep the passes going.
      if (way + .01f >= further) continue;
      further = way;
      isNearer = true;
    }
  }
  for (size_t i = 0; i < away.size(); ++i) {
    const float* at = body.vertices[i].position;
    away[i] = away[i] >= inSight && at[1] < thighs && std::abs(at[0]) < halfHips ? 1 : 0;
  }
  return away;
}

// A triangle goes only if its three corners are covered and none of them belongs to a triangle
// that stays in sight, so a rim of covered skin remains under every edge. The rim is found in the
// full mesh before it is thinned, and then serves the coarser copy too. `covered` needs an entry
// for each vertex.
void LeaveOut(Model& model, const std::vector<bool>& covered) {
  std::vector<bool> atEdge(covered.size());
  for (size_t t = 0; t + 2 < model.indices.size(); t += 3) {
    const uint16_t* corner = &model.indices[t];
    if (covered[corner[0]] && covered[corner[1]] && covered[corner[2]]) continue;
    for (size_t k = 0; k < 3; ++k) atEdge[corner[k]] = true;
  }
  auto hidden = [&](uint16_t i) { return covered[i] && !atEdge[i]; };
  auto thinOut = [&](std::vector<uint16_t>& triangles, uint32_t ModelPart::* first,
                     uint32_t ModelPart::* count) {
    std::vector<uint16_t> all;
    all.swap(triangles);
    for (ModelPart& part : model.parts) {
      // The old range must be read before `first` is overwritten, as it still points into the list
      // that was swapped out.
      const size_t begin = part.*first, end = begin + part.*count;
      part.*first = uint32_t(triangles.size());
      for (size_t t = begin; t < end; t += 3) {
        const bool isHidden = hidden(all[t]) && hidden(all[t + 1]) && hidden(all[t + 2]);
        if (isHidden && part.name != "sheer") continue;  // lists of what one sees through fit the whole part
        triangles.insert(triangles.end(), &all[t], &all[t] + 3);
      }
      part.*count = uint32_t(triangles.size()) - part.*first;
    }
  };
  thinOut(model.indices, &ModelPart::firstIndex, &ModelPart::indexCount);
  thinOut(model.fewer, &ModelPart::firstFewer, &ModelPart::fewerCount);
  std::vector<uint16_t> all;
  all.swap(model.shadow);
  // No rim is kept here: three covered corners are enough to drop a triangle from the shadow.
  for (size_t t = 0; t < all.size(); t += 3)
    if (!covered[all[t]] || !covered[all[t + 1]] || !covered[all[t + 2]])
      model.shadow.insert(model.shadow.end(), &all[t], &all[t] + 3);
}

// The indices stay in their lists, but no part refers to them any more; the orders go too, since
// they list triangles of the emptied parts.
void LeaveOutVeils(Model& worn) {
  for (ModelPart& part : worn.parts)
    if (part.name == "sheer") part.indexCount = part.fewerCount = 0;
  worn.orders.clear();
}
