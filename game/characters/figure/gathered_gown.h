// What is seen of a wide gown below a coat that hides the rest of it: gathered to the width of the hem.
#pragma once
#include "engine/base/math.h"
#include "engine/draw/model_file.h"

class GatheredGown {
 public:
  GatheredGown() = default;
  GatheredGown(const Model& gown, float gownHem, const Model& coat, float coatHem);
  void Gather(ModelVertex& vertex) const;

  float below = 0;  // this height it hangs out; 0 when it is shorter than the coat

 private:
  float WidthAt(const ModelVertex& vertex) const;

  Vector2 hem_{1, 1};  // half width and half depth of the coat's
  float widest_ = 1;   // of the gown there, in widths of the hem
};

// In front, or cut aslant: what she wears under it is seen.
bool HangsOpen(const Model& coat);
