// Draws meshes: collects them, draws what the light sees, then all into the current render target, which
// needs depth. The light stays at the viewer's upper left, as everywhere in the game's pictures.
//
//   meshes.Begin(view, Matrix4::Perspective(20, aspect, 1, 100));
//   meshes.AddGroundShadow({0, 0, 0}, {1, 0.6f});
//   meshes.Add(dress, materials, placeOfFigure, skeleton.Bend(poses), fullness);
//   meshes.End();
#pragma once
#include <span>
#include <vector>

#include "engine/draw/mesh.h"

class MeshBatch {
 public:
  // `view` takes the world into the room of the camera, which looks along z.
  void Begin(const Matrix4& view, const Matrix4& projection);
  void End();

  // The mesh must live until End. `materials` has one for each part; the last one serves for the rest.
  void Add(const Mesh& mesh, std::span<const MeshMaterial> materials, const Matrix4& place = {},
           std::vector<Vector4> bones = {}, float fullness = 0);
  void AddGroundShadow(Vector3 middle, Vector2 radius, float strength = 0.42f);

  void SetLight(Vector3 toLight) { toLight_ = Normalized(toLight); }  // as the viewer sees it: z towards her

 private:
  struct Item {
    const Mesh* mesh;
    std::vector<MeshMaterial> materials;
    Matrix4 place;
    std::vector<Vector4> bones;
    float fullness;
  };
  struct Spot {
    Matrix4 place;
    float strength;
  };
  Matrix4 LightView() const;
  void Bend(const Shader& shader, const Item& item) const;
  void DrawShadows(const Matrix4& light);

  Matrix4 view_, projection_;
  Vector3 toLight_{-0.521f, 0.501f, 0.691f};
  std::vector<Item> items_;
  std::vector<Spot> spots_;
  Shader paint_, shadow_, ground_;
  RenderTarget shadowMap_;
  Texture plain_;
};
