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
  const bool isPlump = !under && words.Has("plump");  // ends full and round, below her chin
  // Combed back from her forehead, each strand begins round, or the hairline would be that of a cap.
  const bool isCombed = words.Has("tie") && !words.Has("crop") && !under;
  const float rootEnds = words.Has("tie") && !words.Has("crop") ? .016f : 0;
  std::vector<float> edges{0};
  for (int i = 0; i < count; ++i)
    edges.push_back(edges.back() + 1 + (words.Has("gather") ? 0.f : .32f * Noise(i + (under ? 50 : 0))));
  for (int i = 0; i < count; ++i) {
    float from = edges[size_t(i)] / edges.back(), to = edges[size_t(i) + 1] / edges.back();
    float centre = (from + to) / 2, half = (to - from) / 2, length = flow.Length(centre);
    float ends = (under ? .95f : 1 - ragged * (.5f + .5f * Noise(i + 20))) * to_,
          lift = under ? -7 : (words.Has("tie") ? .5f : 1.6f) * Noise(i + 9);
    if (isCombed) lift = 0, ends = to_;  // side by side: sheets that cross each other do so in saw teeth
    const float tip = std::min(glm::mix(26.f, 5.f, blunt), .05f * length) * (isPlump ? 0.f : 1.f);
    const float breadth = glm::distance(flow(centre - half, .45f), flow(centre + half, .45f)) / 2;
    const auto last = [&](float way) { return std::max(0.f, (way / ends - leaf) / (1 - leaf)); };
    const float outwards = centre < .5f ? 1.f : -1.f;
    const auto swing = [&](float way) {  // plump locks end where they swing outwards
      const float turns = way * length / pitch * 2 * pi + Noise(i) * chaos;
      return isPlump ? 1.2f - (ends - way) * length / pitch * 2 * pi + .6f * Noise(i) * chaos : turns;
    };
    const auto sway = [&](float way) {  // how far it leaves its place beside the others
      return (wave + curl) * Ramp(.25f, .8f, way) * std::sin(swing(way)) * (isPlump ? outwards : 1) +
             bend * last(way) * last(way) * (.7f + .5f * Noise(i + 70)) * outwards;
    };
    // Below her chin a plump lock hangs by itself: along its middle strand, without the small bends of that.
    const auto spine = [&](float way) {
      vec3 sum(0);
      for (int k = -4; k <= 4; ++k) sum += flow(centre, way + std::min(.03f, (1 - way) / 4) * float(k)) / 9.f;
      const vec3 out = glm::normalize(vec3(sum.x, 0, sum.z + 30));
      return sum + vec3(out.z, 0, -out.x) * sway(way) * -1.f + out * (lift - turn * last(way) * last(way));
    };
    const int rows = under ? 18 : int(words.Number("rows", 28)),
              columns = under || (words.Has("tie") && !isCombed) ? 5 : 7;
    Surface lock = Sheet(rows, columns, false, [&](int row, int column) {
      float step = float(row) / float(rows - 1), across = float(column) / float(columns - 1) * 2 - 1;
      const bool isTucked = isCombed && (column == 0 || column == columns - 1);  // below the next one
      if (isCombed) across = glm::clamp(across * 1.5f, -1.f, 1.f);
      // Rows are closer at the tip, which is round: strands in the middle are the longest.
      float way = (from_ + (1 - from_) * step * (1.18f - .18f * step)) * ends;
      if (isPlump) {
        constexpr int cap = 7;  // rows of its round end
        const int whole = rows - cap;
        way = ends * (row < whole ? leaf * float(row) / float(whole)
                                  : glm::mix(leaf, 1.f, std::sin(float(row - whole) / (cap - 1) * pi / 2)));
      }
      way -= tip / length * across * across * Ramp(.6f, 1, step);
      way += rootEnds * across * across * (1 - way);
      float free = Ramp(.25f, .8f, way), end = Ramp(.62f, 1.f, way / ends);
      const float leafy = std::pow(1 - std::pow(last(way), 1.7f), .8f),
                  cut = std::sqrt(std::max(0.f, 1 - std::pow(last(way), 9.f) * .5f)),
                  rounded = std::sqrt(1 - last(way) * last(way));
      const float shape = glm::mix(1.12f, overlap, end) *
                          std::max(.03f, isPlump ? rounded : glm::mix(leafy, cut, blunt));
      const float wide = half * (isTucked ? 1.2f : isCombed ? 1.f : under ? shape * 1.15f : shape);
      const float aside = sway(way) / 620;
      float share = flow.Within(centre + aside - wide, centre + aside + wide, across * .5f + .5f);
      share = flow.Kept(share, centre);
      vec3 up = flow.Up(share, way);
      float round = across * across;
      vec3 p = flow(share, way) + up * (lift * Ramp(0, .2f, way + (under ? .2f : 0)) -
                                        depth * glm::mix(.22f, 1.f, Ramp(.1f, .7f, way)) * round);
      if (isTucked) p -= up * 4.f;
      p += up * (curl * .8f * free * std::cos(swing(way)) - turn * std::pow(way / ends, 4.f));
      if (isPlump) {
        const vec3 middle = spine(way), out = glm::normalize(vec3(middle.x, 0, middle.z + 30)),
                   along = glm::normalize(spine(way + .01f) - spine(way - .01f) + vec3(0, -.1f, 0));
        const vec3 own = middle + glm::cross(along, out) * across * breadth * shape - out * depth * round;
        p = glm::mix(p, own, Ramp(.4f, .62f, way));
      }
      SurfaceVertex vertex;
      vertex.position = p;
      vertex.cloth = {across * half * 850 + float(i) * 61, way * length};
      // Dark creases and roots, and the ring of light that combed hair has.
      float ring = std::exp(-std::pow((p.y - 1222 - 5 * Noise(i + 3)) / 13, 2.f)) * Ramp(.08f, .2f, way);
      vertex.streak =
          under ? -.6f
                : -.55f * round * round - .3f * Ramp(.07f, 0, way) + .75f * ring * (1 - round) - .25f * end;
      if (under) vertex.open = .1f;  // no light from the window gets there
      if (!under)
        vertex.edge = std::max(Ramp(ends - glm::mix(15.f, 8.f, blunt) / length, ends, way),
                               rootEnds > 0 ? Ramp(12 / length, 0, way) : 0.f);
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
