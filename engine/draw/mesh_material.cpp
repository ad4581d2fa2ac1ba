#include "engine/draw/mesh_material.h"

#include "engine/draw/shaders_3d.h"

const Shader& MaterialShader::Program() const {
  if (!program_) program_ = Shader(name_, MeshVertexShader(), MeshPixelShader(code_));
  return program_;
}

static Color ColorOf(const float (&v)[3]) { return {v[0], v[1], v[2], 1}; }

MeshMaterial::MeshMaterial(const ModelPart& part, std::shared_ptr<const Texture> texture)
    : surface(part.surface),
      color(ColorOf(part.colour)),
      print(ColorOf(part.print)),
      second(ColorOf(part.second)),
      shine(part.shine),
      fuzz(part.fuzz),
      texture(std::move(texture)) {
  if (part.name == "glass") color.a = 0.42f;  // one sees what is in it
  if (part.name == "lens") color.a = 0.8f;    // her eyes shine through it
  if (part.name == "sheer") color.a = 0.5f;   // tulle and lace
}

// Calls `use` with the field of that name; false when there is none.
template <typename Material, typename Use>
static bool WithField(Material& material, std::string_view name, Use use) {
  if (name == "color") return use(material.color), true;
  if (name == "print") return use(material.print), true;
  if (name == "second") return use(material.second), true;
  if (name == "shine") return use(material.shine), true;
  if (name == "fuzz") return use(material.fuzz), true;
  if (name == "texture") return use(material.texture), true;
  return false;
}

std::optional<MaterialValue> MeshMaterial::Find(std::string_view name) const {
  std::optional<MaterialValue> value;
  if (WithField(*this, name, [&](const auto& field) { value = field; })) return value;
  if (const MaterialValue* other = values_.Find(name)) value = *other;
  return value;
}

void MeshMaterial::Set(std::string_view name, MaterialValue value) {
  const auto write = [&]<typename T>(T& field) {
    if (T* given = std::get_if<T>(&value)) field = std::move(*given);
  };
  if (!WithField(*this, name, write)) values_.Set(name, std::move(value));
}
