/*
 * Reads corners from text and turns them into points with directions, bending each corner into an
 * arc and dividing long straight parts. LineOf supplies the text, also for the named shapes, and
 * RoundedLine does the rest. A closed line does not repeat its first point, so its users wrap
 * around.
 */
#include "tools/joiner/line.h"

#include <algorithm>
#include <sstream>
#include <stdexcept>

vec3 Three(const Words& words, const std::string& word, vec3 otherwise) {
  std::vector<float> n = words.Numbers(word);
  // Numbers that are not given keep their default: "80" over 60, 60, 0 gives 80, 60, 0.
  for (size_t i = 0; i < n.size() && i < 3; ++i) otherwise[int(i)] = n[i];
  return otherwise;
}

std::string LineOf(const Words& words, const std::string& otherwise, bool isSpatial) {
  std::string by = words.Text("by", otherwise);
  bool isArch = by == "arch";
  if (!isArch && by != "circle") return by;
  vec3 size = Three(words, "size", {60, 100, 0});
  // Both shapes are four corners whose last number is their rounding. A circle is a square with
  // all corners rounded by half its side; an arch rounds only the upper two that far.
  float x = size.x / 2, top = isArch ? size.y : size.x, foot = isArch ? .5f : x;
  const char* z = isSpatial ? "0," : "";
  char text[200];
  std::snprintf(text, sizeof text, "%g,0,%s%g %g,%g,%s%g %g,%g,%s%g %g,0,%s%g", -x, z, foot, -x, top, z, x, x,
                top, z, x, x, z, foot);
  return text;
}

std::vector<LinePoint> RoundedLine(const std::string& text, int numbers, float round, bool closed,
                                   float least) {
  struct Bend {
    vec3 at{0};
    float round;
  };
  std::vector<Bend> bends;
  std::istringstream in(text);
  for (std::string point; in >> point;) {
    std::ranges::replace(point, ',', ' ');
    std::istringstream values(point);
    Bend bend{.round = round};
    for (int i = 0; i < numbers; ++i)
      if (!(values >> bend.at[i]))
        throw std::runtime_error("a point needs " + std::to_string(numbers) + " numbers: " + text);
    values >> bend.round;
    // A failed read has overwritten the value, so the default is set again.
    if (values.fail()) bend.round = round;
    bends.push_back(bend);
  }
  if (bends.size() < 2) throw std::runtime_error("a line needs two points: " + text);
  std::vector<LinePoint> line;
  size_t n = bends.size();
  auto addStraight = [&](vec3 to, vec3 way) {  // with corners between, for the light to vary
    if (!line.empty()) {
      vec3 from = line.back().position;
      // A straight part of 100 gets two points between its ends, as 100 / 38.4 is cut to 2.
      int parts = int(glm::distance(from, to) / (cell * 1.2f));
      for (int i = 1; i <= parts; ++i)
        line.push_back({glm::mix(from, to, float(i) / float(parts + 1)), way, false});
    }
    line.push_back({to, way});
  };
  for (size_t i = 0; i < n; ++i) {
    const Bend& bend = bends[i];
    if (!closed && (i == 0 || i == n - 1)) {
      vec3 way = glm::normalize(i ? bend.at - bends[i - 1].at : bends[1].at - bend.at);
      i ? addStraight(bend.at, way) : line.push_back({bend.at, way});
      continue;
    }
    // Neighbouring corners must differ, or there is no direction to normalize.
    vec3 before = bends[(i + n - 1) % n].at, after = bends[(i + 1) % n].at;
    vec3 in = glm::normalize(bend.at - before), out = glm::normalize(after - bend.at);
    float angle = std::acos(glm::clamp(glm::dot(in, out), -1.f, 1.f));
    if (angle < .01f) {
      addStraight(bend.at, in);
      continue;
    }
    // The arc begins this far before the corner. Half of each side is the limit, so that arcs of
    // neighbours do not overlap.
    float cut = std::max(.02f, std::min({std::max(bend.round, least), glm::distance(before, bend.at) / 2,
                                         glm::distance(after, bend.at) / 2}));
    // At a right angle the radius equals `cut`; sharper turns make it smaller.
    float radius = cut / std::tan(angle / 2);
    vec3 middle = bend.at + glm::normalize(out - in) * (radius / std::cos(angle / 2)),
         start = bend.at - in * cut - middle;
    // Degrees for one step, fewer on larger arcs: a right angle takes 4 steps at radius 10 and 13
    // at radius 30.
    float widest = radius > 40 ? 2.5f : radius > 20 ? 7.f : radius > 5 ? 24.f : radius > 1.6f ? 40.f : 95.f;
    int parts = std::max(1, int(std::ceil(glm::degrees(angle) / widest)));
    for (int k = 0; k <= parts; ++k) {
      float turn = angle * float(k) / float(parts);
      vec3 p = middle + start * std::cos(turn) + in * (radius * std::sin(turn));
      vec3 way = glm::normalize(in * std::cos(turn) - start / radius * std::sin(turn));
      // The first point of the arc also ends the straight part before it.
      k ? line.push_back({p, way}) : addStraight(p, way);
    }
  }
  return line;
}
