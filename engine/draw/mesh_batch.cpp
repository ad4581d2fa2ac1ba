#include "engine/draw/mesh_batch.h"

#include <algorithm>

#include "engine/draw/shaders_3d.h"

void MeshBatch::Begin(const Matrix4& view, const Matrix4& projection, const QualityValues& quality) {
  view_ = view;
  toScreen_ = projection * view;
  quality_ = quality;
  // Seen in a mirror, triangles turn the other way.
  isMirrored_ =
      Dot(Cross(view.Direction({1, 0, 0}), view.Direction({0, 1, 0})), view.Direction({0, 0, 1})) < 0;
  shadowDistance_ = INFINITY;
  layer_ = 0;
  items_.clear();
  rooms_.clear();
  spots_.clear();
}

void MeshBatch::Add(const Mesh& mesh, std::span<const MeshMaterial> materials, const Matrix4& place,
                    std::vector<Vector4> bones, Vector4 swing, bool castsShadow) {
  if (mesh.Parts().empty() || materials.empty()) return;
  castsShadow = castsShadow && view_.Point(place.Point(mesh.Box().Middle())).z <= shadowDistance_;
  items_.push_back(
      {&mesh, {materials.begin(), materials.end()}, place, std::move(bones), swing, castsShadow, layer_});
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
  shadowMap_ = {};  // of an earlier GPU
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

// Normals are given to the paint as the viewer sees them: x to the right, y up, z towards her. What is squeezed turns
// its sides to where it was squeezed from.
static Matrix4 NormalsToViewer(const Matrix4& view, const Matrix4& place) {
  Matrix4 unsqueezed = place;
  for (int column = 0; column < 3; ++column) {
    float* axis = unsqueezed.m + column * 4;
    const float size = std::max(axis[0] * axis[0] + axis[1] * axis[1] + axis[2] * axis[2], 1e-12f);
    for (int row = 0; row < 3; ++row) axis[row] /= size;
  }
  return Matrix4::Placement({}, {}, {1, 1, -1}) * view * unsqueezed;
}

void MeshBatch::Pose(const Shader& shader, const Item& item) const {
  constexpr std::size_t mostBones = 64;
  static const std::vector<Vector4> unbent = [] {
    std::vector<Vector4> all(mostBones * 2);
    for (std::size_t i = 0; i < all.size(); i += 2) all[i].w = 1;
    return all;
  }();
  shader.Set("toScreen", toScreen_ * item.place);
  shader.Set("toLightMap", toLightMap_ * item.place);
  shader.Set("toViewer", NormalsToViewer(view_, item.place));
  shader.Set("eye", (view_ * item.place).Inverse().Point({}));
  shader.Set("swing", item.swing);
  const std::vector<Vector4>& turned = item.bones.empty() ? unbent : item.bones;
  shader.Set("bones", std::span(turned).first(std::min(turned.size(), mostBones * 2)));
  const std::vector<ModelJoint>& legs = item.mesh->legs_;
  const auto placeOf = [&](const ModelJoint& joint, Vector3 from) {
    const auto [x, y, z] = joint.position;
    return Bend({.position = Vector3(x, y, z) + from, .bone = {std::uint8_t(joint.bone)}, .weight = {255}},
                turned);
  };
  std::vector<Vector4> joints;
  for (const ModelJoint& joint : legs) {
    const Vector3 now = placeOf(joint, {});
    joints.emplace_back(now.x, now.y, now.z, joint.radius);
  }
  // Nobody pays for legs that stand: only strides push cloth. The shader begins there, too.
  constexpr float stride = 0.02f;
  const bool isStriding = std::ranges::any_of(joints, [&](Vector4 joint) {
    const Vector4 &left = joints[0], &right = joints[3];
    const float ahead = std::abs(joint.z - (left.z + right.z) / 2),
                apart = std::abs(joint.x - (left.x + right.x) / 2) - std::abs(left.x - right.x) / 2;
    return std::max(ahead, 2 * apart) > stride;
  });
  shader.Set("hasLegs", isStriding ? 1 : 0);
  if (!isStriding) return;
  for (const std::size_t ankle : {2, 5}) {  // of a foot that she leaves behind, the heel sticks out further
    const Vector3 heel = placeOf(legs[ankle], {0, -0.094f, -0.047f});
    joints[ankle].z = std::min(joints[ankle].z, heel.z + 0.02f);
  }
  shader.Set("legs", joints);
}

void MeshBatch::DrawShadows() {
  const int size = quality_.shadowSize;
  const Rect area = Gpu::DrawWithin({});
  if (shadowMap_.Width() != size)
    shadowMap_ = RenderTarget(size, size, {.depthBits = 24, .isShadowMap = true});
  const RenderTarget* target = Gpu::DrawInto(&shadowMap_);
  Gpu::Clear({});
  for (const Item& item : items_) {
    if (!item.castsShadow) continue;
    Pose(shaders_.shadow, item);
    shaders_.shadow.Set("hasLegs", 0);  // the coarse copy would be pushed out of the cloth, and darken it
    Gpu::Draw(shaders_.shadow, item.mesh->Buffer(), item.mesh->shadow_.first, item.mesh->shadow_.count,
              {.blend = DrawState::Opaque, .depth = DrawState::Written});
  }
  Gpu::DrawInto(target);
  Gpu::DrawWithin(area);
}

const Shader& MeshBatch::ShaderFor(const MeshMaterial& material) const {
  if (material.shader) return material.shader->Program();
  // What is painted as a picture is too fine for corners: it takes the full way.
  const bool isFine = material.surface == ModelSurface::Face || material.surface == ModelSurface::Fur;
  if (!quality_.isQuick || isFine) return shaders_.full;
  const bool isOnlyWoven = material.print == material.color && material.second == material.color;
  return material.texture && !isOnlyWoven ? shaders_.printed : shaders_.plain;
}

static const MeshMaterial& MaterialOf(const std::vector<MeshMaterial>& materials, std::size_t part) {
  return materials[std::min(part, materials.size() - 1)];
}

void MeshBatch::SetValues(const Shader& shader, const MeshMaterial& material) const {
  shader.Set("surface", int(material.surface));
  shader.Set("color", material.color);
  shader.Set("print", material.print);
  shader.Set("second", material.second);
  shader.Set("shine", material.shine);
  shader.Set("fuzz", material.fuzz);
  shader.Set("textured", material.texture ? 1.0f : 0.0f);
  shader.Set("image", material.texture ? *material.texture : shaders_.white);
  shader.Set("gaze", material.gaze);
  shader.Set("wink", material.wink);
  shader.Set("softness", quality_.isQuick ? 2 : 6);
  const bool isSkin = material.surface == ModelSurface::Skin || material.surface == ModelSurface::Face;
  shader.Set("shadeColor", isSkin ? Vector3(0.90f, 0.72f, 0.68f) : Vector3(0.80f, 0.70f, 0.78f));
  if (!material.shader) return;
  MaterialValues::Global().ApplyTo(shader);
  material.OtherValues().ApplyTo(shader);
}

void MeshBatch::DrawPart(const Shader& shader, const Item& item, std::size_t index,
                         DrawState::Cull cull) const {
  const Mesh::Part& part = item.mesh->Parts()[index];
  const MeshMaterial& material = MaterialOf(item.materials, index);
  const bool isQuick = &shader == &shaders_.printed || &shader == &shaders_.plain;
  SetValues(shader, material);
  shader.Set("sewnOn", float(index) / float(item.mesh->Parts().size()));
  const Mesh::Range range = isQuick ? part.fewer : part.all;
  Gpu::Draw(shader, item.mesh->Buffer(), range.first, range.count,
            {.blend = material.IsClear() ? DrawState::Over : DrawState::Opaque,
             .depth = DrawState::Written,
             .cull = cull,
             .isMirrored = isMirrored_});
  if (material.surface == ModelSurface::Fur && material.fuzz > 0 && !quality_.isQuick)
    DrawFur(shader, item, range);
}

// The same once more, a little further out each time: what shows there are single hairs.
void MeshBatch::DrawFur(const Shader& shader, const Item& item, Mesh::Range range) const {
  constexpr int layers = 3;
  for (int i = 1; i <= layers; ++i) {
    shader.Set("_FUR_OFFSET", float(i) / float(layers));
    Gpu::Draw(shader, item.mesh->Buffer(), range.first, range.count,
              {.blend = DrawState::Over,
               .depth = DrawState::Written,
               .cull = DrawState::Back,
               .isMirrored = isMirrored_});
  }
  shader.Set("_FUR_OFFSET", 0.0f);
}

void MeshBatch::Prepare(const Shader& shader) const {
  const Vector3 seen = view_.Direction(toLight_);
  shader.Set("toLight", Vector3(seen.x, seen.y, -seen.z));
  shader.Set("shadow", shadowMap_.Content());
  shader.Set("screen", Gpu::DrawnSize());
  shader.Set("_FUR_OFFSET", 0.0f);
}

// Closed surfaces hide their back; one looks into hems, sleeves and hair.
static DrawState::Cull HiddenSide(const MeshMaterial& material) {
  const bool isClosed = material.surface == ModelSurface::Skin || material.surface == ModelSurface::Face;
  return isClosed ? DrawState::Back : DrawState::Nothing;
}

void MeshBatch::DrawMeshes() const {
  std::vector<const Shader*> shaders = {&shaders_.full, &shaders_.printed, &shaders_.plain};
  for (const Item& item : items_) {
    for (const MeshMaterial& material : item.materials)
      if (material.shader && std::ranges::find(shaders, &material.shader->Program()) == shaders.end())
        shaders.push_back(&material.shader->Program());
  }
  for (const Shader* shader : shaders) {
    bool isSet = false;
    for (const Item& item : items_) {
      bool isBent = false;
      for (std::size_t i = 0; i < item.mesh->Parts().size(); ++i) {
        const MeshMaterial& material = MaterialOf(item.materials, i);
        if (!material.isVisible || !material.passes.empty() || material.IsClear()) continue;
        if (&ShaderFor(material) != shader) continue;
        if (!isSet) Prepare(*shader);
        isSet = true;
        if (!isBent) Pose(*shader, item);
        isBent = true;
        DrawPart(*shader, item, i, HiddenSide(material));
      }
      if (isBent) Gpu::StartDrawing();
    }
  }
}

void MeshBatch::DrawPass(std::string_view name, const PassFilter& filter, DrawState::Depth depth) {
  for (const Item& item : items_) {
    if (!(filter.layers >> item.layer & 1)) continue;
    for (std::size_t i = 0; i < item.mesh->Parts().size(); ++i) {
      const MeshMaterial& material = MaterialOf(item.materials, i);
      const int queue = material.Queue();
      if (!material.isVisible || std::ranges::find(material.passes, name) == material.passes.end()) continue;
      if (queue < filter.lowestQueue || queue > filter.highestQueue) continue;
      const Shader& shader = material.shader ? material.shader->Program() : shaders_.full;
      Prepare(shader);
      Pose(shader, item);
      SetValues(shader, material);
      MaterialValues::Global().ApplyTo(shader);
      const Mesh::Range range = item.mesh->Parts()[i].all;
      Gpu::Draw(shader, item.mesh->Buffer(), range.first, range.count,
                {.depth = depth, .cull = HiddenSide(material), .isMirrored = isMirrored_});
    }
  }
}

// What one sees through comes from far to near, or in the order of its queues. Clothes lie around her like shells, the
// outer ones added later: first their far sides from the outermost inwards, then their near sides from the innermost
// outwards.
void MeshBatch::DrawClearParts() const {
  struct Shell {
    const Item* item;
    std::size_t part;
    int queue;
    float distance;  // of whom it lies around
    bool IsBeside(const Shell& other) const { return queue == other.queue && distance == other.distance; }
  };
  std::vector<Shell> shells;
  for (const Item& item : items_) {
    for (std::size_t i = 0; i < item.mesh->Parts().size(); ++i) {
      const MeshMaterial& material = MaterialOf(item.materials, i);
      if (material.isVisible && material.passes.empty() && material.IsClear())
        shells.push_back({&item, i, material.Queue(), view_.Point(item.place.Point({})).z});
    }
  }
  std::ranges::stable_sort(shells, [](const Shell& a, const Shell& b) {
    return a.queue != b.queue ? a.queue < b.queue : a.distance > b.distance;
  });
  const auto draw = [&](const Shell& shell, DrawState::Cull cull) {
    const Shader& shader = ShaderFor(MaterialOf(shell.item->materials, shell.part));
    Prepare(shader);
    Pose(shader, *shell.item);
    DrawPart(shader, *shell.item, shell.part, cull);
  };
  for (auto first = shells.begin(); first != shells.end();) {
    const auto end =
        std::find_if_not(first, shells.end(), [&](const Shell& shell) { return shell.IsBeside(*first); });
    for (auto shell = end; shell != first;) draw(*--shell, DrawState::Front);
    for (; first != end; ++first) draw(*first, DrawState::Back);
  }
}

void MeshBatch::DrawRoomPart(const PlacedRoom& room, std::size_t index) const {
  const RoomMesh::Part& part = room.mesh->Parts()[index];
  const Shader& shader = shaders_.room;
  shader.Set("kind", int(part.kind));
  shader.Set("image", part.texture ? *part.texture : shaders_.white);
  DrawState state{.blend = DrawState::Opaque, .depth = DrawState::Written};
  if (part.kind == RoomPart::Surface) {
    const SurfacePaint own, &paint = index < room.paints.size() ? room.paints[index] : own;
    const bool isPrinted = paint.color.a > 0 && paint.cloth;
    shader.Set("tint", paint.color);
    shader.Set("above", paint.above.a > 0 ? paint.above : paint.color);
    shader.Set("print", paint.print);
    shader.Set("cloth", isPrinted ? *paint.cloth : shaders_.white);
    const Vector4 place = part.cloth;
    const float share = isPrinted ? 1 / paint.tile : 0;
    shader.Set("clothPlace", Vector4(place.x * share, place.y * share, place.z * share, place.w * share));
  }
  if (part.kind == RoomPart::Shade) state = {.depth = DrawState::Tested};
  Gpu::Draw(shader, room.mesh->buffer_, part.first, part.count, state);
}

// Furniture first, which hides much of wall and floor; its shade lies on them last.
void MeshBatch::DrawRooms() const {
  std::vector<const PlacedRoom*> rooms;
  for (const PlacedRoom& room : rooms_) rooms.push_back(&room);
  std::ranges::stable_sort(rooms, {}, [](const PlacedRoom* room) {
    const Bounds& box = room->mesh->Box();
    return box.high.x - box.low.x;
  });
  shaders_.room.Set("brightest", Room::brightest);
  for (const bool isShade : {false, true}) {
    for (const PlacedRoom* room : rooms) {
      shaders_.room.Set("toScreen", toScreen_ * room->place);
      for (std::size_t i = 0; i < room->mesh->Parts().size(); ++i)
        if ((room->mesh->Parts()[i].kind == RoomPart::Shade) == isShade) DrawRoomPart(*room, i);
    }
  }
}

void MeshBatch::DrawSpots() const {
  for (const Spot& spot : spots_) {
    shaders_.ground.Set("toScreen", toScreen_ * spot.place);
    shaders_.ground.Set("strength", spot.strength);
    Gpu::DrawWhole(shaders_.ground, {.depth = DrawState::Tested});
  }
}

void MeshBatch::End(const std::function<void()>& further) {
  if (!Gpu::IsOn()) return;
  MakeShaders();
  toLightMap_ = items_.empty() ? Matrix4() : LightView();
  if (!items_.empty()) DrawShadows();
  DrawMeshes();  // figures first: they hide much of the room
  DrawRooms();
  DrawSpots();
  if (further) further();
  DrawClearParts();
}
