#include "tools/joiner/photograph.h"

#include <map>
#include <stdexcept>

#include "engine/device/window.h"
#include "engine/draw/mesh_batch.h"
#include "tools/tailor/table/picture.h"

Picture Photograph(const Room& room, const Words& words, int width, int height, const std::string& textures) {
  if (!Gpu::IsOn()) {
    Window::Open(WindowMode::Offscreen, 16, 16, "joiner");
    if (!Gpu::Start()) throw std::runtime_error("pictures need OpenGL ES 3, in software at least");
  }
  std::map<std::string, std::shared_ptr<const Texture>> used;
  const RoomMesh mesh(room, [&](const std::string& name) {
    std::shared_ptr<const Texture>& texture = used[name];
    if (!texture) {
      Picture picture = ReadPng(textures + "/" + name + ".png");
      MultiplyAlpha(picture);
      texture = std::make_shared<Texture>(picture, true);
    }
    return texture;
  });

  const vec3 eye = words.Vector("eye", {0, 120, 620}) / 100.f;
  const float tall = words.Number("tall", 250) / 100, foot = words.Number("foot", -34) / 100;
  const float aspect = float(width) / float(height);
  Matrix4 projection =
      Matrix4::Perspective(2 * std::atan(tall / 2 / eye.z) / DegreesToRadians, aspect, 0.1f, 60);
  projection.m[8] += words.Number("aside", 0) / 100 / (tall / 2 * aspect);
  projection.m[9] += (eye.y - foot - tall / 2) / (tall / 2);

  RenderTarget canvas(width, height, {.depthBits = 24, .samples = 4});
  const RenderTarget* before = Gpu::DrawInto(&canvas);
  Gpu::Clear({1, 0.95f, 0.9f, 1});
  MeshBatch batch;
  const Quaternion back = Quaternion::Euler({0, 180, 0});
  batch.Begin(Matrix4::Placement({-eye.x, eye.y, eye.z}, back, {1, 1, 1}).Inverse(), projection,
              FullQuality());
  batch.Add(mesh);
  batch.End();
  Gpu::DrawInto(before);
  return canvas.Read();
}
