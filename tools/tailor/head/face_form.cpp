#include "tools/tailor/head/face_form.h"

#include <cmath>

namespace {

// Outline and profile, from below the chin to the crown. A smooth line runs through the keys.
struct Ring {
  float y, halfWidth, front, back;
};
constexpr Ring rings[] = {{1042.5f, 0, 38, 38},    {1043.5f, 12, 47, 29},  {1048, 24, 53, 14},
                          {1056, 35.5f, 56.5f, 0}, {1066, 46.5f, 58, -12}, {1080, 57.5f, 59.5f, -28},
                          {1097, 67.5f, 61, -48},  {1116, 74.5f, 62, -70}, {1136, 78, 61.5f, -84},
                          {1158, 80, 62.5f, -93},  {1181, 79.5f, 63, -97}, {1203, 74, 59.5f, -95},
                          {1223, 63, 49.5f, -85},  {1239, 47.5f, 35, -68}, {1249.5f, 29, 17, -47},
                          {1254, 13, 0, -30},      {1255, 0, -14, -14}};
constexpr int ringCount = std::size(rings);

Ring Through(float place) {  // 0 to 1, from the chin up
  float x = glm::clamp(place, 0.f, 1.f) * (ringCount - 1);
  int i = std::min(int(x), ringCount - 2);
  auto key = [&](int k) {
    const Ring& ring = rings[glm::clamp(k, 0, ringCount - 1)];
    return vec4(ring.y, ring.halfWidth, ring.front, ring.back);
  };
  vec4 a = key(i - 1), b = key(i), c = key(i + 1), d = key(i + 2);
  if (i == 0) a = b * 2.f - c, a.y = -c.y, a.x = c.x;
  if (i == ringCount - 2) d = vec4(b.x, -b.y, b.z, b.w);
  float t = x - float(i);
  vec4 at = .5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * t * t +
                   (3.f * b - a - 3.f * c + d) * t * t * t);
  return {at.x, std::max(0.f, at.y), at.z, at.w};
}

Ring RingAt(float y) {
  int i = 0;
  while (i + 2 < ringCount && y > rings[i + 1].y) ++i;
  float t = glm::clamp((y - rings[i].y) / (rings[i + 1].y - rings[i].y), 0.f, 1.f);
  const Ring &a = rings[i], &b = rings[i + 1];
  return {y, glm::mix(a.halfWidth, b.halfWidth, t), glm::mix(a.front, b.front, t),
          glm::mix(a.back, b.back, t)};
}

}  // namespace

FaceForm::FaceForm(const Words& words) {
  auto number = [&](const char* name, float usual) { return words.Number(name, usual); };
  jaw = number("jaw", 1), chin = number("chin", 0), cheeks = number("cheeks", 0), face = number("face", 1);
  nose = number("nose", 1), noseWide = number("noseWide", 1), bridge = number("bridge", 1),
  noseUp = number("noseUp", 0);
  eyeX = number("eyeX", 37), eyeY = number("eyeY", 1133), eyeWide = number("eyeWide", 1),
  eyeTall = number("eyeTall", 1);
  eyeTurn = number("eyeTurn", -3), mouthY = number("mouthY", 1077), lipWide = number("lipWide", 1),
  lipFull = number("lipFull", 1);
}

float FaceForm::UpperLid(float x) {
  return 16.6f * std::pow(std::max(0.f, 1 - std::pow(std::abs((x - 1) / 23), 2.2f)), .62f) - 3.5f + .1f * x;
}

vec2 FaceForm::FromEye(vec2 q) const {
  float angle = glm::radians(-eyeTurn);
  q = vec2(q.x * std::cos(angle) - q.y * std::sin(angle), q.x * std::sin(angle) + q.y * std::cos(angle));
  return vec2(eyeX, eyeY) + q * vec2(eyeWide, eyeTall);
}

