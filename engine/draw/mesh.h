// Meshes on the GPU, made from model files, and what gives them colour and pose.
//
// Models are drawn as they were made, but in the engine's space and in metres: her right is at +x when she looks
// along +z.
#pragma once
#include <memory>
#include <span>
#include <string>
#include <vector>

#include "engine/draw/gpu.h"
#include "engine/draw/model_file.h"

struct MeshMaterial {
  ModelSurface surface = ModelSurface::Cloth;
  Color color, print, second;  // of cloth: its ground, pattern and trim; of hair: its tones
  float shine = 0, fuzz = 0;
  std::shared_ptr<const Texture> texture;  // none: plain
  bool isVisible = true;

  MeshMaterial() = default;
  explicit MeshMaterial(const ModelPart& part, std::shared_ptr<const Texture> texture = {});
};

struct Bounds {
  Vector3 low, high;
  Vector3 Middle() const { return (low + high) / 2; }
  float Radius() const { return Length(high - low) / 2; }
  void Add(Vector3 point);  // nothing is in them before the first
  bool isEmpty = true;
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

  Mesh() = default;
  explicit Mesh(const Model& model);
  const std::vector<Part>& Parts() const { return parts_; }
  const Bounds& Box() const { return box_; }  // of the bind pose

 private:
  friend class MeshBatch;
  VertexBuffer buffer_;
  std::vector<Part> parts_;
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
