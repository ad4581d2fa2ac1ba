// Visible: what a scene camera shows. The interface has its own way of drawing, see engine/ui.
#pragma once
#include <vector>

#include "engine/draw/mesh_batch.h"
#include "engine/scene/component.h"

class Camera;

class Visible : public Component {
 public:
  virtual void AddTo(MeshBatch& batch) = 0;
  virtual Bounds WorldBounds() const = 0;  // in its present pose; empty when nothing can be seen
  COMPONENT(Component)

  static const std::vector<Visible*>& All();  // the running ones

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
};

// Draws everything that the camera sees into its target, else into the current one, which needs depth. Cameras that are
// switched off draw only when asked so.
void DrawSpace(const Camera& camera, const QualityValues& quality);
