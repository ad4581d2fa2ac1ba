#include "tools/tailor/head/locks.h"

#include <cmath>

void AddLocks(Surface& hair, const Flow& flow, const Words& words, bool under) {
  int count = int(words.Number("locks", 17)) - (under ? 6 : 0);
  float wave = words.Number("wave", 5), curl = words.Number("curl", 0), pitch = words.Number("pitch", 95),
        leaf = words.Number("leaf", .66f), blunt = words.Number("blunt", 0),
        overlap = words.Number("overlap", 1.45f), from_ = words.Number("from", 0),
        to_ = words.Number("to", 1), bend = words.Number("bend", 16), depth = words.Number("depth", 7),
        ragged = words.Number("ragged", .1f), chaos = words.Number("chaos", .5f),
        turn = words.Number("turn", 0);
  // Combed back from her forehead, each strand begins round, or the hairline would be that of a cap.
  const float rootEnds = words.Has("tie") && !words.Has("crop") ? .016f : 0;
  std::vector<float> edges{0};
  for (int i = 0; i < count; ++i)
    edges.push_back(edges.back() + 1 + (words.Has("gather") ? 0.f : .32f * Noise(i + (under ? 50 : 0))));
  for (int i = 0; i < count; ++i) {
    float from = edges[size_t(i)] / edges.back(), to = edges[size_t(i) + 1] / edges.back();
    float centre = (from + to) / 2, half = (to - from) / 2, length = flow.Length(centre);
    float ends = (under ? .95f : 1 - ragged * (.5f + .5f * Noise(i + 20))) * to_,
          lift = under ? -7 : (words.Has("tie") ? .5f : 1.6f) * Noise(i + 9);  // combed back they lie close
    const float tip = std::min(glm::mix(26.f, 5.f, blunt), .05f * length);
    const int rows = under ? 18 : int(words.Number("rows", 28)), columns = under || words.Has("tie") ? 5 : 7;
    Surface lock = Sheet(rows, columns, false, [&](int row, int column) {
      float step = float(row) / float(rows - 1), across = float(column) / float(columns - 1) * 2 - 1;
      // Rows are closer at the tip, which is round: strands in the middle are the longest.
      float way = (from_ + (1 - from_) * step * (1.18f - .18f * step)) * ends;
      way -= tip / length * across * across * Ramp(.6f, 1, step);
      way += rootEnds * across * across * (1 - way);
      float free = Ramp(.25f, .8f, way), end = Ramp(.62f, 1.f, way / ends);
      float last = std::max(0.f, (way / ends - leaf) / (1 - leaf));  // ends like leaves, all a little bent
      float wide = half * glm::mix(1.12f, overlap, end) * (under ? 1.15f : 1.f) *
                   std::max(.03f, glm::mix(std::pow(1 - std::pow(last, 1.7f), .8f),
                                           std::sqrt(std::max(0.f, 1 - std::pow(last, 9.f) * .5f)), blunt));
      float swing = way * length / pitch * 2 * pi + Noise(i) * chaos;
      const float sway = (wave + curl) * free * std::sin(swing) / 620 +
                         bend * last * last * (.7f + .5f * Noise(i + 70)) * (centre < .5f ? 1.f : -1.f) / 620;
      float share = flow.Within(centre + sway - wide, centre + sway + wide, across * .5f + .5f);
      share = flow.Kept(share, centre);
      vec3 up = flow.Up(share, way);
      float round = across * across;
      vec3 p = flow(share, way) + up * (lift * Ramp(0, .2f, way + (under ? .2f : 0)) -
                                        depth * glm::mix(.22f, 1.f, Ramp(.1f, .7f, way)) * round);
      p += up * (curl * .8f * free * std::cos(swing) - turn * std::pow(way / ends, 4.f));
      SurfaceVertex vertex;
      vertex.position = p;
      vertex.cloth = {across * half * 560 + float(i) * 61, way * length};
      // Dark creases and roots, and the ring of light that combed hair has.
      float ring = std::exp(-std::pow((p.y - 1222 - 5 * Noise(i + 3)) / 13, 2.f)) * Ramp(.08f, .2f, way);
      vertex.streak =
          under ? -.6f
                : -.55f * round * round - .3f * Ramp(.07f, 0, way) + .75f * ring * (1 - round) - .25f * end;
      if (under) vertex.open = .1f;  // no light from the window gets there
      return vertex;
    });
    // Faces look away from the head.
    vec3 sum(0);
    for (SurfaceVertex& vertex : lock.vertices) sum += vec3(glm::dot(vertex.normal, flow.Up(centre, .4f)));
    if (sum.x < 0) {
      for (size_t t = 0; t + 2 < lock.indices.size(); t += 3)
        std::swap(lock.indices[t + 1], lock.indices[t + 2]);
      SmoothNormals(lock);
    }
    hair.Add(lock);
  }
}

