// Draws models into pictures without a display: warm, painterly light from the upper left, one soft shadow.
#pragma once
#include <glm/gtc/matrix_transform.hpp>
#include <map>

#include "engine/draw/model_file.h"
#include "picture.h"
#include "pose.h"

class Painter {
 public:
  Painter(int width, int height, const std::string& textures);

  void Clear();
  // `camera` takes the room to the picture, `place` the figure into the room; `bounds` is the half size of
  // what throws shadows, around its `middle`.
  struct Shot {
    glm::mat4 camera, place{1};
    vec3 middle{0, 640, 0};
    float bounds = 760;
    bool groundShadow = false;
  };
  void Paint(const std::vector<const Model*>& models, const Palette& palette, const Shot& shot);
  Picture Read();  // premultiplied

 private:
  unsigned Texture(const std::string& name);
  unsigned Upload(const Picture& image, bool repeats);
  void PaintGround(const glm::mat4& camera);

  int width_, height_;
  std::string textures_;
  std::map<std::string, unsigned> loaded_;
  unsigned cloth_ = 0, shadow_ = 0, ground_ = 0;  // programs
  unsigned canvas_ = 0, result_ = 0, shadowCanvas_ = 0, shadowMap_ = 0;
};
