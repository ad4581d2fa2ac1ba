// FurRenderFeature: draws fur in shells, each a little further out. What it draws names its passes in its material.
#pragma once
#include "engine/space/scene_pass.h"

class FurRenderFeature : public ScenePass {
 public:
  int PassLayerNum = 20;  // with the skin
  int QueueMin = 2000, QueueMax = 5000;
  std::uint32_t LayerMask = ~0u;
  std::vector<std::string> PassNames = {"FurRendererBase", "FurRendererLayer"};
  void Draw(MeshBatch& batch) override;
  COMPONENT(ScenePass, PassLayerNum, QueueMin, QueueMax, LayerMask, PassNames)
};
