#include "game/home/reflections/mirrored_view.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/draw/quality.h"
#include "engine/scene/camera.h"
#include "engine/scene/scene_object.h"
#include "engine/space/visible.h"

REGISTER_TYPE(Reflecting)

void Reflecting::OnEnabled() { Camera::OnDrawing().Add<&Reflecting::OnDrawing>(this); }
void Reflecting::OnDisabled() {
  Camera::OnDrawing().Remove<&Reflecting::OnDrawing>(this);
  view_.reset();
}
void Reflecting::OnDrawing(const Camera& camera) {
  if (&camera == Camera::Main()) Reflect(camera);
}

MirroredView::MirroredView(int width, int height, std::uint32_t layers, Color ground) {
  camera_ = SceneObject::Create("ReflectionCamera")->Add<Camera>();
  camera_->SetEnabled(false);  // it draws when it is asked to
  camera_->clear = CameraClear::Color;
  camera_->ground = ground;
  camera_->visibleLayers = layers;
  camera_->target =
      std::make_shared<RenderTarget>(std::max(1, width), std::max(1, height), TargetFormat{.depthBits = 24});
}

MirroredView::~MirroredView() {
  if (camera_) camera_->Owner()->Destroy();
}

void MirroredView::Draw(const Camera& viewer, Vector3 point, Vector3 normal, float gap,
                        float nearPlane) const {
  if (!camera_) return;  // the scene has ended
  const Plane glass{normal, -Dot(normal, point) - gap};
  camera_->fieldOfView = viewer.fieldOfView;
  camera_->shift = viewer.shift;
  camera_->farPlane = viewer.farPlane;
  camera_->nearPlane = nearPlane;
  camera_->ownView = viewer.ViewMatrix() * Matrix4::Reflection(glass);
  const Vector3 seenNormal = Normalized(camera_->ownView->Direction(normal));
  const Vector3 seenPoint = camera_->ownView->Point(point + normal * gap);
  camera_->ownProjection = viewer.ObliqueProjection({seenNormal, -Dot(seenNormal, seenPoint)});
  DrawSpace(*camera_, Quality());
}

std::shared_ptr<const Texture> MirroredView::Picture() const {
  return {camera_->target, &camera_->target->Content()};
}
