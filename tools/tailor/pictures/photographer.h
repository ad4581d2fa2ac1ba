// Pictures of dressed figures, to look at what was made.
#pragma once
#include "game/characters/figure/stand.h"
#include "tools/tailor/head/face_paint.h"
#include "tools/tailor/pictures/painter.h"
#include "tools/tailor/workshop.h"

struct Sitter {
  std::string person = "mila", way;     // her own way of standing unless another is named
  std::string doing = "standby", mood;  // a mood of its own, or that of the movement
  float full = 0;                       // the shape of her body
  std::vector<std::string> clothes;     // ids
  Words face;                           // over those of the person
};

struct View {
  float turn = 0;      // of the figure
  float middle = 0;    // the height that is looked at; 0: all of her
  float area = 200;    // half of the height that is seen there
  bool isCut = false;  // without the shadow at her feet
};

// What a line of words asks for: person=mila do=offer mood=happy turn=20 at=985 area=340 size=640x640 time=2
struct Sitting {
  Sitter sitter;
  View view;
  std::vector<float> times;
  int width = 480, height = 1000;
};
Sitting ParseSitting(const Words& words, std::vector<std::string> clothes);

class Photographer {
 public:
  Photographer(const Workplace& place, int width, int height);
  // Moments of a movement, side by side.
  Picture Film(const Sitter& sitter, const View& view, const std::vector<float>& times);

 private:
  std::vector<Model> Dressed(const Sitter& sitter, const Description& person, Stature& stature,
                             float& sole) const;
  Picture FaceOf(const Sitter& sitter, const Description& person, const std::string& mood) const;
  Model Read(const std::string& name) const;

  const Workplace& place_;
  const int width_, height_;
  Painter painter_;
  FacePainter faces_;
  Movements movements_;
  std::vector<Description> people_, hair_;
};
