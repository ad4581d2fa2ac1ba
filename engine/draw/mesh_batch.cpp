#include "engine/draw/mesh_batch.h"

#include <algorithm>

#include "engine/draw/shaders_3d.h"

void MeshBatch::Begin(const Matrix4& view, const Matrix4& projection, const QualityValues& quality) {
  view_ = view;
  projection_ = projection;
  quality_ = quality;
  shadowDistance_ = INFINITY;
  items_.clear();
  rooms_.clear();
  spots_.clear();
}

void MeshBatch::Add(const Mesh& mesh, std::span<const MeshMaterial> materials, const Matrix4& place,
                    std::vector<Vector4> bones, Vector4 swing, bool castsShadow) {
  if (mesh.Parts().empty() || materials.empty()) return;
  castsShadow = castsShadow && view_.Point(place.Point(mesh.Box().Middle())).z <= shadowDistance_;
  items_.push_back(
      {&mesh, {materials.begin(), materials.end()}, place, std::move(bones), swing, castsShadow});
}

void MeshBatch::Add(const RoomMesh& room, const Matrix4& place, std::vector<SurfacePaint> paints) {
  rooms_.push_back({&room, place, std::move(paints)});
}

void MeshBatch::AddGroundShadow(Vector3 middle, Vector2 radius, float strength) {
  spots_.push_back({Matrix4::Placement(middle, {}, {radius.x, 1, radius.y}), strength});
}

void MeshBatch::MakeShaders() {
  if (shaders_.full) return;
  shaders_.full = Shader("mesh", MeshVertexShader(), MeshPixelShader());
  shaders_.printed = Shader("printed mesh", QuickVertexShader(true), QuickPixelShader(true));
  shaders_.plain = Shader("plain mesh", QuickVertexShader(false), QuickPixelShader(false));
  shaders_.shadow = Shader("shadow", ShadowVertexShader(), shadowPixelShader);
  shaders_.room = Shader("room", roomVertexShader, roomPixelShader);
  shaders_.ground = Shader("ground", groundVertexShader, groundPixelShader);
  shaders_.white = Texture(Picture(1, 1));
}

// Looks along the light at all that throws a shadow.
Matrix4 MeshBatch::LightView() const {
  Bounds all;
  for (const Item& item : items_) {
    if (!item.castsShadow) continue;
    const Vector3 middle = item.place.Point(item.mesh->Box().Middle());
    const float r = item.mesh->Box().Radius() * Length(item.place.Direction({0, 1, 0}));
    all.Add(middle - Vector3(r, r, r));
    all.Add(middle + Vector3(r, r, r));
  }
  // A little more than the model at rest: poses reach further.
  const Vector3 size = all.high - all.low;
  const float radius = std::max({size.x, size.y, size.z, 0.01f}) / 2 * 1.1f;
  const Matrix4 place = Matrix4::Placement(all.Middle(), Quaternion::LookRotation(-toLight_), {1, 1, 1});
  return Matrix4::Orthographic(-radius, radius, -radius, radius, -radius * 1.4f, radius * 1.4f) *
         place.Inverse();
}

void MeshBatch::Pose(const Shader& shader, const Item& item) {
  constexpr std::size_t mostBones = 64;
  static const std::vector<Vector4> unbent = [] {
    std::vector<Vector4> all(mostBones * 2);
    for (std::size_t i = 0; i < all.size(); i += 2) all[i].w = 1;
    return all;
  }();
  shader.Set("place", item.place);
  shader.Set("swing", item.swing);
  const std::vector<Vector4>& turned = item.bones.empty() ? unbent : item.bones;
  shader.Set("bones", std::span(turned).first(std::min(turned.size(), mostBones * 2)));
  const std::vector<ModelJoint>& legs = item.mesh->legs_;
  std::vector<Vector4> joints;
  for (const ModelJoint& joint : legs) {
    const auto [x, y, z] = joint.position;
    const Vector3 now =
        Bend({.position = {x, y, z}, .bone = {std::uint8_t(joint.bone)}, .weight = {255}}, turned);
    joints.emplace_back(now.x, now.y, now.z, joint.radius);
  }
  // Nobody pays for legs that stand: only strides push cloth. The shader begins there, too.
  constexpr float stride = 0.02f;
  const bool isStriding = std::ranges::any_of(
      joints, [&](Vector4 joint) { return std::abs(joint.z - (joints[0].z + joints[3].z) / 2) > stride; });
  shader.Set("hasLegs", isStriding ? 1 : 0);
  if (isStriding) shader.Set("legs", joints);
}

