#include "game/common/stage/stage_view.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/device/screen.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"

REGISTER_TYPE(StageView)

float StageView::Covered() const { return std::min(covered, Canvas::AuthoredScreenSize().y - leastFree); }

float StageView::HeightAt(float y) const {
  const float screen = Canvas::AuthoredScreenSize().y;
  return foot + (y / Screen::Size().y * screen - Covered()) / (screen - Covered() - coveredAbove) * tall;
}

CameraShot StageView::Shot() const {
  // What the free part shows, grown to the whole screen.
  const Vector2 screen = Canvas::AuthoredScreenSize();
  const float unit = tall / (screen.y - Covered() - coveredAbove);
  const float half = unit * screen.y / 2, middle = foot - unit * Covered() + half;
  const Vector3 eye = Owner()->Position();
  CameraShot shot = VirtualCamera::Shot();
  // People face +z, and one looks at them: to the viewer's right is -x.
  shot.rotation = Quaternion::Euler({0, 180, 0});
  shot.fieldOfView = 2 * std::atan(half / std::max(0.1f, std::abs(eye.z))) / DegreesToRadians;
  shot.shift = {aside / (half * screen.x / screen.y), (eye.y - middle) / half};
  return shot;
}
