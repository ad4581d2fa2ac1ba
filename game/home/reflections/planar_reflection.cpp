#include "game/home/reflections/planar_reflection.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"

REGISTER_TYPE(PlanarReflection)

static std::shared_ptr<const MaterialShader> Polish(const std::string& picture) {
  return std::make_shared<MaterialShader>("floor", "uniform float _Min; uniform sampler2D " + picture + R"(;
vec4 Finish(vec4 paint) {
  vec4 seen = texture()" + picture + R"(, OnScreen());
  return vec4(mix(paint.rgb, seen.rgb, _Min * seen.a), paint.a);
})");
}

void PlanarReflection::Reflect(const Camera& viewer) {
  if (!_targetPlaneRenderer) return;
  if (!view_) {
    const float width = scale * _targetTextureWidth;
    view_ = std::make_unique<MirroredView>(int(width), int(width / viewer.Aspect()), reflectMask,
                                           _reflectionCameraColor);
    if (MeshMaterial* boards = _targetPlaneRenderer->OwnMaterial(0)) boards->shader = Polish(_reflectTexName);
  }
  const SceneObject& floor = *_targetPlaneRenderer->Owner();
  view_->Draw(viewer, floor.Position() + offset, floor.Rotation() * Vector3(0, 1, 0), _clipPlaneOffset,
              nearClipPlane);
  MaterialValues::Global().Set(_reflectTexName, view_->Picture());
  if (MeshMaterial* boards = _targetPlaneRenderer->OwnMaterial(0))
    boards->Set("_Min", (viewer.fieldOfView - 38) * -0.023f + 0.2f);
}
