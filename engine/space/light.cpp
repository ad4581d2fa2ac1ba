/*
 * Remembers the light that was enabled last and answers for the scene from it, or with the resting
 * values while that one isn't running.
 */
#include "engine/space/light.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(Light)

static Ref<Light>& Current() {
  static Ref<Light> current;
  return current;
}

void Light::OnEnabled() { Current() = this; }

Light* Light::Main() { return Current() && Current()->IsRunning() ? Current().Get() : nullptr; }

float Light::ShadowDistance() { return Main() ? Main()->shadowDistance : usualShadowDistance; }

Vector3 Light::ToLight() {
  // Of length one: 0.271 + 0.251 + 0.477 make about 1.
  constexpr Vector3 atRest(0.521f, 0.501f, 0.691f);
  return Main() ? Main()->Owner()->Rotation() * atRest : atRest;
}
