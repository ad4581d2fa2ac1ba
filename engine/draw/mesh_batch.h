// Draws what stands in a scene in space: collects it, draws what the light sees, then all into the current render
// target, which needs depth.
//
//   meshes.Begin(view, Matrix4::Perspective(20, aspect, .1f, 100), Quality());
//   meshes.Add(home);
//   meshes.Add(dress, materials, placeOfFigure, skeleton.Bend(poses), swing);
//   meshes.AddGroundShadow({0, 0, 0}, {.25f, .08f});
//   meshes.End();
#pragma once
#include <span>
#include <vector>

#include "engine/draw/mesh.h"
#include "engine/draw/quality.h"
#include "engine/draw/room_mesh.h"

class MeshBatch {
 public:
  // `view` takes the world into the space of the camera, which looks along z.
  void Begin(const Matrix4& view, const Matrix4& projection, const QualityValues& quality);
  void End();

  // What is added must live until End. `materials` has one for each part; the last one serves for the rest.
  // `swing`: how far loose things lag behind, in metres, and around her, in radians.
  void Add(const Mesh& mesh, std::span<const MeshMaterial> materials, const Matrix4& place = {},
           std::vector<Vector4> bones = {}, Vector4 swing = {}, bool castsShadow = true);
  // `paints` has one for each part, or none: then all keep their own.
  void Add(const RoomMesh& room, const Matrix4& place = {}, std::vector<SurfacePaint> paints = {});
  void AddGroundShadow(Vector3 middle, Vector2 radius, float strength = 0.42f);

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
  static void Pose(const Shader& shader, const Item& item);
  Matrix4 LightView() const;
  void DrawShadows(const Matrix4& light);
  void DrawMeshes(const Matrix4& light) const;
  void DrawClearParts(const Matrix4& light) const;
  void Prepare(const Shader& shader, const Matrix4& light) const;
  const Shader& ShaderFor(const MeshMaterial& material) const;
  void DrawPart(const Shader& shader, const Item& item, std::size_t part, DrawState::Cull cull) const;
  void DrawRooms() const;
  void DrawSpots() const;

  Matrix4 view_, projection_;
  QualityValues quality_ = FullQuality();
  float shadowDistance_ = INFINITY;
  Vector3 toLight_{0.521f, 0.501f, 0.691f};
  std::vector<Item> items_;
  std::vector<PlacedRoom> rooms_;
  std::vector<Spot> spots_;
  Shaders shaders_;
  RenderTarget shadowMap_;
};