void MeshBatch::DrawShadows(const Matrix4& light) {
  const int size = quality_.shadowSize;
  if (shadowMap_.Width() != size)
    shadowMap_ = RenderTarget(size, size, {.depthBits = 24, .isShadowMap = true});
  const RenderTarget* target = Gpu::DrawInto(&shadowMap_);
  Gpu::Clear({});
  shaders_.shadow.Set("light", light);
  for (const Item& item : items_) {
    if (!item.castsShadow) continue;
    Pose(shaders_.shadow, item);
    Gpu::Draw(shaders_.shadow, item.mesh->Buffer(), item.mesh->shadow_.first, item.mesh->shadow_.count,
              {.blend = DrawState::Opaque, .depth = DrawState::Written});
  }
  Gpu::DrawInto(target);
}

const Shader& MeshBatch::ShaderFor(const MeshMaterial& material) const {
  // What is painted as a picture is too fine for corners: it takes the full way.
  const bool isFine = material.surface == ModelSurface::Face || material.surface == ModelSurface::Fur;
  if (!quality_.isQuick || isFine) return shaders_.full;
  return material.texture ? shaders_.printed : shaders_.plain;
}

void MeshBatch::DrawPart(const Shader& shader, const Item& item, std::size_t index,
                         DrawState::Cull cull) const {
  const Mesh::Part& part = item.mesh->Parts()[index];
  const MeshMaterial& material = item.materials[std::min(index, item.materials.size() - 1)];
  shader.Set("surface", int(material.surface));
  shader.Set("color", material.color);
  shader.Set("print", material.print);
  shader.Set("second", material.second);
  shader.Set("shine", material.shine);
  shader.Set("fuzz", material.fuzz);
  shader.Set("textured", material.texture ? 1.0f : 0.0f);
  shader.Set("layer", 0.0f);
  shader.Set("image", material.texture ? *material.texture : shaders_.white);
  const bool isSkin = material.surface == ModelSurface::Skin || material.surface == ModelSurface::Face;
  if (&shader == &shaders_.full)
    shader.Set("softness", quality_.isQuick ? 2 : 6);
  else
    shader.Set("shadeColor", isSkin ? Vector3(0.90f, 0.72f, 0.68f) : Vector3(0.80f, 0.70f, 0.78f));
  const Mesh::Range range = &shader == &shaders_.full ? part.all : part.fewer;
  Gpu::Draw(shader, item.mesh->Buffer(), range.first, range.count,
            {.blend = material.color.a < 1 ? DrawState::Over : DrawState::Opaque,
             .depth = DrawState::Written,
             .cull = cull});
  if (material.surface != ModelSurface::Fur || material.fuzz <= 0) return;
  // The same once more, a little further out each time: what shows there are single hairs. Few layers stay close, or
  // one would see between them.
  const int layers = quality_.isQuick ? 2 : 5;
  const float reach = quality_.isQuick ? 0.45f : 1;
  for (int i = 1; i <= layers; ++i) {
    shader.Set("layer", reach * float(i) / float(layers));
    Gpu::Draw(shader, item.mesh->Buffer(), range.first, range.count,
              {.blend = DrawState::Over, .depth = DrawState::Written, .cull = DrawState::Back});
  }
  shader.Set("layer", 0.0f);
}

void MeshBatch::Prepare(const Shader& shader, const Matrix4& light) const {
  shader.Set("view", view_);
  shader.Set("projection", projection_);
  shader.Set("light", light);
  const Vector3 seen = view_.Direction(toLight_);
  shader.Set("toLight", Vector3(seen.x, seen.y, -seen.z));
  shader.Set("shadow", shadowMap_.Content());
}

