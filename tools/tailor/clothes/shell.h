// Cloth around the body: a solid that is larger than the body, of which only the surface inside a region
// stays.
#pragma once
#include "tools/tailor/body/skeleton.h"

struct Shell {
  // On the slender body (0) or the fuller one (1), with folds or without.
  std::function<float(vec3, float full, bool folded)> solid;
  Field keep;                         // positive where there is cloth
  std::function<float(vec3)> streak;  // painted folds; may be empty
  vec3 low{0}, high{0};
  float cell = 3.6f;
  Hang hang = Hang::Flesh;
  float wide = 1;
};
Surface MakeShell(const Shell& shell);
