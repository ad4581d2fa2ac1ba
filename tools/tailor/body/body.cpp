#include "tools/tailor/body/body.h"

namespace {

struct Row {
  float y, halfWidth, halfDepth, middle;
};
constexpr Row rows[] = {{0, 66, 46, 20},        {130, 66, 28, -8},   {290, 86, 37, -6},  {400, 74, 34, 2},
                        {500, 84, 45, 0},       {590, 91, 57, -3},   {640, 89, 60, -5},  {690, 79, 56, -4},
                        {745, 64, 47, 0},       {800, 54, 41, 3},    {850, 58, 44, 3},   {900, 68, 48, 0},
                        {940, 74, 46, -4},      {970, 73, 39, -8},   {986, 64, 34, -10}, {998, 50, 30, -11},
                        {1010, 36, 27.5f, -11}, {1028, 28, 26, -10}, {1060, 25, 25, -8}, {1120, 25, 25, -6}};
constexpr int rowCount = std::size(rows);

// A curve through the rows that never overshoots them.
float Between(int i, float t, float Row::* value) {
  auto slope = [&](int j) {
    if (j <= 0 || j >= rowCount - 1) return 0.f;
    float before = (rows[j].*value - rows[j - 1].*value) / (rows[j].y - rows[j - 1].y);
    float after = (rows[j + 1].*value - rows[j].*value) / (rows[j + 1].y - rows[j].y);
    return before * after <= 0 ? 0.f : 2 * before * after / (before + after);
  };
  float height = rows[i + 1].y - rows[i].y, t2 = t * t, t3 = t2 * t;
  return (2 * t3 - 3 * t2 + 1) * rows[i].*value + (t3 - 2 * t2 + t) * height * slope(i) +
         (3 * t2 - 2 * t3) * rows[i + 1].*value + (t3 - t2) * height * slope(i + 1);
}

vec4 OnArm(float along, float radius, float forward = 0) {
  return vec4(Joint::shoulder + Joint::armDirection * along + vec3(0, 0, forward), radius);
}

float Hand(vec3 p) {
  vec3 away = p - Joint::wrist;
  if (glm::dot(away, away) > 220 * 220) return glm::length(away) - 110;
  vec3 inwards(-.8f, -.6f, 0);
  vec3 q(glm::dot(away, Joint::armDirection), glm::dot(away, inwards), away.z);
  static const Tube palm({{0, 0, 0, 11}, {16, 0, 1, 13}, {36, 0, 1, 13.5f}, {46, 0, 0, 10}}, 3);
  static const Tube fingers[] = {Tube({{42, 0, 13.5f, 5.6f}, {70, 2, 16.5f, 4.7f}, {93, 6, 18, 3.3f}}, 4),
                                 Tube({{44, 0, 4.6f, 5.6f}, {74, 2, 5.6f, 4.8f}, {100, 6, 6.2f, 3.4f}}, 4),
                                 Tube({{43, 0, -4.8f, 5.5f}, {71, 2, -5.8f, 4.6f}, {95, 6, -6.4f, 3.3f}}, 4),
                                 Tube({{40, 0, -13.5f, 5}, {61, 2, -17, 4.2f}, {80, 5, -19, 3}}, 4)};
  static const Tube thumb({{8, 2, 8, 8}, {27, 5, 20, 6.8f}, {45, 8, 27, 5.2f}, {59, 9, 29, 3.8f}}, 4);
  float hand = palm(q * vec3(1, 1.35f, .74f)) * .9f;
  for (const Tube& finger : fingers) hand = Join(hand, finger(q), 1.6f);
  return Join(hand, thumb(q), 7);
}

float Foot(vec3 p) {
  if (p.y > 200) return p.y - 130;
  static const Tube sole({{45, 112, -10, 16},
                          {45, 84, -12, 16},
                          {46, 58, 16, 17},
                          {48, 32, 48, 17},
                          {49, 16, 68, 14},
                          {49, 10, 92, 10}},
                         4);
  static const Tube heel({{45, 112, -12, 12}, {45, 90, -22, 14}, {45, 78, -28, 14}}, 3);
  static const Tube edge({{45, 70, -12, 12}, {52, 36, 40, 12}, {56, 14, 66, 10}, {54, 10, 84, 8}}, 3);
  return Meet(Join(Join(sole(p), heel(p), 6), edge(p), 8), -p.y + 1, 6);
}

}  // namespace

