#include "game/home/reflections/mirror.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"

REGISTER_TYPE(Mirror)

void Mirror::OnEnabled() { Camera::OnDrawing().Add<&Mirror::OnDrawing>(this); }
void Mirror::OnDisabled() {
  Camera::OnDrawing().Remove<&Mirror::OnDrawing>(this);
  view_.reset();
}

static void Hang(ModelRenderer* glass, const char* value, const std::shared_ptr<const Texture>& picture) {
  static const auto plain = std::make_shared<MaterialShader>("mirror", R"(
uniform sampler2D _PlanarReflectionTexture;
vec4 Finish(vec4 paint) { return vec4(texture(_PlanarReflectionTexture, OnScreen()).rgb, 1) * paint.a; })");
  static const auto flat = std::make_shared<MaterialShader>("phone", R"(
uniform sampler2D _BaseMap;
vec4 Finish(vec4 paint) { return vec4(texture(_BaseMap, vTexture).rgb, 1) * paint.a; })");
  MeshMaterial* const material = glass ? glass->OwnMaterial(0) : nullptr;
  if (!material) return;
  material->shader = std::string_view(value) == "_BaseMap" ? flat : plain;
  material->Set(value, picture);
}

void Mirror::OnDrawing(const Camera& camera) {
  if (&camera != Camera::Main() || !plane) return;
  if (!view_) {
    const Vector2 size = camera.PixelSize() * resolution;
    view_ = std::make_unique<MirroredView>(int(size.x), int(size.y), reflectLayers, Color{0, 0, 0, 1});
    Hang(mirror.Get(), "_PlanarReflectionTexture", view_->Picture());
    Hang(phone.Get(), "_BaseMap", view_->Picture());
  }
  view_->Draw(camera, plane->Position(), plane->Rotation() * Vector3(0, 1, 0), 0.001f, nearClipPlane);
}
