// Takes pictures of models with the game's own light, without a display.
#pragma once
#include <glm/gtc/matrix_transform.hpp>
#include <map>
#include <memory>

#include "engine/draw/mesh_batch.h"
#include "tools/tailor/body/pose.h"
#include "tools/tailor/table/picture.h"

struct Shot {
  glm::mat4 view{1}, projection{1};
  glm::mat4 place{1};         // of the figure in the room
  bool groundShadow = false;  // under her feet
  Vector4 swing;              // how far loose things lag behind
  float gaze = 0;             // of her eyes, as materials have it
};

class Painter {
 public:
  Painter(int width, int height, const std::string& textures);
  // A picture in place of the texture of that name. Its colours are multiplied by their alpha.
  void Use(const std::string& name, const Picture& picture);
  // Colours are multiplied by their alpha.
  Picture Paint(const std::vector<const Model*>& models, const Palette& palette, const Shot& shot);

 private:
  std::shared_ptr<const Texture> TextureOf(const std::string& name);

  std::string folder_;
  std::map<std::string, std::shared_ptr<const Texture>> textures_;
  RenderTarget canvas_;
  MeshBatch batch_;
};
