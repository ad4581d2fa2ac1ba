#include <cmath>

#include "tools/tailor/head/locks.h"

// Corkscrews around the way that strands take: tubes that wind around it, so thick that each turn rests on the last.
void AddRinglets(Surface& hair, const Flow& flow, const Words& words) {
  const int count = int(words.Number("ringlets", 15));
  const float size = words.Number("curl", 13), pitch = words.Number("pitch", 40),
              begins = words.Number("begins", .36f), ragged = words.Number("ragged", .1f);
  for (int i = 0; i < 2 * count; ++i) {
    const bool isInner = i >= count;
    const float share =
        (float(i % count) + (isInner ? 1.f : .5f) + .2f * Noise(i)) / (float(count) + isInner);
    const float from = begins + .04f * Noise(i + 80),
                to = 1 - ragged * (.5f + .5f * Noise(i + 31)) - (isInner ? .06f : 0.f),
                turns = flow.Length(share) * (to - from) / pitch, begin = Noise(i + 11) * 3,
                hand = share < .5f ? 1.f : -1.f, thick = size * (1 + .12f * Noise(i + 5));
    const auto angleAt = [&](float step) { return begin + hand * step * turns * 2 * pi; };
    const auto spine = [&](float step) {  // without the small bends of the strands
      vec3 sum(0);
      for (int k = -2; k <= 2; ++k)
        sum += flow(share, from + (to - from) * (step * .9f + .05f * float(k + 1))) / 5.f;
      return sum;
    };
    const auto centre = [&](float step) {
      const vec3 middle = spine(step), out = glm::normalize(vec3(middle.x, 0, middle.z + 30)),
                 side(out.z, 0, -out.x);
      const float angle = angleAt(step), reach = thick * .62f * Ramp(0, .3f, step);
      return middle + out * glm::mix(-16.f, isInner ? -12.f : 2.f, Ramp(0, .22f, step)) +
             (out * std::cos(angle) + side * std::sin(angle)) * reach;
    };
    constexpr int ringsOfATurn = 8;
    const int rings = int(turns * (isInner ? 5 : ringsOfATurn)) + 5, columns = isInner ? 4 : 5;
    Surface lock = Sheet(rings, columns, true, [&](int ring, int column) {
      // Closer rings at the end, which is round.
      const float step = float(ring) / float(rings - 1), angle = -float(column) / float(columns) * 2 * pi;
      const vec3 middle = centre(step), along = glm::normalize(centre(step + .01f) - centre(step - .01f)),
                 side = glm::normalize(glm::cross(vec3(middle.x, 0, middle.z + 30), along)),
                 out = glm::cross(along, side);
      const float end = std::max(0.f, (step - .93f) / .07f);
      const float radius = .72f * thick * std::sqrt(Ramp(-.01f, .12f, step)) * glm::mix(1.f, .82f, step) *
                           std::sqrt(std::max(.01f, 1 - end * end));
      SurfaceVertex vertex;
      vertex.position = middle + (side * std::cos(angle) + out * std::sin(angle)) * radius;
      vertex.cloth = {float(column) * 13 + float(i) * 61, step * flow.Length(share)};
      vertex.streak = std::sin(-angle - angleAt(step) + 1.6f) - (isInner ? .4f : 0.f);
      return vertex;
    });
    hair.Add(lock);
  }
}
