#include "tools/tailor/head/flow.h"

#include <cmath>

#include "tools/tailor/body/body.h"

float Noise(int i) {
  const float x = std::sin(float(i) * 127.1f + 3.7f) * 43758.547f;
  return (x - std::floor(x)) * 2 - 1;
}

static vec3 Arc(vec3 a, vec3 b, float t) {  // along the sphere
  a = glm::normalize(a), b = glm::normalize(b);
  const float angle = std::acos(glm::clamp(glm::dot(a, b), -1.f, 1.f));
  if (angle < 1e-3f) return a;
  return (a * std::sin((1 - t) * angle) + b * std::sin(t * angle)) / std::sin(angle);
}

Flow Flow::Tied(const Words& words, vec3 knot) {
  const float volume = words.Number("volume", 11), crop = words.Number("crop", 0),
              sweep = words.Number("sweep", 0);
  Flow flow;
  flow.closed_ = true;
  flow.length_.assign(around, crop > 0 ? 170 : 150);
  Parallel(around, [&](size_t i) {
    const float phi = (float(i) / (around - 1) * 2 - 1) * pi, side = std::abs(phi) * 180 / pi;
    float height = 0;  // of the hairline there, on the sphere
    for (int pass = 0; pass < 6; ++pass) {
      const float beside =
          std::sin(std::min(std::abs(phi), 1.45f)) * std::sqrt(1 - height * height) * skullRadius.x;
      height = (Hairline(beside) + 4 - headMiddle.y) / skullRadius.y;
    }
    const float neck = side < 150 ? glm::mix(-.42f, -.84f, Ramp(84, 150, side)) : -.84f;
    if (crop == 0) height -= .2f * Ramp(46, 70, side);  // down to her ears
    height = glm::mix(height, neck, Ramp(78, 100, side));
    if (crop > 0) {
      const float swept = 1 + .6f * std::sin(phi) * (sweep < 0 ? -1.f : 1.f);
      height -= crop * glm::mix(1.f, .3f, Ramp(62, 100, side)) * swept;
    }
    const float ring = std::sqrt(1 - height * height), turned = phi + sweep * Ramp(80, 20, side);
    const vec3 edge(std::sin(turned) * ring, height, std::cos(turned) * ring);
    for (int k = 0; k < along; ++k) {
      const float way = float(k) / (along - 1);
      const vec3 unit = crop > 0 ? Arc(knot, edge, way) : Arc(edge, knot, way);
      const float lift = crop > 0
                             ? 3 + volume * Ramp(-.1f, .3f, way) * glm::mix(1.f, .35f, Ramp(.55f, 1, way))
                             : 1 + (volume + 10 * Ramp(.3f, .9f, unit.y)) * Ramp(-.05f, .42f, way);
      flow.At(int(i), k) = OnHead(unit, lift);
    }
  });
  return flow;
}

Flow Flow::Fringe(const Words& words) {
  const float low = words.Number("fringe", .14f), part = words.Number("part", 0),
              curtain = words.Number("curtain", 0);
  Flow flow;
  flow.length_.assign(around, 95);
  for (int i = 0; i < around; ++i) {
    const float side = float(i) / (around - 1) * 2 - 1, phi = side * 1.06f;
    for (int k = 0; k < along; ++k) {
      const float way = float(k) / (along - 1);
      const vec3 root = glm::normalize(vec3(part + phi * .42f, .93f, .26f));
      // Opens like a curtain.
      const float bend = phi + curtain * (side > 0 ? 1.f : -1.f) * std::pow(way, 1.6f) * (1 - std::abs(side));
      const float down = low - (.1f + curtain * .45f) * phi * phi - .2f * std::pow(std::abs(side), 5.f);
      const vec3 end = glm::normalize(vec3(std::sin(bend), down, std::cos(bend)));
      const float lift = glm::mix(3.f, 11.f, Ramp(0, .3f, way)) + 8 * std::sin(way * pi * .9f) - 4 * way -
                         5 * std::pow(std::abs(side), 4.f);
      flow.At(i, k) = OnHead(Arc(root, end, way), lift);
    }
  }
  return flow;
}

