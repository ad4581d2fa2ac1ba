/*
 * Measures how wide and deep the dressed figure is at 28 heights and stores it in her stature.
 * Arms are left out, and what hangs over them counts for the width but not for the depth.
 */
#include "game/characters/figure/girth.h"

#include <algorithm>

#include "game/characters/figure/pressed_cloth.h"

// What hangs over her arms.
static std::vector<bool> CapeOf(const Model& cloth) {
  const auto isOverArm = [](const ModelVertex& vertex) {
    return vertex.bone[0] == CapeL || vertex.bone[0] == CapeR;
  };
  std::vector<bool> isCape(cloth.vertices.size());
  if (std::ranges::none_of(cloth.vertices, isOverArm)) return isCape;
  const std::vector<std::size_t> pieceOf = PiecesOf(cloth);
  // One vertex over an arm marks its whole piece. The flag is kept at the index that PiecesOf
  // gives, and the next loop overwrites the same list, so that index must belong to the piece
  // itself.
  for (std::size_t i = 0; i < isCape.size(); ++i)
    if (isOverArm(cloth.vertices[i])) isCape[pieceOf[i]] = true;
  for (std::size_t i = 0; i < isCape.size(); ++i) isCape[i] = isCape[pieceOf[i]];
  return isCape;
}

void MeasureGirth(Stature& stature, const std::vector<Model>& models) {
  constexpr float slice = 50;
  std::array<Vector2, 28> low{}, high{};
  for (const Model& model : models) {
    const std::vector<bool> isCape = CapeOf(model);
    for (std::size_t vertexAt = 0; vertexAt < isCape.size(); ++vertexAt) {
      const ModelVertex& vertex = model.vertices[vertexAt];
      const int bone = vertex.bone[0];
      const bool isOfArm = (bone >= ClavicleL && bone < ThighL) || (bone >= ClavicleR && bone < ThighR);
      if (isOfArm) continue;
      // Rounds to the nearest slice: 632 / 50 + .5 is 13.14, so slice 13.
      const auto i = std::size_t(std::clamp(vertex.position[1] / slice + .5f, 0.f, 27.f));
      high[i].x = std::max(high[i].x, std::abs(vertex.position[0]));
      if (isCape[vertexAt]) continue;  // it keeps her elbows off; her hands come out of it
      low[i].y = std::min(low[i].y, vertex.position[2]);
      high[i].y = std::max(high[i].y, vertex.position[2]);
    }
  }
  // Depths from -60 to 100 give half a depth of 80 around 20.
  for (std::size_t i = 0; i < high.size(); ++i)
    stature.girth[i] = {high[i].x, (high[i].y - low[i].y) / 2, (high[i].y + low[i].y) / 2};
}
