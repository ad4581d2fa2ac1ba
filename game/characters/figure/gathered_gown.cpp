/*
 * Narrows a wide gown so that it fits below and under a coat. The constructor measures the coat's
 * hem as an ellipse and the gown in units of it; Gather then moves one vertex at a time. Check
 * `below` first: at 0 nothing was measured, and Gather would narrow even what needs no change.
 */
#include "game/characters/figure/gathered_gown.h"

#include <algorithm>
#include <array>
#include <cmath>
#include <numbers>
#include <ranges>

#include "game/characters/figure/blend.h"

bool HangsOpen(const Model& coat) {
  constexpr float most = 100;
  std::array<float, 8> lowest;  // all round her
  lowest.fill(1300);
  for (const ModelVertex& vertex : coat.vertices) {
    const float turn = std::atan2(vertex.position[0], vertex.position[2]) / std::numbers::pi_v<float>;
    // Straight behind her `turn` can be 1, which gives 8 and wraps to sector 0. A sector without
    // vertices keeps 1300 and so counts as open.
    float& here = lowest[std::size_t((turn + 1) * 4) % lowest.size()];
    here = std::min(here, vertex.position[1]);
  }
  return std::ranges::max(lowest) > std::ranges::min(lowest) + most;
}

GatheredGown::GatheredGown(const Model& gown, float gownHem, const Model& coat, float coatHem) {
  constexpr float least = 30, around = 50, inside = .86f;
  if (gownHem > coatHem - least) return;
  below = coatHem;
  const auto isNearHem = std::views::filter(
      [&](const ModelVertex& vertex) { return std::abs(vertex.position[1] - coatHem) < around; });
  for (const ModelVertex& vertex : coat.vertices | isNearHem) {
    hem_.x = std::max(hem_.x, inside * std::abs(vertex.position[0]));
    hem_.y = std::max(hem_.y, inside * std::abs(vertex.position[2]));
  }
  // Needs the finished hem_, by which WidthAt divides.
  for (const ModelVertex& vertex : gown.vertices | isNearHem) widest_ = std::max(widest_, WidthAt(vertex));
}

float GatheredGown::WidthAt(const ModelVertex& vertex) const {
  return std::hypot(vertex.position[0] / hem_.x, vertex.position[2] / hem_.y);
}

void GatheredGown::Gather(ModelVertex& vertex) const {
  constexpr float legs = .6f;               // keep their room
  constexpr float seam = 60, above = .75f;  // what reaches up under the coat must not come through
  const float width = WidthAt(vertex);
  float narrower = Mix(1, above, Ramp(below, below + seam, vertex.position[1]));
  // Widths from .6 to widest_ are squeezed into .6 to 1: with widest_ 2, a width of 1.3 becomes
  // .8.
  if (width > legs && widest_ > 1)
    narrower *= (legs + (width - legs) * (1 - legs) / (widest_ - legs)) / width;
  vertex.position[0] *= narrower;
  vertex.position[2] *= narrower;
}