Section SectionAt(float y, float full) {
  int i = 0;
  while (i < rowCount - 2 && y > rows[i + 1].y) ++i;
  float t = glm::clamp((y - rows[i].y) / (rows[i + 1].y - rows[i].y), 0.f, 1.f);
  float hips = Ramp(775, 655, y) * Ramp(330, 560, y), bust = Ramp(835, 890, y) * Ramp(985, 930, y);
  float more = full * (3 * Ramp(980, 900, y) * Ramp(80, 300, y) + 17 * hips + 7 * bust);  // her waist stays
  return {Between(i, t, &Row::halfWidth) + more, Between(i, t, &Row::halfDepth) + more * .9f,
          Between(i, t, &Row::middle) + more * .25f};
}

float Torso(vec3 p, float full) {
  Section section = SectionAt(p.y, full);
  float torso =
      Ellipse({p.x, p.z - section.middle}, section.halfWidth - 12 * Ramp(640, 585, p.y), section.halfDepth);
  vec3 q = Mirrored(p);
  float bust = glm::length((q - vec3(32, 903, 29 + 2 * full)) * vec3(1, .95f, 1)) - 28 - 9 * full;
  float seat = glm::length(q - vec3(40, 622, -28 - 5 * full)) - 40 - 12 * full;
  torso = Join(Join(torso, bust, 22), seat, 24);
  return Meet(torso, 592 - p.y - 12 * Ramp(30, 0, q.x), 24);
}

const Tube& ArmLine() {
  static const Tube line({OnArm(-2, 25), OnArm(40, 26), OnArm(100, 23), OnArm(150, 20, -3),
                          OnArm(185, 20.5f, -2), OnArm(235, 17), OnArm(288, 12.3f), OnArm(300, 12.3f)},
                         4);
  return line;
}

const Tube& LegLine() {
  static const Tube line({{36, 660, -4, 44},
                          {39, 590, -3, 50},
                          {41, 500, 1, 42},
                          {41.5f, 440, 2, 33},
                          {42, 400, 3, 28.5f},
                          {45, 350, -3, 29.6f},
                          {46.4f, 318, -6.5f, 31.4f},
                          {47, 288, -8, 31.2f},
                          {46.7f, 255, -8.4f, 28.2f},
                          {46, 205, -8.2f, 21.8f},
                          {45, 140, -10, 15.5f},
                          {45, 112, -10, 15.5f}},
                         4);
  return line;
}

float AlongArm(vec3 p) { return glm::dot(Mirrored(p) - Joint::shoulder, Joint::armDirection); }

float AroundArm(vec3 p) {
  vec3 away = Mirrored(p) - Joint::shoulder;
  return std::atan2(away.z, away.x * .8f + away.y * .6f);
}

float Arms(vec3 p, float full) {
  p = Mirrored(p);
  return Join(ArmLine()(p) - full * 4.5f * Ramp(300, 230, AlongArm(p)), Hand(p), 9);
}

float Legs(vec3 p, float full) {
  p = Mirrored(p);
  float leg = LegLine()(p) - full * (4 + 11 * Ramp(330, 560, p.y)) * Ramp(110, 240, p.y);
  float apart = 2.6f - p.x - 40 * Ramp(575, 625, p.y);
  const float knee = glm::length((p - vec3(43, 404, 14)) * vec3(1, .8f, 1)) - 15;
  return Join(Join(Meet(leg, apart, 5), knee, 7), Foot(p), 2);
}

float Body(vec3 p, float full) { return Join(Join(Torso(p, full), Legs(p, full), 22), Arms(p, full), 20); }
