/*
 * Builds thin solids from a line of words: a plate cut along an outline, a sheet that may be waved
 * and tied, and a leaf in two halves. Cut fills its front by cutting ears and then sets a rim
 * around it; Sheet and Leaf describe their surface as a function which AddGrid samples. Triangles
 * of a flat front have to come first, because frontEnds marks where they stop and FrontOf reads
 * from the start.
 */
#include <algorithm>

#include "tools/joiner/solid.h"

static float Area(vec2 a, vec2 b, vec2 c) { return (b.x - a.x) * (c.y - a.y) - (b.y - a.y) * (c.x - a.x); }

// Cuts ears off an outline that runs counter-clockwise.
static std::vector<uint32_t> Fill(const std::vector<vec2>& outline) {
  std::vector<uint32_t> left(outline.size()), triangles;
  for (uint32_t i = 0; i < left.size(); ++i) left[i] = i;
  while (left.size() > 2) {
    size_t n = left.size(), best = n, flat = n;
    float bestShape = -1;
    for (size_t i = 0; i < n; ++i) {
      vec2 a = outline[left[(i + n - 1) % n]], b = outline[left[i]], c = outline[left[(i + 1) % n]];
      float area = Area(a, b, c);
      if (std::abs(area) < 1e-3f) flat = i;
      if (area <= 0) continue;
      bool free = std::ranges::none_of(left, [&](uint32_t k) {
        vec2 p = outline[k];
        return p != a && p != b && p != c && Area(a, b, p) >= 0 && Area(b, c, p) >= 0 && Area(c, a, p) >= 0;
      });
      // Area against the squared length of the cut: a corner of 1 by 1 gives 1 / (2 + 1) = .33,
      // one of 10 by .1 about .01.
      float shape = area / (glm::dot(a - c, a - c) + 1);  // no needles
      if (free && shape > bestShape) bestShape = shape, best = i;
    }
    // Such a corner leaves without a triangle, before an ear is cut. Doubled points go the same
    // way, as their area is 0.
    if (flat < n) {  // lies on the line between its neighbours
      left.erase(left.begin() + std::ptrdiff_t(flat));
      continue;
    }
    if (best == n) break;
    for (size_t i : {best + n - 1, best, best + 1}) triangles.push_back(left[i % n]);
    left.erase(left.begin() + std::ptrdiff_t(best));
  }
  return triangles;
}

Solid Cut(const Words& words) {
  // `soft` is at most 2/5 of the thickness, so thick - soft stays above 0: 2 gives .7, 1 gives .4.
  // Bends are rounded a little wider than that, so a right angle still has an arc after the front
  // moves in by `soft`.
  float thick = words.Number("thick", 2), soft = std::min(.7f, thick * .4f);
  std::vector<LinePoint> line = RoundedLine(LineOf(words, "-20,0 20,0 20,40 -20,40", false), 2,
                                            words.Number("round", 1), true, soft * 1.05f);
  float area = 0;
  for (size_t i = 0; i < line.size(); ++i)
    area += Area({0, 0}, line[i].position, line[(i + 1) % line.size()].position);
  // `out` below is the way turned to the right, which leads outwards only on a counter-clockwise
  // line: (1, 0) along the foot gives (0, -1).
  if (area < 0) {
    std::ranges::reverse(line);
    for (LinePoint& point : line) point.way = -point.way;
  }
  Solid solid;
  std::vector<vec2> outline;
  for (const LinePoint& point : line) {
    if (!point.isBend) continue;
    vec2 out(point.way.y, -point.way.x), p = vec2(point.position) - out * soft;
    outline.push_back(p);
    solid.corners.push_back({{p, thick}, {0, 0, 1}, p});
  }
  // Fill gives numbers within the outline. They fit the solid because it holds just these corners
  // so far.
  solid.triangles = Fill(outline);
  solid.frontEnds = uint32_t(solid.triangles.size());
  // One column more than there are points: the last repeats the first and closes the rim.
  AddGrid(solid, 3, int(line.size()) + 1, [&](int row, int column) {
    const LinePoint& p = line[size_t(column) % line.size()];
    vec2 out(p.way.y, -p.way.x), at = vec2(p.position) - (row == 2 ? out * soft : vec2(0));
    float depth[] = {0, thick - soft, thick};
    return Corner{{at, depth[row]}, row == 2 ? vec3(0, 0, 1) : vec3(out, 0), at};
  });
  vec2 low(1e9f);  // cloth begins at the lower left
  for (const LinePoint& point : line) low = glm::min(low, vec2(point.position));
  for (Corner& corner : solid.corners) corner.cloth -= low;
  return solid;
}