float FaceForm::Relief(float x, float y) const {
  float ax = std::abs(x), relief = 0;
  auto soft = [&](float atX, float atY, float high, float wide, float tall) {
    float dx = (ax - atX) / wide, other = (ax + atX) / wide, dy = (y - atY) / tall;
    relief += high * std::exp(-dy * dy) *
              (std::exp(-dx * dx) + (atX > 0 ? std::exp(-other * other) : 0));  // no crease in the middle
  };
  // Sockets with the ball of the eye, the brow above, and the fold of the lid.
  soft(eyeX - 1, eyeY + 2, -8.5f, 25, 16);
  soft(15, eyeY + 5, -2.4f, 8, 12);
  soft(eyeX + 1, eyeY - 1, 6.2f * eyeTall, 17 * eyeWide, 12.5f * eyeTall);
  soft(eyeX + 2, eyeY + 24, 2.2f, 27, 8);
  float inEye = (ax - eyeX) / eyeWide;
  if (std::abs(inEye) < 25) {
    float over = (y - eyeY) / eyeTall - UpperLid(inEye), side = 1 - std::pow(std::abs(inEye) / 25, 4.f);
    relief += side * (1.6f * Bump(over, 2.6f, 2.8f) - 1.5f * Bump(over, 7.5f, 2.2f));
  }
  // The nose: a slender bridge, a small tip that looks up a little, soft wings.
  float tip = 1104 + noseUp, under = Ramp(tip - 10.5f, tip + 2.5f, y), high = (y - tip) / (1146 - tip),
        up = glm::clamp(high, 0.f, 1.f);
  float ridge = nose * glm::mix(11.f, 3.2f * bridge, std::pow(up, .8f)) * Ramp(1.3f, .6f, high) * under;
  float wide = glm::mix(8.6f * noseWide, 6.6f, up);
  relief += ridge * std::exp(-ax * ax / (wide * wide));
  soft(8.4f * noseWide, tip - 3, 3.8f * nose, 4.8f, 5);
  soft(0, tip, 4.6f * nose, 7.6f * noseWide, 6.2f);
  // The mouth stands out softly; lips have volume, corners are tucked in.
  soft(0, mouthY + 3, 4, 25, 17);
  soft(0, mouthY + 13, -.9f, 2.8f, 5);
  soft(5.5f, mouthY + 3.8f, 1.5f * lipFull, 10 * lipWide, 3);
  soft(3, mouthY - 5, 2.2f * lipFull, 11 * lipWide, 4);
  soft(0, mouthY - .4f, -.9f, 15 * lipWide, 2.2f);
  soft(24 * lipWide, mouthY + 2, -1.3f, 6, 6);
  soft(0, mouthY - 13.5f, -2.2f, 13, 4.2f);
  soft(0, 1051 - chin * .7f, 3.6f, 14, 8);
  // Cheeks: high and round below the eye, a little hollow under it.
  soft(45, 1104, 4.6f + cheeks * 12, 19, 14);
  soft(58, 1080, -2.2f, 13, 14);
  return relief;
}

vec3 FaceForm::Point(float angle, float place) const {
  Ring ring = Through(place);
  float forward = std::cos(angle), middle = glm::mix(ring.front, ring.back, .52f);
  float power = glm::mix(.98f, .84f, Ramp(1050, 1120, ring.y));
  vec3 p(std::sin(angle) * ring.halfWidth, ring.y,
         middle + (forward > 0 ? (ring.front - middle) * std::pow(forward, power)
                               : (middle - ring.back) * forward));
  p.x *= face * (1 + (jaw - 1) * Ramp(1125, 1068, ring.y) + cheeks * Bump(ring.y, 1103, 26));
  if (forward > 0) p.z += Relief(p.x, p.y) * Ramp(0, .3f, forward);
  p.y -= chin * Ramp(1082, 1048, ring.y);
  return p;
}

vec3 FaceForm::Before(vec2 at) const {
  Ring ring = RingAt(at.y);
  float forward = std::sqrt(std::max(0.f, 1 - std::pow(at.x / (ring.halfWidth * face), 2.f)));
  float middle = glm::mix(ring.front, ring.back, .52f);
  return {at.x, at.y, middle + (ring.front - middle) * std::pow(forward, .84f) + Relief(at.x, at.y)};
}

float Skull(vec3 p) {
  Ring ring = RingAt(glm::clamp(p.y, 1048.f, 1250.f));
  float skull =
      Ellipse({p.x, p.z - (ring.front + ring.back) / 2}, ring.halfWidth, (ring.front - ring.back) / 2);
  return Meet(skull, std::max(p.y - 1255, 1044 - p.y), 10);
}

vec3 OnHead(vec3 unit, float lift) {
  float near = 40, far = 150;
  for (int i = 0; i < 14; ++i) {
    float half = (near + far) / 2;
    (Skull(headMiddle + unit * half) < 0 ? near : far) = half;
  }
  return headMiddle + unit * (near + lift);
}

// Height of the hairline beside the middle of her face.
float Hairline(float beside) {
  static const vec2 line[] = {{0, 1195},  {14, 1195.5f}, {32, 1193}, {48, 1185}, {60, 1173},
                              {67, 1160}, {71, 1147},    {75, 1138}, {79, 1134}, {90, 1132}};
  size_t i = 0;
  while (i + 2 < std::size(line) && beside > line[i + 1].x) ++i;
  return glm::mix(line[i].y, line[i + 1].y,
                  glm::clamp((beside - line[i].x) / (line[i + 1].x - line[i].x), 0.f, 1.f));
}
