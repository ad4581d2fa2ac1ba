// The upper edge of a top.
#pragma once
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/field.h"

class Neckline {
 public:
  explicit Neckline(const Words& words);
  // Positive below the edge. `armhole` is positive on the trunk, negative on the sleeve.
  float Below(vec3 p, float armhole, bool puffSleeves) const;

 private:
  float Line(vec3 p) const;

  std::string shape_;
  float deep_, wide_, top_;
};