Solid Sheet(const Words& words) {
  vec3 size = Three(words, "size", {60, 60, 0});
  std::vector<float> wave = words.Numbers("wave"),
                     tie = words.Numbers("tie");  // depth,count; height,share,side
  int columns = 1, rows = 1;
  if (wave.size() > 1) columns = int(wave[1] * 6), rows = tie.size() > 1 ? 9 : 2;
  Solid solid;
  solid.hasTwoSides = true;
  auto at = [&](vec2 t) {
    vec3 p((t.x - .5f) * size.x, t.y * size.y, 0);
    if (wave.size() > 1) {
      float phase = t.x * wave[1] * 2 * pi + std::sin(t.x * 9) * .6f;
      p.z = wave[0] * std::sin(phase) * (1 - .35f * t.y);
    }
    if (tie.size() > 1) {
      // The pull is 1 at the tie and fades faster below it than above: a fifth of the height away
      // it is .41 below and .70 above.
      float near = (p.y - tie[0]) / size.y, pull = std::exp(-near * near * (near > 0 ? 9.f : 22.f));
      float aim = (tie.size() > 2 ? tie[2] : 0) * size.x / 2;
      p.x = glm::mix(p.x, aim + (p.x - aim) * tie[1], pull);
      p.z *= 1 + pull * .5f;
    }
    return p;
  };
  AddGrid(solid, rows + 1, columns + 1, [&](int row, int column) {
    vec2 t(float(column) / float(columns), float(row) / float(rows));
    vec3 p = at(t), n = glm::cross(at(t + vec2(.002f, 0)) - p, at(t + vec2(0, .002f)) - p);
    return Corner{p, glm::normalize(n), t * vec2(size)};
  });
  if (wave.empty()) solid.frontEnds = uint32_t(solid.triangles.size());
  return solid;
}

Solid Leaf(const Words& words) {
  vec3 size = Three(words, "size", {50, 18, 0});
  float bend = glm::radians(words.Number("bend", 50)), fold = words.Number("fold", .35f),
        stalk = words.Number("stalk", 0);
  float widest = words.Number("widest", .45f);
  const int parts = size.x * size.y > 200 ? 8 : 5;
  Solid solid;
  solid.hasTwoSides = true;
  auto at = [&](float t, float side) {
    float angle = bend * t, shape = t < widest ? t / widest : (1 - t) / (1 - widest);
    float wide = std::pow(std::sin(shape * pi / 2), .75f) * size.y / 2;
    vec3 p =
        bend > .01f ? vec3(0, std::sin(angle), 1 - std::cos(angle)) / bend * size.x : vec3(0, t * size.x, 0);
    vec3 in(0, std::sin(angle), -std::cos(angle));  // the upper side of the leaf
    return p * 1.f + vec3(side * wide, 0, 0) - in * std::abs(side) * wide * -fold + vec3(0, stalk, 0);
  };
  // Each half has its own corners along the middle, so the fold stays a crease in the light.
  for (float half : {-1.f, 1.f}) {
    AddGrid(solid, parts + 1, 2, [&](int row, int column) {
      // Rows lie closer at foot and tip: of 8 parts the first is .04 long, the middle ones .19.
      // The normal is taken between .08 and .9, since the width is 0 at the ends and the cross
      // product would vanish.
      float t = .5f - .5f * std::cos(pi * float(row) / float(parts)),
            side = half < 0 ? float(column) - 1 : float(column), m = glm::clamp(t, .08f, .9f);
      vec3 middle = at(m, 0), n = glm::cross(at(m, half) - middle, at(m + .02f, 0) - middle) * half;
      return Corner{at(t, side), glm::normalize(n), {side * size.y / 2, t * size.x}};
    });
  }
  if (stalk > 0) {
    AddGrid(solid, 2, 2, [&](int row, int column) {
      return Corner{{(float(column) - .5f) * .9f, row ? stalk + 2 : 0, 0}, {0, 0, 1}, {}};
    });
  }
  return solid;
}
