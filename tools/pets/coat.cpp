#include "tools/pets/coat.h"

#include "tools/tailor/table/colour.h"

namespace {

float Chance(glm::ivec3 at) {
  auto n = uint32_t(at.x) * 0x8da6b343u ^ uint32_t(at.y) * 0xd8163841u ^ uint32_t(at.z) * 0xcb1ab31fu;
  n = (n ^ n >> 13) * 0x5bd1e995u;
  return float((n ^ n >> 15) & 0xffffu) / 65535.f;
}

float Cloud(vec3 p) {  // soft and random, 0 to 1
  const glm::ivec3 cell(glm::floor(p));
  const vec3 inside = glm::fract(p), t = inside * inside * (3.f - 2.f * inside);
  float sum = 0;
  for (int i = 0; i < 8; ++i) {
    const glm::ivec3 corner(i & 1, i >> 1 & 1, i >> 2);
    const vec3 share = glm::mix(1.f - t, t, vec3(corner));
    sum += share.x * share.y * share.z * Chance(cell + corner);
  }
  return sum;
}

vec3 FurRuns(const FurPart& part, vec3 p) {
  if (part.kind == "head") return glm::normalize(p - vec3(0, 184, 150));
  if (part.kind == "ear") return {0, 1, 0};
  if (part.name == "tail") return {0, .3f, -.95f};
  return part.name == "trunk" ? glm::normalize(vec3(0, -.5f, -1)) : vec3(0, -1, 0);
}

float Band(float x, float at, float halfWidth, float soft = 1) {  // 1 on a line, 0 beside it
  return std::min(halfWidth / soft, 1.f) * Ramp(halfWidth + soft, halfWidth - soft, std::abs(x - at));
}

struct Coat {
  vec3 fur, light, white, nose, eyes, line;
  Eye eye;

