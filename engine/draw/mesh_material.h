// MeshMaterial: what gives a part of a mesh its colour.
#pragma once
#include <optional>

#include "engine/draw/gpu.h"
#include "engine/draw/material_values.h"
#include "engine/draw/model_file.h"

// Paint of a kind of its own, for what the usual light doesn't do: mirrors, wet floors. `code` is the GLSL function
// `vec4 Finish(vec4 paint)`, which gets the usual paint. It may ask `OnScreen()` for its place there, 0 to 1, and reads
// values of its material by the names of its uniforms.
class MaterialShader {
 public:
  MaterialShader(std::string name, std::string code) : name_(std::move(name)), code_(std::move(code)) {}
  const Shader& Program() const;  // made when it is first drawn

 private:
  std::string name_, code_;
  mutable Shader program_;
};

struct MeshMaterial {
  ModelSurface surface = ModelSurface::Cloth;
  Color color, print, second;  // of cloth: its ground, pattern and trim; of hair: its tones
  float shine = 0, fuzz = 0;
  std::shared_ptr<const Texture> texture;  // none: plain
  float gaze = 0;  // of a face: how far its eyes look to the viewer's right, in shares of its picture
  float wink = 0;  // and how far its lids have come down, up to 1; then another picture shows them closed
  bool isVisible = true;
  int queue =
      0;  // lower ones are drawn first; 0: the usual place, solid things before those one sees through
  std::shared_ptr<const MaterialShader> shader;  // none: the usual ones
  std::vector<std::string> passes;  // only these draw it; none: the usual way. See engine/space/scene_pass.h

  MeshMaterial() = default;
  explicit MeshMaterial(const ModelPart& part, std::shared_ptr<const Texture> texture = {});

  static constexpr int solidQueue = 2000, clearQueue = 3000;
  bool IsClear() const { return color.a < 1; }
  int Queue() const { return queue ? queue : IsClear() ? clearQueue : solidQueue; }

  // All values by name: colours, numbers and the texture from above, and whatever else its shader reads.
  std::optional<MaterialValue> Find(std::string_view name) const;
  bool Has(std::string_view name) const { return Find(name).has_value(); }
  template <typename T>
  T Get(std::string_view name, T otherwise = {}) const {  // also when it is of another kind
    const std::optional<MaterialValue> value = Find(name);
    const T* found = value ? std::get_if<T>(&*value) : nullptr;
    return found ? *found : otherwise;
  }
  void Set(std::string_view name, MaterialValue value);  // nothing changes when its field is of another kind
  const MaterialValues& OtherValues() const { return values_; }

 private:
  MaterialValues values_;
};
