// Meshes on the GPU, made from model files, and what gives them colour and pose.
//
// Models are drawn as they were made, but in the engine's room: her left is at +x when she looks along +z.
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

  MeshMaterial() = default;
  explicit MeshMaterial(const ModelPart& part, std::shared_ptr<const Texture> texture = {});
};

class Mesh {
 public:
  struct Part {
    std::string name;
    int firstIndex, indexCount;
  };

  Mesh() = default;
  explicit Mesh(const Model& model);
  const std::vector<Part>& Parts() const { return parts_; }
  Vector3 Middle() const { return middle_; }  // of the bind pose
  float Radius() const { return radius_; }

 private:
  friend class MeshBatch;
  VertexBuffer buffer_;
  std::vector<Part> parts_;
  Vector3 middle_;
  float radius_ = 0;
};

struct BonePose {  // in the room of the figure
  Vector3 position;
  Quaternion rotation;
};

// How all meshes of one figure are bent. Without bones they keep their bind pose.
class Skeleton {
 public:
  Skeleton() = default;
  explicit Skeleton(const std::vector<ModelBone>& bones);
  int Find(std::string_view name) const;  // -1 when there is none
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