Flow Flow::Falling(const Words& words) {
  const float part = words.Number("part", .3f), open = words.Number("open", 62),
              length = words.Number("length", 240), volume = words.Number("volume", 24),
              flare = words.Number("flare", 0), front = words.Number("front", 0),
              round = words.Number("round", 0), sweep = words.Number("sweep", .16f),
              full = words.Number("full", 9), shoulder = words.Number("shoulder", 0);
  const std::vector<float> gather = words.Numbers("gather");
  Flow flow;
  flow.gathered_ = gather.size() > 2;
  Parallel(around, [&](size_t i) {
    // From the right edge of the face round the back to the left one: 0 is her face, +90 her left ear.
    float phi = -open - float(i) / (around - 1) * (360 - 2 * open);
    if (phi < -180) phi += 360;
    const float side = std::abs(phi), radians = phi * pi / 180;
    const vec3 hairline(part, .52f, .85f), crown(part * .4f, .97f, -.25f);
    const float back = glm::clamp((side - open) / (125 - open), 0.f, 1.f);
    const float parted =
        flow.gathered_ ? .4f : 1 - .5f * back * back;  // the parting closes towards the crown
    vec3 root = Arc(hairline, crown, back);
    root.x += phi < 0 ? -.006f : .006f;
    vec3 ear(std::sin(radians), -.05f, std::cos(radians)), tie(0);
    if (flow.gathered_) {  // parted down to her neck, and combed from there to both sides
      tie = {phi < 0 ? -gather[0] : gather[0], gather[1], gather[2]};
      root = Arc(root, {phi < 0 ? -.008f : .008f, -.72f, -.69f}, Ramp(95, 180, side));
      ear = glm::mix(ear, glm::normalize(tie - headMiddle), Ramp(90, 140, side));
    }
    const bool heavy = phi * part < 0;  // the side that the hair is combed over to
    constexpr float over = 165;         // on the head, before it falls
    const float fall = length * (flow.gathered_ ? Ramp(140, 90, side) : 1) + round * Ramp(100, 180, side) -
                       shoulder * Bump(side, 108, 24);
    flow.length_[i] = over + std::max(0.f, fall);
    for (int k = 0; k < along; ++k) {
      const float way = flow.length_[i] * float(k) / (along - 1), on = std::min(way / over, 1.f),
                  down = way - over * on;
      vec3 unit = Arc(root, ear, on);
      const float forward = sweep * std::sin(on * pi) * Ramp(open + 40, open, side) * (heavy ? 1.f : .35f);
      unit = glm::normalize(unit + vec3(0, -.35f, 1) * forward);
      const float lift = volume * glm::mix(1.f, glm::mix(.6f, 1.f, Ramp(0, .85f, on)), parted) *
                         glm::mix(.22f, 1.f, Ramp(open, open + 34, side));
      vec3 p = OnHead(unit, lift);
      p.y += full * Ramp(.3f, 1.f, unit.y) * glm::mix(1.f, Ramp(0, .12f, on), parted) - down;
      const float hang = Ramp(0, 190, down);
      p.z = headMiddle.z + (p.z - headMiddle.z) * glm::mix(1.f, .66f, hang * Ramp(90, 130, side));
      p.x *= 1 + flare * Ramp(20, 200, down);
      p.z += front * hang * Ramp(100, 80, side);
      if (flow.gathered_) {
        p = glm::mix(p, tie + (p - tie) * .12f, Ramp(.42f, 1.f, float(k) / (along - 1)));
      }
      flow.At(int(i), k) = p;
    }
  });
  flow.Comb(6 + int(words.Number("calm", 0)));
  if (!flow.gathered_) flow.Trim();
  return flow;
}

// Moves a point out of a solid, so far that `room` lies between.
static vec3 OutOf(const Field& solid, vec3 p, float room, float reach) {
  const float near = solid(p);
  if (near >= room) return p;
  return p + glm::normalize(Gradient(solid, p, reach) + vec3(0, 0, 1e-5f)) * (room - near) * .8f;
}

