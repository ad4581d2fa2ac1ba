#include "tools/tailor/head/face_hairs.h"

#include <cmath>
#include <cstdarg>

#include "tools/tailor/head/head.h"

namespace {

float Chance(int i) {  // -1 to 1, the same for every build
  float x = std::sin(float(i) * 91.7f + 1.3f) * 43758.547f;
  return (x - std::floor(x)) * 2 - 1;
}

std::string Format(const char* form, ...) {
  char text[400];
  va_list values;
  va_start(values, form);
  std::vsnprintf(text, sizeof text, form, values);
  va_end(values);
  return text;
}

// A hair: thick at its root, bent, fine at its tip.
std::string Hair(vec2 root, float angle, float length, float bend, float thick) {
  vec2 way(std::cos(angle), std::sin(angle)), side(-way.y, way.x);
  vec2 middle = root + way * length * .55f + side * bend * .5f, tip = root + way * length + side * bend;
  vec2 a = root + side * thick * .5f, b = root - side * thick * .5f, c = middle + side * thick * .45f,
       d = middle - side * thick * .45f;
  return Format("M%.2f %.2fQ%.2f %.2f %.2f %.2fQ%.2f %.2f %.2f %.2fZ", a.x, a.y, c.x, c.y, tip.x, tip.y, d.x,
                d.y, b.x, b.y);
}

vec2 Lid(float along) {  // the upper lid of the drawing, from the inner corner outwards
  const vec2 keys[] = {{-22, 5.7f}, {-18, -6}, {-9, -13.2f}, {1, -13.2f}, {12, -13.2f}, {20, -8}, {24, 1}};
  int from = along < .5f ? 0 : 3;
  float t = along < .5f ? along * 2 : along * 2 - 1, u = 1 - t;
  return u * u * u * keys[from] + 3 * u * u * t * keys[from + 1] + 3 * u * t * t * keys[from + 2] +
         t * t * t * keys[from + 3];
}

std::string UpperLashes(float longer) {  // a soft wing: hardly any at the nose, long and swept outside
  std::string path;
  for (int i = 0; i < 9; ++i) {
    float along = .5f + .5f * float(i) / 8, out = (along - .3f) / .7f;
    float angle = glm::mix(-1.75f, -.34f, std::pow(out, .85f));
    path += Hair(Lid(along) + vec2(0, -1.2f), angle,
                 longer * glm::mix(4.4f, 12.f, std::pow(out, 1.4f)) * (1 + .14f * Chance(i)),
                 glm::mix(.5f, -4.2f, out), 2.1f);
  }
  return path;
}

std::string LowerLashes() {
  std::string path;
  for (int i = 0; i < 6; ++i) {
    float x = 10 + 2.1f * float(i), y = 13 - 12 * std::pow(x / 25, 3.2f);
    path += Hair({x, y}, glm::mix(1.45f, .75f, float(i) / 8), 2.f + .25f * float(i), -.8f, .6f);
  }
  return path;
}

std::string Fibres(int first) {  // of the iris
  std::string path;
  for (int i = 0; i < 26; ++i) {
    float angle = (float(i) + .4f * Chance(i + first)) / 26 * 6.2831853f,
          from = 7.2f + Chance(i + first + 40), to = 12.6f + .9f * Chance(i + first + 80);
    path += Format("M%.2f %.2fL%.2f %.2f", std::cos(angle) * from, std::sin(angle) * from,
                   std::cos(angle) * to, std::sin(angle) * to);
  }
  return path;
}

struct Brow {
  explicit Brow(const Words& words)
      : thick(words.Number("browThick", 1)),
        arch(words.Number("browArch", 1)),
        wide(words.Number("browLong", 1)) {}
  vec2 At(float along) const {  // from the nose outwards
    float x = glm::mix(-19.f, 31.f * wide, along);
    return {x, -27 - arch * 7.5f * std::sin(std::pow(along, 1.25f) * 3.0f) - 2.2f * along};
  }
  float Width(float along) const {
    return thick * 5.9f * std::pow(std::min(1.f, along * 3.2f + .08f), .8f) *
           std::pow(1 - along * .93f, .62f);
  }
  std::string Band() const {
    std::string path;
    for (int i = 0; i <= 24; ++i)
      path += Format("%c%.2f %.2f", i ? 'L' : 'M', At(i / 24.f).x, At(i / 24.f).y - Width(i / 24.f) / 2);
    for (int i = 24; i >= 0; --i)
      path += Format("L%.2f %.2f", At(i / 24.f).x, At(i / 24.f).y + Width(i / 24.f) / 2);
    return path + "Z";
  }
  std::string Hairs() const {
    std::string path;
    for (int i = 0; i < 110; ++i) {
      float along = std::pow(float(i) / 109, .95f) * .97f, off = Chance(i * 3) * .42f;
      vec2 root = At(along) + vec2(0, off * Width(along) + .6f);
      vec2 next = At(along + .03f) - At(along);
      float run = std::atan2(next.y, next.x),
            rise = glm::mix(.95f, .1f, std::pow(along, .5f)) * (off > 0 ? 1.f : .4f);
      path += Hair(root, run - rise + .1f * Chance(i), glm::mix(5.f, 7.f, along) * (1 - .45f * along * along),
                   1.3f, .62f);
    }
    return path;
  }
  float thick, arch, wide;
};

std::string Freckles() {
  std::string path;
  for (int i = 0; i < 58; ++i) {
    float beside = Chance(i) * 58, high = 218 + 9 * Chance(i + 100) - 7 * Bump(beside, 0, 12),
          size = .35f + .3f * (1 + Chance(i + 200));
    path += Format("M%.1f %.1fa%.2f %.2f 0 1 0 .01 0Z", 300 + beside, high, size, size * .9f);
  }
  return path;
}

std::string Scalp() {  // all above the hairline
  std::string path;
  for (int x = -90; x <= 90; x += 3)
    path += Format("%c%d %.1f", x > -90 ? 'L' : 'M', 300 + x, 1325 - Hairline(std::abs(float(x))) - 3);
  return path + "L400 40L200 40Z";
}

std::string BabyHair(int first, int count, float fine) {
  std::string path;
  for (int i = 0; i < count; ++i) {
    float x = (float(i) + .5f + .5f * Chance(i + first)) / float(count) * 150 - 75, beside = std::abs(x),
          side = x > 0 ? 1.f : -1.f;
    float steep = Ramp(40, 66, beside), in = 2.5f + 4 * std::pow(.5f + .5f * Chance(i + first + 30), 2.f);
    vec2 root(300 + x - side * steep * in, 1325 - Hairline(beside) + (1 - steep) * in);
    float up = glm::mix(1.35f, .55f, Ramp(0, 74, beside)) + .22f * Chance(i + first + 60),
          angle = side > 0 ? -up : 3.14159f + up;
    path +=
        Hair(root, angle, 11 + 5 * Chance(i + first + 90), side * (3 + 2 * Chance(i + first + 120)), fine);
  }
  return path;
}

}  // namespace

std::string FaceHairs(const std::string& name, int number, const Words& person) {
  if (name == "browBand") return Brow(person).Band();
  if (name == "browHairs") return Brow(person).Hairs();
  if (name == "lashes") return UpperLashes(person.Number("lashLong", 1));
  if (name == "lowerLashes") return LowerLashes();
  if (name == "fibres") return Fibres(number);
  if (name == "freckles") return Freckles();
  if (name == "scalp") return Scalp();
  if (name == "babyHair") return BabyHair(number, 90, .55f);
  return "";
}
