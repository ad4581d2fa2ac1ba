#include "engine/draw/mesh.h"

#include <algorithm>
#include <stdexcept>

// Model files are made in a right-handed room, which is turned into ours by mirroring it.
static Vector3 DirectionOf(const float (&v)[3]) { return {-v[0], v[1], v[2]}; }
static Vector3 PlaceOf(const float (&v)[3]) { return DirectionOf(v) * modelUnit; }

bool Bounds::IsBetween(Vector3 from, Vector3 to) const {
  float enters = 0, leaves = 1;  // shares of the way
  for (const auto axis : {&Vector3::x, &Vector3::y, &Vector3::z}) {
    const float way = to.*axis - from.*axis, first = low.*axis - from.*axis, last = high.*axis - from.*axis;
    if (way == 0 && (first > 0 || last < 0)) return false;
    if (way == 0) continue;
    enters = std::max(enters, std::min(first / way, last / way));
    leaves = std::min(leaves, std::max(first / way, last / way));
  }
  return !isEmpty && enters < leaves;
}

void Bounds::Add(Vector3 p) {
  if (isEmpty) low = high = p;
  isEmpty = false;
  low = {std::min(low.x, p.x), std::min(low.y, p.y), std::min(low.z, p.z)};
  high = {std::max(high.x, p.x), std::max(high.y, p.y), std::max(high.z, p.z)};
}

Mesh::Mesh(const Model& model) {
  if (model.vertices.empty()) return;
  vertices_.reserve(model.vertices.size());
  for (const ModelVertex& from : model.vertices) {
    MeshVertex vertex{.position = PlaceOf(from.position),
                      .normal = DirectionOf(from.normal),
                      .texture = {from.texture[0], from.texture[1]},
                      .shade = {from.open, std::uint8_t(from.streak), from.loose, from.hair}};
    std::copy_n(from.bone, 4, vertex.bone);
    std::copy_n(from.weight, 4, vertex.weight);
    box_.Add(vertex.position);
    vertices_.push_back(vertex);
  }

  triangles_.assign(model.indices.begin(), model.indices.end());
  const int fewer = int(triangles_.size());
  triangles_.insert(triangles_.end(), model.fewer.begin(), model.fewer.end());
  for (const ModelPart& part : model.parts) {
    const Range all{int(part.firstIndex), int(part.indexCount)};
    const Range few{fewer + int(part.firstFewer), int(part.fewerCount)};
    parts_.push_back({part.name, all, few.count > 0 ? few : all});
  }
  for (ModelJoint joint : model.legs) {
    const Vector3 at = PlaceOf(joint.position);
    legs_.push_back({joint.bone, {at.x, at.y, at.z}, joint.radius * modelUnit});
  }
  if (!model.shapes.empty()) {
    std::vector<Shape> shapes;
    for (const ModelShape& from : model.shapes) {
      Shape& shape = shapes.emplace_back(from.name);
      shape.moves.reserve(from.moves.size());
      for (const ModelMove& move : from.moves) shape.moves.push_back(PlaceOf(move.by));
    }
    weights_.resize(shapes.size());
    shapes_ = std::make_shared<const std::vector<Shape>>(std::move(shapes));
  }
  shadow_ = {int(triangles_.size()), int(model.shadow.size())};
  triangles_.insert(triangles_.end(), model.shadow.begin(), model.shadow.end());
  if (shadow_.count == 0) shadow_ = {0, fewer};
  isChanged_ = true;
  Buffer();
}

Mesh Mesh::Copy() const {
  Mesh copy;
  copy.vertices_ = vertices_;
  copy.triangles_ = triangles_;
  copy.shapes_ = shapes_;
  copy.weights_ = weights_;
  copy.isChanged_ = true;
  copy.parts_ = parts_;
  copy.legs_ = legs_;
  copy.shadow_ = shadow_;
  copy.box_ = box_;
  return copy;
}

