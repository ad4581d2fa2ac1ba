#include "engine/scene/camera.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/scene/scene.h"

REGISTER_TYPE(Camera)

std::vector<Camera*> Camera::InDrawingOrder() {
  std::vector<Camera*> cameras = Scenes::FindComponents<Camera>(), inOrder;
  std::erase_if(cameras, [](const Camera* camera) { return !camera->IsRunning(); });
  std::ranges::stable_sort(cameras, {}, &Camera::drawOrder);
  const auto isStacked = [&](const Camera* camera) {
    return std::ranges::any_of(cameras, [&](const Camera* other) {
      return std::ranges::find(other->stack, camera, &Ref<Camera>::Get) != other->stack.end();
    });
  };
  for (Camera* camera : cameras) {
    if (isStacked(camera)) continue;
    inOrder.push_back(camera);
    for (const Ref<Camera>& above : camera->stack)
      if (above && above->IsRunning()) inOrder.push_back(above.Get());
  }
  return inOrder;
}

Camera* Camera::Main() {
  const std::vector<Camera*> cameras = InDrawingOrder();
  return cameras.empty() ? nullptr : cameras.front();
}

float Camera::Aspect() const { return Screen::Size().x / Screen::Size().y; }

Ray Camera::ViewportRay(Vector2 fraction) const {
  const float height = std::tan(fieldOfView * DegreesToRadians / 2);
  const Vector3 direction{(fraction.x * 2 - 1 - shift.x) * height * Aspect(),
                          (fraction.y * 2 - 1 - shift.y) * height, 1};
  return {Owner()->Position(), Normalized(Owner()->Rotation() * direction)};
}
Ray Camera::ScreenRay(Vector2 pixel) const {
  const Vector2 screen = Screen::Size();
  return ViewportRay({pixel.x / screen.x, pixel.y / screen.y});
}

Matrix4 Camera::ViewMatrix() const {
  return Matrix4::Placement(Owner()->Position(), Owner()->Rotation(), {1, 1, 1}).Inverse();
}
Matrix4 Camera::Projection() const {
  Matrix4 projection = Matrix4::Perspective(fieldOfView, Aspect(), nearPlane, farPlane);
  projection.m[8] += shift.x;  // times z, which is w
  projection.m[9] += shift.y;
  return projection;
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
  const Vector3 seen = ViewMatrix().Point(point);
  const Vector4 clip = Projection().Project(seen);
  const Vector2 screen = Screen::Size();
  const float w = clip.w != 0 ? clip.w : 1e-6f;
  return {(clip.x / w + 1) / 2 * screen.x, (clip.y / w + 1) / 2 * screen.y, seen.z};
}
