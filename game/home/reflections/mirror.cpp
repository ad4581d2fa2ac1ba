#include "game/home/reflections/mirror.h"

#include "engine/base/type_info.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"

REGISTER_TYPE(Mirror)

// `place`: where a point of the glass finds its colour in the picture.
static void Hang(ModelRenderer* glass, const std::string& name, const std::string& place,
                 const std::shared_ptr<const Texture>& picture) {
  MeshMaterial* const material = glass ? glass->OwnMaterial(0) : nullptr;
  if (!material) return;
  material->shader = std::make_shared<MaterialShader>("mirror", "uniform sampler2D " + name + R"(;
vec4 Finish(vec4 paint) { return vec4(texture()" + name + ", " + place +
                                                                    R"().rgb, 1) * paint.a; })");
  material->Set(name, picture);
}

void Mirror::Reflect(const Camera& viewer) {
  if (!plane) return;
  if (!view_) {
    const Vector2 size = viewer.PixelSize() * resolution;
    view_ = std::make_unique<MirroredView>(int(size.x), int(size.y), reflectLayers, Color{0, 0, 0, 1});
    Hang(mirror.Get(), "_PlanarReflectionTexture", "OnScreen()", view_->Picture());
    Hang(phone.Get(), "_BaseMap", "vTexture", view_->Picture());
  }
  view_->Draw(viewer, plane->Position(), plane->Rotation() * Vector3(0, 1, 0), 0.001f, nearClipPlane);
}
