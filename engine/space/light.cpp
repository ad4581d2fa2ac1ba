#include "engine/space/light.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(Light)

static Ref<Light>& Current() {
  static Ref<Light> current;
  return current;
}

void Light::OnEnabled() { Current() = this; }

float Light::ShadowDistance() {
  const Light* light = Current().Get();
  return light && light->IsRunning() ? light->shadowDistance : usualShadowDistance;
}

Vector3 Light::ToLight() {
  constexpr Vector3 atRest(0.521f, 0.501f, 0.691f);
  const Light* light = Current().Get();
  return light && light->IsRunning() ? light->Owner()->Rotation() * atRest : atRest;
}
