// PlanarReflection: a polished floor. It shows more of its reflection the nearer the camera zooms in; other materials find the
// picture under a name.
#pragma once
#include "game/home/reflections/mirrored_view.h"

class ModelRenderer;

class PlanarReflection : public Reflecting {
 public:
  Ref<ModelRenderer> _targetPlaneRenderer;
  Vector3 offset;  // of the plane from that object
  float _targetTextureWidth = 1024, scale = 1;
  std::string _reflectTexName = "_relectTexName";
  float nearClipPlane = 0.01f, _clipPlaneOffset = 0.01f;
  std::uint32_t reflectMask = ~0u;
  Color _reflectionCameraColor{0, 0, 0, 0};
  COMPONENT(Reflecting, _targetPlaneRenderer, offset, _targetTextureWidth, scale, _reflectTexName,
            nearClipPlane, _clipPlaneOffset, reflectMask, _reflectionCameraColor)

 protected:
  void Reflect(const Camera& viewer) override;
};
