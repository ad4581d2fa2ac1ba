// Solids as distance functions. All lengths are drawing units: the figure is 1300 high, the floor lies at
// 0, her left hand is at +x and she faces +z.
#pragma once
#include <functional>
#include <glm/glm.hpp>
#include <vector>

using glm::vec2;
using glm::vec3;
using glm::vec4;

using Field = std::function<float(vec3)>;  // negative inside

float Join(float a, float b, float soft);    // smooth union of two solids
float Meet(float a, float b, float soft);    // smooth intersection
float Ramp(float from, float to, float x);   // 0 to 1 with soft ends; `from` may lie above `to`
float Bump(float x, float at, float width);  // 1 at `at`, fading to 0 on both sides
float Ellipse(vec2 q, float a, float b);     // distance to an ellipse, good near its line
float Ball(vec3 q, vec3 radius);             // distance to an ellipsoid, good near its surface

vec3 Gradient(const Field& solid, vec3 p, float reach = 1);
vec3 OnSurface(const Field& solid, vec3 p, int steps = 4);

// A tube along a smooth line of (x, y, z, radius).
class Tube {
 public:
  Tube(const std::vector<vec4>& keys, int partsPerKey);
  float operator()(vec3 q) const;

 private:
  std::vector<vec4> line_;
};

// Runs job(0) to job(count - 1) on all cores.
void Parallel(size_t count, const std::function<void(size_t)>& job);