  vec4 At(const FurPart& part, vec3 p, vec2 place) const;  // .a: the length of the hair, of 1
  vec4 EyeAt(vec2 place) const;
  vec4 EarAt(vec2 place, float strand) const;
  vec4 HeadAt(vec3 p, float tuft) const;
  vec4 SnoutAt(vec3 p, vec3 colour) const;
  vec3 BodyAt(const FurPart& part, vec3 p, float tuft) const;
};

vec4 Coat::At(const FurPart& part, vec3 p, vec2 place) const {
  if (part.kind == "eye") return EyeAt(place);
  const vec3 runs = FurRuns(part, p);
  float stroke = 0, strand = 0;  // clouds, combed along the fur
  for (int i = -3; i <= 3; ++i) {
    stroke += Cloud((p + runs * (float(i) * 2.4f)) * .42f) / 7;
    strand += Cloud((p + runs * (float(i) * .8f)) * 1.25f) / 7;
  }
  const float tuft = (stroke - .5f) * 2;
  const vec4 colour = part.kind == "head"  ? HeadAt(p, tuft)
                      : part.kind == "ear" ? EarAt(place, strand)
                                           : vec4(BodyAt(part, p, tuft), 1);
  return vec4(vec3(colour) * (1 + tuft * .22f * colour.a),
              colour.a * glm::clamp(.5f + (strand - .5f) * 3.4f, .02f, .98f));
}

vec4 Coat::EarAt(vec2 place, float strand) const {
  const float hollow = -std::cos(place.x * 6.28318f);
  const vec3 pink = glm::mix(nose * .94f, glm::mix(nose, white, .5f), Ramp(1, .55f, hollow));
  const float tufts = Ramp(.62f, .2f, place.y + (strand - .5f) * 1.6f);  // pale hair grows out of it
  const vec3 inside = glm::mix(pink, glm::mix(light, white, .5f), tufts * .85f);
  return vec4(glm::mix(fur, inside, Ramp(.18f, .62f, hollow)), Ramp(.1f, -.3f, hollow));
}

vec4 Coat::HeadAt(vec3 p, float tuft) const {
  const float beside = std::abs(p.x), soft = tuft * 5;
  const float rim = glm::length(vec3(beside, p.y, p.z) - eye.middle) - eye.radius;
  vec3 colour = glm::mix(fur, light, .55f * Ramp(196, 158, p.y) * Ramp(70, 120, p.z));
  if (p.z > 90) colour = glm::mix(colour, light, .11f * Ramp(7, 1.5f, rim));
  // White around the mouth, and up between the eyes.
  const float around = glm::length(vec2(p.x / 37, (p.y - 167) / 19)) * 20 + soft;
  const float muzzle = std::max(Ramp(21, 18.5f, around) * Ramp(105, 122, p.z), Ramp(160, 152, p.y + soft));
  const float wide = glm::mix(15.f, 1.f, glm::clamp((p.y - 182) / 50, 0.f, 1.f));
  const float blaze =
      Ramp(wide + 1.4f, wide - 1.4f, beside + soft * .5f) * Ramp(236, 228, p.y) * Ramp(90, 110, p.z);
  vec4 painted(glm::mix(colour, white, std::max(muzzle, blaze)), 1);
  if (p.z > 110) painted = SnoutAt(p, vec3(painted));
  if (p.z > 90) {
    painted = vec4(glm::mix(vec3(painted), line * .7f, Ramp(1.7f, .7f, rim)), painted.a * Ramp(2, 5, rim));
  }
  return painted;
}

vec4 Coat::SnoutAt(vec3 p, vec3 colour) const {
  const float beside = std::abs(p.x);
  const float blush = glm::length(vec2(beside - 45, (p.y - 174) * 1.3f));
  colour = glm::mix(colour, vec3(.96f, .52f, .46f), .30f * Ramp(13, 0, blush));
  const float wide = glm::mix(1.8f, 8.6f, glm::clamp((p.y - 178.5f) / 8, 0.f, 1.f)) * Ramp(191.5f, 187, p.y);
  const float tip = Ramp(wide + .9f, wide - .5f, beside) * Ramp(176.8f, 178.6f, p.y) * Ramp(192, 190, p.y);
  const float smile = glm::length(vec2(beside - 8.8f, p.y - 173)) - 8.8f;
  const float mouth = std::max(Band(p.x, 0, 1, .6f) * Ramp(171, 172.5f, p.y) * Ramp(180, 178, p.y),
                               Band(smile, 0, 1.05f, .6f) * Ramp(174.5f, 172.5f, p.y));
  colour = glm::mix(colour, line, .85f * mouth);
  for (const vec2 whisker : {vec2(20, 178), vec2(27, 174), vec2(21, 170)})
    colour = glm::mix(colour, line, .5f * Ramp(1.7f, .7f, glm::distance(vec2(beside, p.y), whisker)));
  colour = glm::mix(colour, nose * (1 + .12f * Ramp(183, 189, p.y)), tip);
  const float bare = std::max(tip, mouth);
  return vec4(colour, std::max((1 - bare) * Ramp(150, 120, p.z), .35f * (1 - tip) * (1 - mouth)));
}

vec3 Coat::BodyAt(const FurPart& part, vec3 p, float tuft) const {
  const float beside = std::abs(p.x), soft = tuft * 6;
  const bool isTail = part.name == "tail", isLeg = part.name != "trunk" && !isTail;
  const vec3 colour = glm::mix(fur, light, .6f * Ramp(104, 66, p.y) * (isLeg || isTail ? .3f : 1.f));
  if (isTail) return glm::mix(colour, white, Ramp(-222, -228, p.z + soft));
  const float bib = glm::length((p - vec3(0, 112, 92)) / vec3(30, 40, 34)) + soft * .03f;
  float pale =
      std::max(Ramp(1.04f, .94f, bib), Ramp(82, 76, p.y + soft + beside * .3f) * Ramp(24, 18, beside));
  if (!isLeg) return glm::mix(colour, white, pale);
  const bool isFore = part.name == "foreleg";
  pale = std::max(pale, Ramp(35, 31, p.y + soft + (p.z < 0 ? -4.f : 2.f)));
  const float front = isFore ? 67 : -35, middle = isFore ? 25 : 28;
  const float toes =
      Band(std::abs(beside - middle), 5.2f, .8f, .6f) * Ramp(front, front + 5, p.z) * Ramp(24, 19, p.y);
  return glm::mix(glm::mix(colour, white, pale), line, .55f * toes);
}

vec4 Coat::EyeAt(vec2 place) const {
  if (place.y > .77f) {  // lids, whose edge is drawn
    const float down = (place.y - (place.y > .885f ? .89f : .78f)) / .09f;
    const float stroke = Cloud(vec3(place.x * 90, place.y * 110, 1));
    const float strand = Cloud(vec3(place.x * 190, place.y * 240, 2));
    return vec4(glm::mix(line * .7f, fur * (.9f + .2f * stroke), Ramp(.09f, .17f, down)),
                Ramp(.12f, .3f, down) * strand);
  }
  if (place.x > .8f) {  // pupils, glints, tongue, mouth
    const vec3 plain = place.y < .2f    ? vec3(.13f, .07f, .12f)
                       : place.y < .4f  ? vec3(1, .99f, .95f)
                       : place.y < .58f ? vec3(.93f, .50f, .52f)
                                        : vec3(.42f, .12f, .17f);
    return vec4(plain, 0);
  }
  const vec2 degrees = (place - .375f) / .37f * 75.f;  // from the middle of the iris
  const float far = glm::length(degrees), around = std::atan2(degrees.y, degrees.x);
  const vec3 bright = glm::mix(eyes, vec3(1, .98f, .72f), .42f);
  const vec3 iris = glm::mix(eyes * .62f, bright, Ramp(-28, 31, degrees.y)) *
                    (1 + .10f * std::sin(around * 23) * Ramp(6, 22, far));
  return vec4(glm::mix(iris, eyes * .36f, Ramp(31, 40, far)), 0);
}

// Where each pixel lies on the animal is asked in a coarse grid only: that is slow, and smooth.
class Places {
 public:
  explicit Places(const std::function<vec3(vec2)>& at) : places_(across * across) {
    if (!at) return;
    Parallel(across, [&](size_t y) {
      for (size_t x = 0; x < across; ++x) places_[y * across + x] = at(vec2(x, y) / float(across - 1));
    });
  }
  vec3 At(vec2 place) const {
    const vec2 cell = glm::clamp(place, 0.f, .9999f) * float(across - 1), t = glm::fract(cell);
    const vec3* corner = &places_[size_t(cell.y) * across + size_t(cell.x)];
    return glm::mix(glm::mix(corner[0], corner[1], t.x), glm::mix(corner[across], corner[across + 1], t.x),
                    t.y);
  }

 private:
  static constexpr size_t across = 73;
  std::vector<vec3> places_;
};

}  // namespace

Picture PaintCoat(const std::vector<FurPart>& parts, const Eye& eye, const Words& colours) {
  const auto colour = [&](const char* word) { return ColourOf(colours.Text(word, "#FFFFFF")); };
  const Coat coat{
      colour("fur"), colour("light"), colour("white"), colour("nose"), colour("eyes"), colour("line"), eye};
  Picture paint(coatSize, coatSize);
  for (const FurPart& part : parts) {
    const Places places(part.at);
    const glm::ivec4 area(part.area * float(coatSize));
    const vec2 inside = vec2(area.z, area.w) - 6.f;  // without its edge
    Parallel(size_t(area.w), [&](size_t row) {
      for (int x = 0; x < area.z; ++x) {
        const vec2 place = (vec2(x, row) - 2.5f) / inside;
        vec4 painted = coat.At(part, places.At(place), place);
        painted.a = .5f + .5f * painted.a;
        painted = glm::clamp(painted, 0.f, 1.f) * 255.f + .5f;
        for (int i = 0; i < 4; ++i) paint.At(area.x + x, area.y + int(row))[i] = uint8_t(painted[i]);
      }
    });
  }
  return paint;
}
