// Draws what stands in a scene in space: collects it, draws what the light sees, then all into the current render
// target, which needs depth.
//
//   meshes.Begin(view, Matrix4::Perspective(20, aspect, .1f, 100), Quality());
//   meshes.Add(home);
//   meshes.Add(dress, materials, placeOfFigure, skeleton.Bend(poses), swing);
//   meshes.AddGroundShadow({0, 0, 0}, {.25f, .08f});
//   meshes.End();
#pragma once
#include <functional>
#include <span>
#include <vector>

#include "engine/draw/mesh.h"
#include "engine/draw/quality.h"
#include "engine/draw/room_mesh.h"

struct PassFilter {  // which things a pass draws: by the queue of their materials, and their layer
  int lowestQueue = 0, highestQueue = 5000;
  std::uint32_t layers = ~0u;  // one bit each
};

class MeshBatch {
 public:
  // `view` takes the world into the space of the camera, which looks along z.
  void Begin(const Matrix4& view, const Matrix4& projection, const QualityValues& quality);
  // `further` is called between what is solid and what one sees through, and may draw passes.
  void End(const std::function<void()>& further = {});
  void DrawPass(std::string_view name, const PassFilter& filter, DrawState::Depth depth);

  // What is added must live until End. `materials` has one for each part; the last one serves for the rest.
  // `swing`: how far loose things lag behind, in metres, and around her, in radians.
  void Add(const Mesh& mesh, std::span<const MeshMaterial> materials, const Matrix4& place = {},
           std::vector<Vector4> bones = {}, Vector4 swing = {}, bool castsShadow = true);
  // `paints` has one for each part, or none: then all keep their own.
  void Add(const RoomMesh& room, const Matrix4& place = {}, std::vector<SurfacePaint> paints = {});
  void AddGroundShadow(Vector3 middle, Vector2 radius, float strength = 0.42f);

  void SetLayer(int layer) { layer_ = layer; }                        // of what is added from now on
  void SetLight(Vector3 toLight) { toLight_ = Normalized(toLight); }  // in the world
  // From the camera; what stands further away throws no shadow on things. Set it before they are added.
  void SetShadowDistance(float metres) { shadowDistance_ = metres; }

 private:
  struct Item {
    const Mesh* mesh;
    std::vector<MeshMaterial> materials;
    Matrix4 place;
    std::vector<Vector4> bones;
    Vector4 swing;
    bool castsShadow;
    int layer;
  };
  struct PlacedRoom {
    const RoomMesh* mesh;
    Matrix4 place;
    std::vector<SurfacePaint> paints;
  };
  struct Spot {
    Matrix4 place;
    float strength;
  };
  struct Shaders {
    Shader full, printed, plain, shadow, room, ground;  // printed, plain: of the quick way
    Texture white;
  };
  void MakeShaders();
  void Pose(const Shader& shader, const Item& item) const;
  Matrix4 LightView() const;
  void DrawShadows();
  void DrawMeshes() const;
  void DrawClearParts() const;
  void Prepare(const Shader& shader) const;
  void SetValues(const Shader& shader, const MeshMaterial& material) const;
  const Shader& ShaderFor(const MeshMaterial& material) const;
  void DrawPart(const Shader& shader, const Item& item, std::size_t part, DrawState::Cull cull) const;
  void DrawFur(const Shader& shader, const Item& item, Mesh::Range range) const;
  void DrawRooms() const;
  void DrawRoomPart(const PlacedRoom& room, std::size_t part) const;
  void DrawSpots() const;

  Matrix4 view_, toScreen_, toLightMap_;  // from the world
  QualityValues quality_ = FullQuality();
  float shadowDistance_ = INFINITY;
  bool isMirrored_ = false;
  int layer_ = 0;
  Vector3 toLight_{0.521f, 0.501f, 0.691f};
  std::vector<Item> items_;
  std::vector<PlacedRoom> rooms_;
  std::vector<Spot> spots_;
  Shaders shaders_;
  RenderTarget shadowMap_;
};
