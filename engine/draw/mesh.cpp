#include "engine/draw/mesh.h"

#include <algorithm>

// Model files are made in a right-handed room, which is turned into ours by mirroring it.
static Vector3 FromModel(const float (&v)[3]) { return {-v[0], v[1], v[2]}; }

static Color ColorOf(const float (&v)[3]) { return {v[0], v[1], v[2], 1}; }

MeshMaterial::MeshMaterial(const ModelPart& part, std::shared_ptr<const Texture> texture)
    : surface(part.surface),
      color(ColorOf(part.colour)),
      print(ColorOf(part.print)),
      second(ColorOf(part.second)),
      shine(part.shine),
      fuzz(part.fuzz),
      texture(std::move(texture)) {}

struct MeshVertex {  // as MeshBatch's shaders read it
  Vector3 position, normal;
  Vector2 texture;
  std::uint8_t bone[4], weight[4];
  std::uint8_t shade[4];  // openness, painted folds
  Vector3 fuller;
};

Mesh::Mesh(const Model& model) {
  std::vector<MeshVertex> vertices;
  vertices.reserve(model.vertices.size());
  Vector3 low{INFINITY, INFINITY, INFINITY}, high = -low;
  for (std::size_t i = 0; i < model.vertices.size(); ++i) {
    const ModelVertex& from = model.vertices[i];
    MeshVertex vertex{.position = FromModel(from.position),
                      .normal = FromModel(from.normal),
                      .texture = {from.texture[0], from.texture[1]},
                      .shade = {from.open, std::uint8_t(from.streak)}};
    std::copy_n(from.bone, 4, vertex.bone);
    std::copy_n(from.weight, 4, vertex.weight);
    if (!model.fuller.empty()) vertex.fuller = FromModel(model.fuller[i].by);
    const Vector3& p = vertex.position;
    low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
    high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
    vertices.push_back(vertex);
  }
  if (vertices.empty()) return;
  middle_ = (low + high) / 2;
  radius_ = Length(high - low) / 2;
  for (const ModelPart& part : model.parts)
    parts_.push_back({part.name, int(part.firstIndex), int(part.indexCount)});

  buffer_ = VertexBuffer({{VertexField::Float, 3},
                          {VertexField::Float, 3},
                          {VertexField::Float, 2},
                          {VertexField::Integer8, 4},
                          {VertexField::Fraction8, 4},
                          {VertexField::Integer8, 4},
                          {VertexField::Float, 3}});
  const std::vector<std::uint32_t> indices(model.indices.begin(), model.indices.end());
  buffer_.Write(vertices.data(), vertices.size() * sizeof(MeshVertex), indices);
}

Skeleton::Skeleton(const std::vector<ModelBone>& bones) {
  for (const ModelBone& bone : bones) bones_.push_back({bone.name, bone.parent, FromModel(bone.position)});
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
