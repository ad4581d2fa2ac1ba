// The painted face: content/figure/face.svg with her colours and numbers, in a mood of content/figure/moods.txt.
#pragma once
#include "engine/draw/model_file.h"
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/picture.h"

class FacePainter {
 public:
  explicit FacePainter(const std::string& folder);  // content/figure
  const std::vector<Description>& Moods() const { return moods_; }
  Picture Paint(const Words& person, const Description& mood) const;

 private:
  std::string drawing_;
  std::vector<Description> moods_;
};

// The colours of her skin and hair for the parts of a model.
void Colour(std::vector<ModelPart>& parts, const Words& person);
