// MeshIndicesOrderBaker: what is see-through looks right only when its far triangles are drawn first. This sorts them once for
// each of some directions around it (characters/figure/indices_util.h), and shows the order that fits where the camera stands.
#pragma once
#include <memory>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/task.h"
#include "engine/scene/component.h"

class Mesh;
struct Model;

class Turntable : public Component {  // shows a thing from all sides
 public:
  float degreesPerSecond = 40;
  COMPONENT(Component, degreesPerSecond)

 protected:
  void OnUpdate() override;

 private:
  float angle_ = 0;
};

class MeshIndicesOrderBaker : public Component {
 public:
  std::string model;             // its asset: "models/Skirt_TennisPleat"
  Ref<SceneObject> centerPoint;  // else its own object
  int subMesh = 0, bakeDirections = 4;
  bool logChanges = true;
  float glassiness = 0.5f;  // how much one sees through it
  COMPONENT(Component, model, centerPoint, subMesh, bakeDirections, logChanges, glassiness)

 protected:
  void OnEnabled() override { Bake().Forget(); }
  void OnDisabled() override;  // its own order again
  void OnLateUpdate() override;

 private:
  Task<> Bake();
  Vector3 Center() const;
  void Show(const std::shared_ptr<const Mesh>& mesh);

  std::shared_ptr<const Mesh> original_;
  std::vector<std::shared_ptr<const Mesh>> meshes_;  // one for each direction
  int lastDirection_ = -1;
};
