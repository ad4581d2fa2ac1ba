// An authored curve through keys, held flat outside them. Without keys it runs straight from (0, 0) to (1, 1).
#pragma once
#include <string>
#include <string_view>
#include <vector>

struct CurveKey {
  float time = 0, value = 0;
  float slopeIn = 0, slopeOut = 0;
};

struct Curve {
  std::vector<CurveKey> keys;  // in order of time
  float At(float time) const;
  float Duration() const { return keys.empty() ? 1 : keys.back().time; }
};

// "0:0, 0.6:1.1, 1:1" passes smoothly through the points; "0:0:2:2" also gives the slopes into and out of one.
bool ParseText(std::string_view text, Curve& out);
std::string PrintText(const Curve& curve);
