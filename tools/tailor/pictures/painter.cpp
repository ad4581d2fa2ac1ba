#include "tools/tailor/pictures/painter.h"

#include <stdexcept>

#include "engine/device/window.h"

namespace {

// Models live in a right-handed room, where the viewer looks along -z. The engine mirrors them into a
// left-handed one, where she looks along +z.
const glm::mat4 mirrorX = glm::scale(glm::mat4(1), vec3(-1, 1, 1));
const glm::mat4 mirrorZ = glm::scale(glm::mat4(1), vec3(1, 1, -1));

Matrix4 ToEngine(const glm::mat4& from) {
  Matrix4 to;
  std::copy(&from[0][0], &from[0][0] + 16, to.m);
  return to;
}

std::vector<Vector4> ToEngine(const Palette& palette) {
  std::vector<Vector4> bones;
  for (const DualQuaternion& bone : palette) {
    bones.push_back({bone.real.x, -bone.real.y, -bone.real.z, bone.real.w});
    const vec4 dual = bone.dual * modelUnit;
    bones.push_back({-dual.x, dual.y, dual.z, -dual.w});
  }
  return bones;
}

}  // namespace

Painter::Painter(int width, int height, const std::string& textures) : folder_(textures) {
  if (!Gpu::IsOn()) {
    Window::Open(WindowMode::Offscreen, 16, 16, "tailor");
    if (!Gpu::Start()) throw std::runtime_error("pictures need OpenGL ES 3, in software at least");
  }
  canvas_ = RenderTarget(width, height, {.depthBits = 24, .samples = 4});
}

void Painter::Use(const std::string& name, const Picture& picture) {
  textures_[name] = std::make_shared<Texture>(picture, true);
}

std::shared_ptr<const Texture> Painter::TextureOf(const std::string& name) {
  if (name.empty()) return {};
  std::shared_ptr<const Texture>& texture = textures_[name];
  if (!texture) {
    Picture picture = ReadPng(folder_ + "/" + name + ".png");
    MultiplyAlpha(picture);
    texture = std::make_shared<Texture>(picture, true);
  }
  return texture;
}

Picture Painter::Paint(const std::vector<const Model*>& models, const Palette& palette, const Shot& shot) {
  Gpu::DrawInto(&canvas_);
  Gpu::Clear({0, 0, 0, 0});
  // Meshes come in metres, everything else here is in drawing units.
  const glm::mat4 toUnits = glm::scale(glm::mat4(1), vec3(1 / modelUnit));
  batch_.Begin(ToEngine(mirrorZ * shot.view * mirrorX), ToEngine(shot.projection * mirrorZ), FullQuality());
  const glm::vec3 window(-.521f, .501f, .691f);  // at the viewer's upper left
  const glm::vec3 toLight =
      glm::vec3(glm::inverse(mirrorZ * shot.view * mirrorX) * vec4(window.x, window.y, -window.z, 0));
  batch_.SetLight({toLight.x, toLight.y, toLight.z});
  if (shot.groundShadow) {  // a wide one to the lower right, and one under each foot
    batch_.AddGroundShadow({-40, 0, 0}, {190, 190});
    for (float foot : {-50.f, 40.f}) batch_.AddGroundShadow({foot, 0, 40}, {52, 110});
  }
  std::vector<Mesh> meshes;
  meshes.reserve(models.size());  // the batch keeps their addresses
  for (const Model* model : models) {
    std::vector<MeshMaterial> materials;
    for (const ModelPart& part : model->parts)
      materials.emplace_back(part, TextureOf(part.texture)).gaze = shot.gaze;
    batch_.Add(meshes.emplace_back(*model), materials, ToEngine(mirrorX * shot.place * mirrorX * toUnits),
               ToEngine(palette), shot.swing);
  }
  batch_.End();
  return canvas_.Read();
}