const VertexBuffer& Mesh::Buffer() const {
  if (!std::exchange(isChanged_, false)) return buffer_;
  if (!buffer_)
    buffer_ = VertexBuffer({{VertexField::Float, 3},
                            {VertexField::Float, 3},
                            {VertexField::Float, 2},
                            {VertexField::Integer8, 4},
                            {VertexField::Fraction8, 4},
                            {VertexField::Integer8, 4}});
  const bool isShaped = std::ranges::any_of(weights_, [](float weight) { return weight != 0; });
  const std::vector<MeshVertex> shaped = isShaped ? ShapedVertices() : std::vector<MeshVertex>();
  const std::vector<MeshVertex>& shown = isShaped ? shaped : vertices_;
  buffer_.Write(shown.data(), shown.size() * sizeof(MeshVertex), triangles_);
  return buffer_;
}

int Mesh::FindShape(std::string_view name) const {
  if (!shapes_) return -1;
  const auto found = std::ranges::find(*shapes_, name, &Shape::name);
  return found == shapes_->end() ? -1 : int(found - shapes_->begin());
}

float Mesh::ShapeWeight(int shape) const {
  return shape >= 0 && shape < int(weights_.size()) ? weights_[std::size_t(shape)] : 0;
}

void Mesh::SetShapeWeight(int shape, float weight) {
  weight = std::clamp(weight, 0.f, 100.f);
  if (shape < 0 || shape >= int(weights_.size()) || weights_[std::size_t(shape)] == weight) return;
  weights_[std::size_t(shape)] = weight;
  isChanged_ = true;
}

std::vector<MeshVertex> Mesh::ShapedVertices() const {
  std::vector<MeshVertex> shaped = vertices_;
  for (std::size_t i = 0; i < weights_.size(); ++i) {
    if (weights_[i] == 0) continue;
    const std::vector<Vector3>& moves = (*shapes_)[i].moves;
    for (std::size_t k = 0; k < shaped.size(); ++k) shaped[k].position += moves[k] * (weights_[i] / 100);
  }
  return shaped;
}

std::span<const std::uint32_t> Mesh::Triangles(std::size_t part) const {
  const Range range = parts_[part].all;
  return std::span(triangles_).subspan(std::size_t(range.first), std::size_t(range.count));
}

void Mesh::SetVertices(std::vector<MeshVertex> vertices) {
  if (vertices.size() != vertices_.size()) throw std::invalid_argument("a mesh keeps its number of vertices");
  vertices_ = std::move(vertices);
  box_ = {};
  for (const MeshVertex& vertex : vertices_) box_.Add(vertex.position);
  isChanged_ = true;
}

void Mesh::SetTriangles(std::size_t part, std::span<const std::uint32_t> triangles) {
  const Range old = parts_[part].all;
  const bool isWhole = triangles.size() % 3 == 0 && int(triangles.size()) <= old.count;
  if (!isWhole || std::ranges::any_of(triangles, [&](std::uint32_t at) { return at >= vertices_.size(); }))
    throw std::invalid_argument("these are no triangles of " + parts_[part].name);
  std::ranges::copy(triangles, triangles_.begin() + old.first);
  parts_[part].all.count = int(triangles.size());
  if (parts_[part].fewer.first == old.first) parts_[part].fewer = parts_[part].all;
  isChanged_ = true;
}

Vector3 Bend(const MeshVertex& vertex, std::span<const Vector4> bones) {
  if (bones.empty()) return vertex.position;
  const auto dot = [](Vector4 a, Vector4 b) { return a.x * b.x + a.y * b.y + a.z * b.z + a.w * b.w; };
  const auto add = [](Vector4& to, Vector4 by, float share) {
    to = {to.x + by.x * share, to.y + by.y * share, to.z + by.z * share, to.w + by.w * share};
  };
  const Vector4 first = bones[vertex.bone[0] * 2u];
  Vector4 real{}, dual{};
  for (int i = 0; i < 4; ++i) {
    const std::size_t at = vertex.bone[i] * 2u;
    const float share = float(vertex.weight[i]) / 255 * (dot(first, bones[at]) < 0 ? -1.f : 1.f);
    add(real, bones[at], share);
    add(dual, bones[at + 1], share);
  }
  const float size = 1 / std::sqrt(std::max(dot(real, real), 1e-12f));
  const Quaternion turn{real.x * size, real.y * size, real.z * size, real.w * size};
  const Vector3 r(turn.x, turn.y, turn.z), d(dual.x * size, dual.y * size, dual.z * size);
  return turn * vertex.position + 2 * (turn.w * d - dual.w * size * r + Cross(r, d));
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
