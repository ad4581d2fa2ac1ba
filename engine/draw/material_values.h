// What shaders read by name: numbers, colours and textures. A material has values of its own; what it doesn't set is
// looked for among the global ones.
//
//   MaterialValues::Global().Set("_relectTexName", reflection);
//   renderer->OwnMaterial(0)->Set("_Min", 0.2f);
#pragma once
#include <memory>
#include <string>
#include <string_view>
#include <variant>

#include "engine/base/dict.h"
#include "engine/base/math.h"

class Shader;
class Texture;

using MaterialValue = std::variant<float, Color, std::shared_ptr<const Texture>>;

class MaterialValues {
 public:
  const MaterialValue* Find(std::string_view name) const {
    return values_.Find(name);
  }  // null when there is none
  void Set(std::string_view name, MaterialValue value) { values_[std::string(name)] = std::move(value); }
  void ApplyTo(const Shader& shader) const;

  static MaterialValues& Global();

 private:
  Dict<std::string, MaterialValue> values_;
};