static const MeshMaterial& MaterialOf(const std::vector<MeshMaterial>& materials, std::size_t part) {
  return materials[std::min(part, materials.size() - 1)];
}

void MeshBatch::DrawMeshes(const Matrix4& light) const {
  for (const Shader* shader : {&shaders_.full, &shaders_.printed, &shaders_.plain}) {
    bool isSet = false;
    for (const Item& item : items_) {
      bool isBent = false;
      for (std::size_t i = 0; i < item.mesh->Parts().size(); ++i) {
        const MeshMaterial& material = MaterialOf(item.materials, i);
        if (!material.isVisible || material.color.a < 1 || &ShaderFor(material) != shader) continue;
        if (!isSet) Prepare(*shader, light);
        isSet = true;
        if (!isBent) Pose(*shader, item);
        isBent = true;
        // Closed surfaces hide their back; one looks into hems, sleeves and hair.
        const bool isClosed =
            material.surface == ModelSurface::Skin || material.surface == ModelSurface::Face;
        DrawPart(*shader, item, i, isClosed ? DrawState::Back : DrawState::Nothing);
      }
      if (isBent) Gpu::StartDrawing();
    }
  }
}

// What one sees through lies around her like shells, the outer ones added later: first their far sides from the outermost
// inwards, then their near sides from the innermost outwards.
void MeshBatch::DrawClearParts(const Matrix4& light) const {
  struct Shell {
    const Item* item;
    std::size_t part;
  };
  std::vector<Shell> shells;
  for (const Item& item : items_) {
    for (std::size_t i = 0; i < item.mesh->Parts().size(); ++i) {
      const MeshMaterial& material = MaterialOf(item.materials, i);
      if (material.isVisible && material.color.a < 1) shells.push_back({&item, i});
    }
  }
  const auto draw = [&](const Shell& shell, DrawState::Cull cull) {
    const Shader& shader = ShaderFor(MaterialOf(shell.item->materials, shell.part));
    Prepare(shader, light);
    Pose(shader, *shell.item);
    DrawPart(shader, *shell.item, shell.part, cull);
  };
  for (auto shell = shells.rbegin(); shell != shells.rend(); ++shell) draw(*shell, DrawState::Front);
  for (const Shell& shell : shells) draw(shell, DrawState::Back);
}

void MeshBatch::DrawRooms() const {
  shaders_.room.Set("view", view_);
  shaders_.room.Set("projection", projection_);
  shaders_.room.Set("brightest", Room::brightest);
  for (const PlacedRoom& room : rooms_) {
    shaders_.room.Set("place", room.place);
    for (std::size_t i = 0; i < room.mesh->Parts().size(); ++i) {
      const RoomMesh::Part& part = room.mesh->Parts()[i];
      const Color own{0, 0, 0, 0};
      shaders_.room.Set("kind", int(part.kind));
      shaders_.room.Set("tint", i < room.paints.size() ? room.paints[i].color : own);
      shaders_.room.Set("image", part.texture ? *part.texture : shaders_.white);
      Gpu::Draw(shaders_.room, room.mesh->buffer_, part.first, part.count,
                {.blend = DrawState::Opaque, .depth = DrawState::Written});
    }
  }
}

void MeshBatch::DrawSpots() const {
  for (const Spot& spot : spots_) {
    shaders_.ground.Set("place", spot.place);
    shaders_.ground.Set("view", view_);
    shaders_.ground.Set("projection", projection_);
    shaders_.ground.Set("strength", spot.strength);
    Gpu::DrawWhole(shaders_.ground, {.depth = DrawState::Tested});
  }
}

void MeshBatch::End() {
  if (!Gpu::IsOn()) return;
  MakeShaders();
  const Matrix4 light = items_.empty() ? Matrix4() : LightView();
  if (!items_.empty()) DrawShadows(light);
  DrawMeshes(light);  // figures first: they hide much of the room
  DrawRooms();
  DrawSpots();
  DrawClearParts(light);
}
