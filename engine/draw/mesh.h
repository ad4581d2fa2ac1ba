// Meshes on the GPU, made from model files, and what gives them their pose.
//
// Models are drawn as they were made, but in the engine's space and in metres: her right is at +x when she looks
// along +z.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/draw/mesh_material.h"

struct Bounds {
  Vector3 low, high;
  Vector3 Middle() const { return (low + high) / 2; }
  float Radius() const { return Length(high - low) / 2; }
  void Add(Vector3 point);  // nothing is in them before the first
  bool IsBetween(Vector3 from, Vector3 to) const;  // they stand in the way
  bool isEmpty = true;
};

struct MeshVertex {  // as MeshBatch's shaders read it
  Vector3 position, normal;
  Vector2 texture;
  std::uint8_t bone[4], weight[4];
  std::uint8_t shade[4];  // openness, painted folds, looseness, length of fur
};

class Mesh {
 public:
  struct Range {
    int first = 0, count = 0;
  };
  struct Part {
    std::string name;
    Range all, fewer;  // fewer: the same in less detail; all of it where a model has none
  };

  struct Shape {  // another form of it, mixed in by weight
    std::string name;
    std::vector<Vector3> moves;  // one for each vertex
  };

  Mesh() = default;
  explicit Mesh(const Model& model);
  Mesh Copy() const;
  const std::vector<Part>& Parts() const { return parts_; }
  const Bounds& Box() const { return box_; }  // of the bind pose

  // What it is made of, for who fits, cuts or orders it. A renderer's own copy can be changed: ModelRenderer::OwnMesh.
  std::span<const MeshVertex> Vertices() const { return vertices_; }
  std::span<const std::uint32_t> Triangles(std::size_t part) const;               // three vertices for each
  void SetVertices(std::vector<MeshVertex> vertices);                             // as many as before
  void SetTriangles(std::size_t part, std::span<const std::uint32_t> triangles);  // as many, or fewer

  int FindShape(std::string_view name) const;      // -1 when it has none of that name
  float ShapeWeight(int shape) const;              // 0 to 100
  void SetShapeWeight(int shape, float weight);    // unknown ones are skipped
  std::vector<MeshVertex> ShapedVertices() const;  // as its shapes move them

 private:
  friend class MeshBatch;
  const VertexBuffer& Buffer() const;  // with the latest changes

  std::vector<MeshVertex> vertices_;
  std::vector<std::uint32_t> triangles_;
  std::shared_ptr<const std::vector<Shape>> shapes_;  // null: none. Copies share them
  std::vector<float> weights_;                        // of those
  mutable VertexBuffer buffer_;
  mutable bool isChanged_ = false;
  std::vector<Part> parts_;
  std::vector<ModelJoint> legs_;  // in the engine's space; see Model
  Range shadow_;
  Bounds box_;
};

struct BonePose {  // in the space of the figure
  Vector3 position;
  Quaternion rotation;
};

// How all meshes of one figure are bent. Without bones they keep their bind pose.
class Skeleton {
 public:
  Skeleton() = default;
  explicit Skeleton(const std::vector<ModelBone>& bones);
  int Find(std::string_view name) const;  // -1 when there is none
  const std::string& Name(int bone) const { return bones_[bone].name; }
  int Parent(int bone) const { return bones_[bone].parent; }
  BonePose BindPose(int bone) const { return {bones_[bone].position, {}}; }
  int Count() const { return int(bones_.size()); }

  // What a shader needs, a dual quaternion for each bone.
  std::vector<Vector4> Bend(std::span<const BonePose> poses) const;

 private:
  struct Bone {
    std::string name;
    int parent;
    Vector3 position;
  };
  std::vector<Bone> bones_;
};

// Where a vertex stands once the bones are turned: as the shaders work it out.
Vector3 Bend(const MeshVertex& vertex, std::span<const Vector4> bones);
