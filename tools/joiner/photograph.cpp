#include "tools/joiner/photograph.h"

#include <map>
#include <stdexcept>

#include "engine/device/window.h"
#include "engine/draw/mesh_batch.h"
#include "tools/tailor/table/picture.h"

namespace {

void StartGpu() {
  if (Gpu::IsOn()) return;
  Window::Open(WindowMode::Offscreen, 16, 16, "joiner");
  if (!Gpu::Start()) throw std::runtime_error("pictures need OpenGL ES 3, in software at least");
}

RoomMesh MeshOf(const Room& room, const std::string& textures) {
  StartGpu();
  return RoomMesh(room, [&](const std::string& name) { return TextureOf(textures, name); });
}

// Straight ahead from `eye`, in metres of the text's room; the projection is shifted to what shall be seen.
Picture Draw(const std::function<void(MeshBatch&)>& addAll, vec3 eye, const Matrix4& projection, int width,
             int height, vec4 ground) {
  RenderTarget canvas(width, height, {.depthBits = 24, .samples = 4});
  const RenderTarget* before = Gpu::DrawInto(&canvas);
  Gpu::Clear({ground.x, ground.y, ground.z, ground.w});
  MeshBatch batch;
  const Quaternion back = Quaternion::Euler({0, 180, 0});
  batch.Begin(Matrix4::Placement({-eye.x, eye.y, eye.z}, back, {1, 1, 1}).Inverse(), projection,
              FullQuality());
  addAll(batch);
  batch.End();
  Gpu::DrawInto(before);
  return canvas.Read();
}

}  // namespace

std::shared_ptr<const Texture> TextureOf(const std::string& folder, const std::string& name) {
  StartGpu();
  static std::map<std::string, std::shared_ptr<const Texture>> known;
  std::shared_ptr<const Texture>& texture = known[name];
  if (!texture) {
    Picture picture = ReadPng(folder + "/" + name + ".png");
    MultiplyAlpha(picture);
    texture = std::make_shared<Texture>(picture, true);
  }
  return texture;
}

Picture Photograph(const Room& room, const Words& words, int width, int height, const std::string& textures) {
  return Photograph({{room, {}, {}}}, words, width, height, textures);
}

Picture Photograph(const std::vector<PlacedRoom>& rooms, const Words& words, int width, int height,
                   const std::string& textures) {
  std::vector<RoomMesh> meshes;
  for (const PlacedRoom& placed : rooms) meshes.push_back(MeshOf(placed.room, textures));
  const vec3 eye = words.Vector("eye", {0, 120, 620}) / 100.f;
  const float tall = words.Number("tall", 250) / 100, foot = words.Number("foot", -34) / 100;
  const float aspect = float(width) / float(height);
  Matrix4 projection =
      Matrix4::Perspective(2 * std::atan(tall / 2 / eye.z) / DegreesToRadians, aspect, 0.1f, 60);
  projection.m[8] += words.Number("aside", 0) / 100 / (tall / 2 * aspect);
  projection.m[9] += (eye.y - foot - tall / 2) / (tall / 2);
  const auto addAll = [&](MeshBatch& batch) {
    for (size_t i = 0; i < rooms.size(); ++i) {
      std::vector<SurfacePaint> paints;
      for (const RoomMesh::Part& part : meshes[i].Parts()) {
        const auto paint = rooms[i].paints.find(part.surface);
        paints.push_back(paint == rooms[i].paints.end() ? SurfacePaint() : paint->second);
      }
      batch.Add(meshes[i], Matrix4::Placement(rooms[i].at, {}, {1, 1, 1}), std::move(paints));
    }
  };
  return Draw(addAll, eye, projection, width, height, {1, 0.95f, 0.9f, 1});
}

Picture IconOf(const Room& room, int size, const std::string& textures) {
  vec3 low(1e9f), high(-1e9f);
  for (const RoomCorner& corner : room.corners) {
    const vec3 p(-corner.position[0], corner.position[1], corner.position[2]);
    low = glm::min(low, p), high = glm::max(high, p);
  }
  const bool isFlat = high.y - low.y < .08f;  // rugs are seen from high up
  const vec3 eye = (low + high) / 2.f + (isFlat ? vec3(0, 3.4f, 5.4f) : vec3(-.9f, 1.1f, 5.2f));
  vec2 from(1e9f), to(-1e9f);  // what the eye sees of it, one metre ahead
  for (const RoomCorner& corner : room.corners) {
    const vec3 way = vec3(-corner.position[0], corner.position[1], corner.position[2]) - eye;
    from = glm::min(from, vec2(way) / -way.z), to = glm::max(to, vec2(way) / -way.z);
  }
  const vec2 middle = (from + to) / 2.f;
  const float half = std::max(to.x - from.x, to.y - from.y) / 2 * 1.03f;
  Matrix4 projection = Matrix4::Perspective(2 * std::atan(half) / DegreesToRadians, 1, 0.1f, 60);
  projection.m[8] -= middle.x / half;
  projection.m[9] -= middle.y / half;
  const RoomMesh mesh = MeshOf(room, textures);
  Picture icon = Draw([&](MeshBatch& batch) { batch.Add(mesh); }, eye, projection, size, size, vec4(0));
  DivideAlpha(icon);
  return icon;
}
