// The painted face: content/figure/face.svg with her colours and numbers, in a mood of content/figure/moods.txt.
#pragma once
#include "engine/draw/model_file.h"
#include "game/characters/figure/face_picture.h"
#include "tools/tailor/table/description.h"
#include "tools/tailor/table/picture.h"

class FacePainter {
 public:
  explicit FacePainter(const std::string& folder);  // content/figure
  const std::vector<Description>& Moods() const { return moods_; }
  // All of a face file, see game/characters/figure/face_picture.h.
  Picture Paint(const Words& person, const Description& mood) const;

 private:
  Picture Draw(const Words& person, const Description& mood) const;
  std::string drawing_;
  std::vector<Description> moods_;
};

FaceColours ColoursOf(const Words& person);
// The colours of her skin and hair for the parts of a model.
void Colour(std::vector<ModelPart>& parts, const Words& person);