// Corkscrews around the way that strands take.
void AddRinglets(Surface& hair, const Flow& flow, const Words& words) {
  int count = int(words.Number("ringlets", 15));
  float size = words.Number("curl", 13), pitch = words.Number("pitch", 40),
        begins = words.Number("begins", .36f), ragged = words.Number("ragged", .1f);
  for (int layer = 0; layer < 2; ++layer)
    for (int i = 0; i < count; ++i) {
      float share = (float(i) + .5f + (layer ? .5f : 0.f) + .2f * Noise(i + layer * 60)) /
                    (float(count) + (layer ? 1.f : 0.f));
      float length = flow.Length(share),
            to = 1 - ragged * (.5f + .5f * Noise(i + 31 + layer * 40)) - (layer ? .05f : 0.f),
            from = begins + .04f * Noise(i + 80);
      float turns = length * (to - from) / pitch, begin = Noise(i + 11) * 3, hand = share < .5f ? 1.f : -1.f,
            thick = size * (1 + .15f * Noise(i + 5));
      auto centre = [&](float step) {
        float way = from + (to - from) * step, angle = begin + hand * step * turns * 2 * pi,
              reach = thick * .62f * Ramp(-.02f, .3f, step) * glm::mix(1.f, .7f, step);
        vec3 up = flow.Up(share, std::min(way, .97f)),
             along = glm::normalize(flow(share, std::min(1.f, way + .02f)) - flow(share, way - .02f) +
                                    vec3(0, -1e-4f, 0));
        vec3 side = glm::normalize(glm::cross(along, up));
        return flow(share, way) + up * glm::mix(-16.f, layer ? -9.f : 2.f, Ramp(0, .22f, step)) +
               (up * std::cos(angle) + side * std::sin(angle)) * reach;
      };
      const int rows = int(turns * 7.5f) + 4, columns = 7;
      Surface lock = Sheet(rows, columns, true, [&](int row, int column) {
        float step = float(row) / float(rows - 1), angle = -float(column) / columns * 2 * pi;
        vec3 p = centre(step), along = glm::normalize(centre(step + .012f) - centre(step - .012f));
        vec3 out = glm::normalize(flow.Up(share, .6f)), side = glm::normalize(glm::cross(along, out));
        out = glm::cross(side, along);
        float radius = thick * .74f * std::sqrt(Ramp(-.01f, .16f, step)) * glm::mix(1.f, .62f, step * step) *
                       std::sqrt(std::max(.01f, 1 - std::pow(std::max(0.f, (step - .9f) / .1f), 2.f)));
        SurfaceVertex vertex;
        vertex.position = p + (side * std::cos(angle) * 1.12f + out * std::sin(angle) * .8f) * radius;
        vertex.cloth = {float(column) * 13 + float(i) * 61, step * length};
        vertex.streak = .42f * std::cos(begin + hand * step * turns * 2 * pi) - (layer ? .3f : 0.f);
        return vertex;
      });
      vec3 axis = centre(.5f);
      float sum = 0;
      for (const SurfaceVertex& vertex : lock.vertices)
        if (std::abs(vertex.position.y - axis.y) < 14)
          sum += glm::dot(vertex.normal, vertex.position - centre(.5f + 0));
      if (sum < 0) {
        for (size_t t = 0; t + 2 < lock.indices.size(); t += 3)
          std::swap(lock.indices[t + 1], lock.indices[t + 2]);
        SmoothNormals(lock);
      }
      hair.Add(lock);
    }
}
