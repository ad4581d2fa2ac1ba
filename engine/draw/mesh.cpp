#include "engine/draw/mesh.h"

#include <algorithm>

// Model files are made in a right-handed room, which is turned into ours by mirroring it.
static Vector3 DirectionOf(const float (&v)[3]) { return {-v[0], v[1], v[2]}; }
static Vector3 PlaceOf(const float (&v)[3]) { return DirectionOf(v) * modelUnit; }
static Color ColorOf(const float (&v)[3]) { return {v[0], v[1], v[2], 1}; }

MeshMaterial::MeshMaterial(const ModelPart& part, std::shared_ptr<const Texture> texture)
    : surface(part.surface),
      color(ColorOf(part.colour)),
      print(ColorOf(part.print)),
      second(ColorOf(part.second)),
      shine(part.shine),
      fuzz(part.fuzz),
      texture(std::move(texture)) {
  if (part.name == "glass") color.a = 0.42f;  // one sees her eyes through it
}

void Bounds::Add(Vector3 p) {
  if (isEmpty) low = high = p;
  isEmpty = false;
  low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
  high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
}

struct MeshVertex {  // as MeshBatch's shaders read it
  Vector3 position, normal;
  Vector2 texture;
  std::uint8_t bone[4], weight[4];
  std::uint8_t shade[4];  // openness, painted folds, looseness, length of fur
};

Mesh::Mesh(const Model& model) {
  if (model.vertices.empty()) return;
  std::vector<MeshVertex> vertices;
  vertices.reserve(model.vertices.size());
  for (const ModelVertex& from : model.vertices) {
    MeshVertex vertex{.position = PlaceOf(from.position),
                      .normal = DirectionOf(from.normal),
                      .texture = {from.texture[0], from.texture[1]},
                      .shade = {from.open, std::uint8_t(from.streak), from.loose, from.hair}};
    std::copy_n(from.bone, 4, vertex.bone);
    std::copy_n(from.weight, 4, vertex.weight);
    box_.Add(vertex.position);
    vertices.push_back(vertex);
  }

  std::vector<std::uint32_t> triangles(model.indices.begin(), model.indices.end());
  const int fewer = int(triangles.size());
  triangles.insert(triangles.end(), model.fewer.begin(), model.fewer.end());
  for (const ModelPart& part : model.parts) {
    const Range all{int(part.firstIndex), int(part.indexCount)};
    const Range few{fewer + int(part.firstFewer), int(part.fewerCount)};
    parts_.push_back({part.name, all, few.count > 0 ? few : all});
  }
  shadow_ = {int(triangles.size()), int(model.shadow.size())};
  triangles.insert(triangles.end(), model.shadow.begin(), model.shadow.end());
  if (shadow_.count == 0) shadow_ = {0, fewer};

  buffer_ = VertexBuffer({{VertexField::Float, 3},
                          {VertexField::Float, 3},
                          {VertexField::Float, 2},
                          {VertexField::Integer8, 4},
                          {VertexField::Fraction8, 4},
                          {VertexField::Integer8, 4}});
  buffer_.Write(vertices.data(), vertices.size() * sizeof(MeshVertex), triangles);
}

Skeleton::Skeleton(const std::vector<ModelBone>& bones) {
  for (const ModelBone& bone : bones) bones_.push_back({bone.name, bone.parent, PlaceOf(bone.position)});
}

int Skeleton::Find(std::string_view name) const {
  for (int i = 0; i < Count(); ++i)
    if (bones_[i].name == name) return i;
  return -1;
}

std::vector<Vector4> Skeleton::Bend(std::span<const BonePose> poses) const {
  std::vector<Vector4> result;
  result.reserve(bones_.size() * 2);
  for (int i = 0; i < Count(); ++i) {
    const BonePose pose = i < int(poses.size()) ? poses[i] : BindPose(i);
    const Quaternion& q = pose.rotation;
    const Vector3 t = (pose.position - q * bones_[i].position) / 2;
    result.push_back({q.x, q.y, q.z, q.w});
    result.push_back({t.x * q.w + t.y * q.z - t.z * q.y, t.y * q.w + t.z * q.x - t.x * q.z,
                      t.z * q.w + t.x * q.y - t.y * q.x, -t.x * q.x - t.y * q.y - t.z * q.z});
  }
  return result;
}
