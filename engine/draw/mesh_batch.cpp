#include "engine/draw/mesh_batch.h"

#include <algorithm>

#include "engine/draw/quality.h"
#include "engine/draw/shaders_3d.h"

void MeshBatch::Begin(const Matrix4& view, const Matrix4& projection) {
  view_ = view;
  projection_ = projection;
  items_.clear();
  spots_.clear();
}

void MeshBatch::Add(const Mesh& mesh, std::span<const MeshMaterial> materials, const Matrix4& place,
                    std::vector<Vector4> bones, float fullness) {
  if (mesh.Parts().empty() || materials.empty()) return;
  items_.push_back({&mesh, {materials.begin(), materials.end()}, place, std::move(bones), fullness});
}

void MeshBatch::AddGroundShadow(Vector3 middle, Vector2 radius, float strength) {
  spots_.push_back({Matrix4::Placement(middle, {}, {radius.x, 1, radius.y}), strength});
}

// Looks along the light at all that throws a shadow.
Matrix4 MeshBatch::LightView() const {
  const auto sizeOf = [](const Matrix4& place) { return Length(place.Direction({0, 1, 0})); };
  Vector3 low{INFINITY, INFINITY, INFINITY}, high = -low;
  for (const Item& item : items_) {
    const Vector3 middle = item.place.Point(item.mesh->Middle());
    const float r = item.mesh->Radius() * sizeOf(item.place);
    low = {std::min(low.x, middle.x - r), std::min(low.y, middle.y - r), std::min(low.z, middle.z - r)};
    high = {std::max(high.x, middle.x + r), std::max(high.y, middle.y + r), std::max(high.z, middle.z + r)};
  }
  // A little more than the model at rest: poses reach further.
  const float radius = std::max({high.x - low.x, high.y - low.y, high.z - low.z}) / 2 * 1.1f;
  const Vector3 away = view_.Inverse().Direction({-toLight_.x, -toLight_.y, toLight_.z});
  const Matrix4 place = Matrix4::Placement((low + high) / 2, Quaternion::LookRotation(away), {1, 1, 1});
  return Matrix4::Orthographic(-radius, radius, -radius, radius, -radius * 1.4f, radius * 1.4f) *
         place.Inverse();
}

void MeshBatch::Bend(const Shader& shader, const Item& item) const {
  constexpr std::size_t mostBones = 64;
  static const std::vector<Vector4> unbent = [] {
    std::vector<Vector4> bones(mostBones * 2);
    for (std::size_t i = 0; i < bones.size(); i += 2) bones[i].w = 1;
    return bones;
  }();
  shader.Set("place", item.place);
  shader.Set("fullness", item.fullness);
  const std::vector<Vector4>& bones = item.bones.empty() ? unbent : item.bones;
  shader.Set("bones", std::span(bones).first(std::min(bones.size(), mostBones * 2)));
}

void MeshBatch::DrawShadows(const Matrix4& light) {
  const int size = Quality().shadowSize;
  if (shadowMap_.Width() != size)
    shadowMap_ = RenderTarget(size, size, {.depthBits = 24, .isShadowMap = true});
  const RenderTarget* target = Gpu::DrawInto(&shadowMap_);
  Gpu::Clear({});
  shadow_.Set("view", light);
  shadow_.Set("projection", Matrix4());
  for (const Item& item : items_) {
    Bend(shadow_, item);
    const Mesh::Part &first = item.mesh->Parts().front(), &last = item.mesh->Parts().back();
    Gpu::Draw(shadow_, item.mesh->buffer_, first.firstIndex,
              last.firstIndex + last.indexCount - first.firstIndex,
              {.blend = DrawState::Opaque, .depth = DrawState::Written});
  }
  Gpu::DrawInto(target);
}

void MeshBatch::End() {
  if (!Gpu::IsOn()) return;
  if (!paint_) {
    paint_ = Shader("mesh", meshVertexShader, meshShader);
    shadow_ = Shader("shadow", meshVertexShader, shadowShader);
    ground_ = Shader("ground", groundVertexShader, groundShader);
    plain_ = Texture(Picture(1, 1));
  }
  for (const Spot& spot : spots_) {
    ground_.Set("place", spot.place);
    ground_.Set("view", view_);
    ground_.Set("projection", projection_);
    ground_.Set("strength", spot.strength);
    Gpu::DrawWhole(ground_, {.depth = DrawState::Tested});
  }
  if (items_.empty()) return;

  const Matrix4 light = LightView();
  DrawShadows(light);
  paint_.Set("view", view_);
  paint_.Set("projection", projection_);
  paint_.Set("light", light);
  paint_.Set("toLight", toLight_);
  paint_.Set("shadow", shadowMap_.Content());
  for (const Item& item : items_) {
    Bend(paint_, item);
    for (std::size_t i = 0; i < item.mesh->Parts().size(); ++i) {
      const Mesh::Part& part = item.mesh->Parts()[i];
      const MeshMaterial& material = item.materials[std::min(i, item.materials.size() - 1)];
      paint_.Set("surface", int(material.surface));
      paint_.Set("color", material.color);
      paint_.Set("print", material.print);
      paint_.Set("second", material.second);
      paint_.Set("shine", material.shine);
      paint_.Set("fuzz", material.fuzz);
      paint_.Set("textured", material.texture ? 1.0f : 0.0f);
      paint_.Set("image", material.texture ? *material.texture : plain_);
      const bool showsInside = material.surface == ModelSurface::Cloth;
      Gpu::Draw(paint_, item.mesh->buffer_, part.firstIndex, part.indexCount,
                {.blend = material.color.a < 1 ? DrawState::Over : DrawState::Opaque,
                 .depth = DrawState::Written,
                 .cull = showsInside ? DrawState::Nothing : DrawState::Back});
    }
  }
}
