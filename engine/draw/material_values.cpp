#include "engine/draw/material_values.h"

#include "engine/draw/gpu.h"

MaterialValues& MaterialValues::Global() {
  static MaterialValues values;
  return values;
}

void MaterialValues::ApplyTo(const Shader& shader) const {
  for (const auto& [name, value] : values_) {
    if (const auto* texture = std::get_if<std::shared_ptr<const Texture>>(&value)) {
      if (*texture) shader.Set(name.c_str(), **texture);
    } else if (const float* number = std::get_if<float>(&value)) {
      shader.Set(name.c_str(), *number);
    } else {
      shader.Set(name.c_str(), std::get<Color>(value));
    }
  }
}
