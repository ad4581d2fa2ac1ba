// IndicesSwitcher: on a piece that one sees through. Keeps its triangles in the order that fits the camera's place.
#pragma once
#include "engine/scene/component.h"
#include "game/characters/figure/indices_util.h"

class IndicesSwitcher : public Component {
 public:
  Ref<SceneObject> centerPoint, axisPoint;  // none: its own object
  IndicesAxis facingAxis = IndicesAxis::Forward, upAxis = IndicesAxis::Up;
  bool debug = false;  // tells each switch

  // Packed lists for the mesh that the ModelRenderer on the same object shows.
  void Use(const std::vector<std::uint8_t>& indicesData);
  void ResetIndices() { lastDirection_ = -1; }  // the next frame writes them again
  COMPONENT(Component, centerPoint, axisPoint, facingAxis, upAxis, debug)

 protected:
  void OnLateUpdate() override;
  void OnDisabled() override;

 private:
  void Write(int part, const IndexList& list);

  IndicesData data_;
  Dict<int, IndexList> original_;  // of each part that changes
  int lastDirection_ = -1;
};
