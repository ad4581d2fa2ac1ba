/*
 * Moves each earring forward until it clears the hair around it. Each side is measured and moved
 * alone: the box around its vertices picks the hair beside it, and the foremost of that hair sets
 * the distance.
 */
#include "game/characters/figure/earrings.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/model_file.h"

void HangOverHair(Model& earrings, const Model& hair) {
  constexpr float furthest = 110, beside = 7, room = 8;  // hair is round between its corners
  for (const float side : {-1.f, 1.f}) {
    float low[3] = {INFINITY, INFINITY, INFINITY}, high[3] = {-INFINITY, -INFINITY, -INFINITY};
    for (const ModelVertex& vertex : earrings.vertices) {
      if (vertex.position[0] * side <= 0) continue;
      for (int axis = 0; axis < 3; ++axis) {
        low[axis] = std::min(low[axis], vertex.position[axis]);
        high[axis] = std::max(high[axis], vertex.position[axis]);
      }
    }
    const float middle = (low[2] + high[2]) / 2;
    float front = -INFINITY;
    for (const ModelVertex& vertex : hair.vertices) {
      const float* at = vertex.position;
      if (at[0] < low[0] - beside || at[0] > high[0] + beside || at[1] < low[1] || at[1] > high[1]) continue;
      front = std::max(front, at[2]);
    }
    // Also taken when no hair lies in the box, as front is then still minus infinity.
    if (front < middle) continue;
    // An earring with its middle at 0 and hair reaching to 30 moves by 38; hair at 120 would ask
    // for 128 and gets 110.
    const float forward = std::min(front - middle + room, furthest);
    for (ModelVertex& vertex : earrings.vertices)
      if (vertex.position[0] * side > 0) vertex.position[2] += forward;
  }
}
