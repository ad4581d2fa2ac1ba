// ScenePass: draws some of the scene's things in a way of its own, once for each camera, after all that is solid. Its
// things carry the pass's name in their material (`MeshMaterial::passes`) and are drawn by nobody else.
//
//   void Shells::Draw(MeshBatch& batch) { batch.DrawPass("shell", {.layers = furry}, DrawState::Tested); }
#pragma once
#include "engine/draw/mesh_batch.h"
#include "engine/scene/component.h"

class ScenePass : public Component {
 public:
  virtual void Draw(MeshBatch& batch) = 0;
  static void DrawAll(MeshBatch& batch);  // the running ones
  COMPONENT(Component)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
};