void Flow::Comb(int times) {
  const Field head = [](vec3 q) { return Skull(q); }, body = [](vec3 q) { return Body(q, .4f); };
  for (int pass = 0; pass < times; ++pass) {
    const std::vector<vec3> before = at_;
    auto was = [&](int i, int k) { return before[size_t(i * along + k)]; };
    Parallel(around, [&](size_t task) {
      const int i = int(task);
      const bool isAtParting = gathered_ && std::abs(i - around / 2) < 2;
      for (int k = 1; k < along; ++k) {
        vec3 p = k + 1 < along ? glm::mix(was(i, k), (was(i, k - 1) + was(i, k + 1)) / 2.f, .5f) : was(i, k);
        if (i > 0 && i + 1 < around && !isAtParting)
          p = glm::mix(p, (was(i - 1, k) + was(i + 1, k)) / 2.f, .25f);
        if (gathered_) {
          p = OutOf(head, p, 5 + 9 * std::sin(float(k) / (along - 1) * pi), 2);
        } else if (p.y < 1060) {
          // Long hair slips before her shoulders or behind them. Sleeves need more room.
          const float room = 19 + 25 * Ramp(62, 94, std::abs(p.x)) * Ramp(900, 940, p.y), near = body(p);
          if (near < room) p.z += (room - near) * .8f * (IsInFront(i) ? 1.f : -1.f);
        }
        At(i, k) = p;
      }
    });
  }
}

void Flow::Trim() {
  constexpr float steep = .5f, chin = 1045;  // below it a strand falls at least so much of its way
  constexpr int near = 9;
  std::vector<float> ends(around, 1);
  for (int i = 0; i < around; ++i) {
    for (int k = along / 2; k + 1 < along; ++k) {
      const vec3 way = At(i, k + 1) - At(i, k);
      if (At(i, k).y > chin || -way.y >= steep * glm::length(way)) continue;
      ends[size_t(i)] = float(k) / (along - 1);
      break;
    }
  }
  const std::vector<vec3> whole = at_;
  for (int i = 0; i < around; ++i) {
    float end = 1;
    for (int other = std::max(0, i - near); other <= std::min(around - 1, i + near); ++other) {
      const float away = float(std::abs(other - i)) / near;
      end = std::min(end, glm::mix(ends[size_t(other)], 1.f, away * away));
    }
    length_[size_t(i)] *= end;
    for (int k = 0; k < along; ++k) {
      const float place = float(k) * end;
      const int from = std::min(int(place), along - 2);
      At(i, k) =
          glm::mix(whole[size_t(i * along + from)], whole[size_t(i * along + from + 1)], place - float(from));
    }
  }
}

bool Flow::IsInFront(int i) const {
  const float fromFace = std::min(float(i), float(around - 1 - i)) / (around - 1);
  return fromFace < .2f;
}

vec3 Flow::operator()(float share, float way) const {
  if (closed_) share -= std::floor(share);
  const float x = glm::clamp(share, 0.f, 1.f) * (around - 1), y = glm::clamp(way, 0.f, 1.f) * (along - 1);
  const int i = std::min(int(x), around - 2), k = std::min(int(y), along - 2);
  const float across = x - float(i), down = y - float(k);
  return glm::mix(glm::mix(At(i, k), At(i, k + 1), down), glm::mix(At(i + 1, k), At(i + 1, k + 1), down),
                  across);
}

vec3 Flow::Up(float share, float way) const {
  const Flow& flow = *this;
  const vec3 a = flow(share + .012f, way) - flow(share - .012f, way),
             b = flow(share, way + .02f) - flow(share, way - .02f);
  const vec3 p = flow(share, way);
  vec3 up = glm::cross(a, b);
  if (glm::dot(up, up) < 1e-8f) up = p - headMiddle;
  up = glm::normalize(up);
  const vec3 out(p.x, std::max(0.f, p.y - headMiddle.y), p.z - headMiddle.z);
  return glm::dot(up, out) < 0 ? -up : up;
}

float Flow::Within(float from, float to, float across) const {
  return closed_ ? glm::mix(from, to, across) : glm::mix(std::max(from, 0.f), std::min(to, 1.f), across);
}

float Flow::Kept(float share, float centre) const {
  if (!gathered_) return share;
  return centre < .5f ? std::min(share, .4915f) : std::max(share, .5001f);
}

float Flow::Length(float share) const { return length_[size_t(glm::clamp(share, 0.f, 1.f) * (around - 1))]; }
