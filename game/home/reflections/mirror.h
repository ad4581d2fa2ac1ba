// Mirror: a glass in a room, and a phone that may show the same picture.
//
//   <Object name="glass"><component type="ModelRenderer" model="..."/><component type="Mirror" mirror="glass" plane="glass"/></Object>
#pragma once
#include "game/home/reflections/mirrored_view.h"

class ModelRenderer;

class Mirror : public Reflecting {
 public:
  Ref<ModelRenderer> mirror, phone;
  Ref<SceneObject> plane;   // lies in the glass; its upward direction points out of it
  float resolution = 0.5f;  // of the screen's
  std::uint32_t reflectLayers = ~0u;
  float nearClipPlane = 0.01f;
  COMPONENT(Reflecting, mirror, phone, plane, resolution, reflectLayers, nearClipPlane)

 protected:
  void Reflect(const Camera& viewer) override;
};
