/*
 * Collects the running cameras in drawing order and converts between the world, the camera's own
 * space and the pixels of the area it fills. ViewMatrix and Projection take points to the screen,
 * while rays are built directly from the owner's placement and the lens fields. Both ways share
 * PixelSize, which also sets the aspect, so a new pixelRect or target changes picture and rays
 * together.
 */
#include "engine/scene/camera.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/draw/gpu.h"
#include "engine/scene/camera_shot.h"
#include "engine/scene/scene.h"

REGISTER_TYPE(Camera)

std::vector<Camera*> Camera::InDrawingOrder() {
  std::vector<Camera*> cameras = Scenes::FindComponents<Camera>(), inOrder;
  std::erase_if(cameras, [](const Camera* camera) { return !camera->IsRunning(); });
  // Stable, so that cameras with equal drawOrder keep the order in which the scenes listed them.
  std::ranges::stable_sort(cameras, {}, &Camera::drawOrder);
  // Looks only into stacks of running cameras: an overlay whose base is not running takes its own
  // place in the order. The loop below adds just the direct stack of a base, not the stacks of its
  // overlays.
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
  const auto first = std::ranges::find(cameras, nullptr, &Camera::target);
  return first == cameras.end() ? nullptr : *first;
}

void Camera::CopyFrom(const Camera& other) {
  fieldOfView = other.fieldOfView;
  nearPlane = other.nearPlane;
  farPlane = other.farPlane;
  shift = other.shift;
  drawOrder = other.drawOrder;
  visibleLayers = other.visibleLayers;
  stack = other.stack;
  clear = other.clear;
  ground = other.ground;
  target = other.target;
  pixelRect = other.pixelRect;
  ownView = other.ownView;
  ownProjection = other.ownProjection;
}

Event<const Camera&>& Camera::OnDrawing() {
  static Event<const Camera&> drawing;
  return drawing;
}

Vector2 Camera::PixelSize() const {
  if (pixelRect.width > 0 && pixelRect.height > 0) return pixelRect.Size();
  return target ? Vector2(float(target->Width()), float(target->Height())) : Screen::Size();
}
float Camera::Aspect() const { return PixelSize().x / PixelSize().y; }

Ray Camera::ViewportRay(Vector2 fraction) const {
  // Half the picture's height at distance 1. With 90 degrees it is 1, so at aspect 2 and no shift
  // the upper right corner (1, 1) gives the direction (2, 1, 1). Projection adds the shift, hence
  // it is subtracted here.
  const float height = std::tan(fieldOfView * DegreesToRadians / 2);
  const Vector3 direction{(fraction.x * 2 - 1 - shift.x) * height * Aspect(),
                          (fraction.y * 2 - 1 - shift.y) * height, 1};
  return {Owner()->Position(), Normalized(Owner()->Rotation() * direction)};
}
Ray Camera::ScreenRay(Vector2 pixel) const {
  const Vector2 size = PixelSize();
  return ViewportRay({pixel.x / size.x, pixel.y / size.y});
}

Matrix4 Camera::ViewMatrix() const {
  if (ownView) return *ownView;
  // The owner's scale is left out, or a scaled object would stretch the picture.
  return Matrix4::Placement(Owner()->Position(), Owner()->Rotation(), {1, 1, 1}).Inverse();
}
Matrix4 Camera::Projection() const {
  return ownProjection ? *ownProjection : CameraShot::Of(*this).Projection(Aspect());
}

// The plane takes the place of the near one: both are where clip z is -w. The far one tilts along, so that it still
// lies behind the corner of the view that is furthest from the plane.
Matrix4 Camera::ObliqueProjection(const Plane& plane) const {
  Matrix4 projection = Projection();
  const Matrix4 back = projection.Inverse();
  const auto [n, distance] = plane;
  // The far corner on the side to which the normal points, brought back from clip space to the
  // camera's.
  const Vector4 corner = back.Project({n.x < 0 ? -1.0f : 1.0f, n.y < 0 ? -1.0f : 1.0f, 1});
  const float reach = Dot(n, {corner.x, corner.y, corner.z}) + distance * corner.w;
  // A corner almost on the plane would make the division below blow up; the plain projection
  // stays.
  if (std::abs(reach) < 1e-6f) return projection;
  const float row[] = {n.x, n.y, n.z, distance};
  // On the plane the first term is 0, which leaves z = -w. At the corner it is 2 and w is 1, so z
  // = 1, the far end.
  for (int i = 0; i < 4; ++i) projection.m[i * 4 + 2] = row[i] * 2 / reach - projection.m[i * 4 + 3];
  return projection;
}

Vector3 Camera::WorldToScreen(Vector3 point) const {
  const Vector3 seen = ViewMatrix().Point(point);
  const Vector4 clip = Projection().Project(seen);
  const Vector2 size = PixelSize();
  // Keeps a point level with the camera from dividing by zero.
  const float w = clip.w != 0 ? clip.w : 1e-6f;
  return {(clip.x / w + 1) / 2 * size.x, (clip.y / w + 1) / 2 * size.y, seen.z};
}

Vector3 Camera::ScreenToWorld(Vector3 place) const {
  const Ray ray = ScreenRay(place);
  // The depth is measured along the camera's forward axis, not along the ray. For a ray 60 degrees
  // off, ahead is 0.5, so depth 10 lies 20 along the ray.
  const float ahead = Dot(ray.direction, Owner()->Forward());
  return ray.At(ahead > 0 ? place.z / ahead : 0);
}
