// Light: the window's large soft light on all that stands in a scene. Turning its object turns the light; at rest it
// falls from the upper left of a viewer who looks along -z, as in all of the game's pictures.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Light : public Component {
 public:
  static constexpr float usualShadowDistance = 8;
  float shadowDistance =
      usualShadowDistance;   // from the camera: what stands further away throws no shadow on things
  static Light* Main();      // the running one; null without any
  static Vector3 ToLight();  // of the running one; at rest without any
  static float ShadowDistance();
  COMPONENT(Component, shadowDistance)

 protected:
  void OnEnabled() override;
};
