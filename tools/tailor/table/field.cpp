#include "tools/tailor/table/field.h"

#include <atomic>
#include <thread>

#include "tools/tailor/table/processes.h"

float Join(float a, float b, float soft) {
  float near = std::max(soft - std::abs(a - b), 0.f) / soft;
  return std::min(a, b) - near * near * soft * .25f;
}

float Meet(float a, float b, float soft) { return -Join(-a, -b, soft); }

float Ramp(float from, float to, float x) {
  float t = glm::clamp((x - from) / (to - from), 0.f, 1.f);
  return t * t * (3 - 2 * t);
}

float Bump(float x, float at, float width) {
  float t = (x - at) / width;
  return std::exp(-t * t);
}

float Ellipse(vec2 q, float a, float b) {
  vec2 unit = q / vec2(a, b);
  float length = glm::length(unit);
  if (length < .3f) return -std::min(a, b) * (1 - length);
  return length * (length - 1) / glm::length(unit / vec2(a, b));
}

float Ball(vec3 q, vec3 radius) {
  vec3 unit = q / radius;
  float length = glm::length(unit);
  if (length < .3f) return -std::min(radius.x, std::min(radius.y, radius.z)) * (1 - length);
  return length * (length - 1) / glm::length(unit / radius);
}

vec3 Gradient(const Field& solid, vec3 p, float reach) {
  const vec3 corners[4] = {{1, -1, -1}, {-1, -1, 1}, {-1, 1, -1}, {1, 1, 1}};
  vec3 sum(0);
  for (vec3 corner : corners) sum += corner * solid(p + corner * reach);
  return sum / (4 * reach);
}

vec3 OnSurface(const Field& solid, vec3 p, int steps) {
  for (int i = 0; i < steps; ++i) {
    vec3 slope = Gradient(solid, p);
    p -= slope * glm::clamp(solid(p) / std::max(glm::dot(slope, slope), .2f), -12.f, 12.f);
  }
  return p;
}

Tube::Tube(const std::vector<vec4>& keys, int partsPerKey) {
  int last = int(keys.size()) - 1;
  auto key = [&](int i) { return keys[size_t(glm::clamp(i, 0, last))]; };
  for (int i = 0; i < last; ++i) {
    for (int j = 0; j < partsPerKey; ++j) {
      float t = float(j) / float(partsPerKey);
      vec4 a = key(i - 1), b = key(i), c = key(i + 1), d = key(i + 2);
      line_.push_back(.5f * (2.f * b + (c - a) * t + (2.f * a - 5.f * b + 4.f * c - d) * t * t +
                             (3.f * b - a - 3.f * c + d) * t * t * t));
    }
  }
  line_.push_back(keys.back());
}

float Tube::operator()(vec3 q) const {
  float best = 1e9f;
  for (size_t i = 0; i + 1 < line_.size(); ++i) {
    vec3 start(line_[i]), side = vec3(line_[i + 1]) - start, away = q - start;
    float t = glm::clamp(glm::dot(away, side) / glm::dot(side, side), 0.f, 1.f);
    best = std::min(best, glm::length(away - side * t) - glm::mix(line_[i].w, line_[i + 1].w, t));
  }
  return best;
}

void Parallel(size_t count, const std::function<void(size_t)>& job) {
  static thread_local bool inside = false;  // work that is already spread out isn't spread again
  if (inside || count < 2) {
    for (size_t i = 0; i < count; ++i) job(i);
    return;
  }
  std::atomic<size_t> next{0};
  std::vector<std::thread> workers;
  for (size_t i = 0; i < std::min(count, Cores()); ++i) {
    workers.emplace_back([&] {
      inside = true;
      for (size_t task; (task = next++) < count;) job(task);
    });
  }
  for (auto& worker : workers) worker.join();
}
