/*
 * Computes the camera's pose anew at each call from the cut-scene's time and its own fields.
 * Without a cut-scene it stays at the start of the move.
 */
#include "game/events/contest/runway_camera.h"

#include <algorithm>
#include <cmath>

#include "engine/base/math.h"
#include "engine/base/type_info.h"
#include "engine/motion/cut_scene.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "game/common/stage/stage.h"

REGISTER_TYPE(RunwayCamera)

CameraShot RunwayCamera::Shot() const {
  constexpr float covered = 156;  // units of the interface
  const CutScene* scene = Owner()->GetInParents<CutScene>();
  const Stage* stage = Stage::Current();
  const float passed = scene ? std::clamp((scene->Time() - start) / seconds, 0.0f, 1.0f) : 0;
  // Eases in and out: a quarter of the time gives 0.0625 * 2.5 = 0.156 of the way, half gives 0.5.
  const float share = passed * passed * (3 - 2 * passed);
  Vector3 origin;
  if (stage) origin = stage->clientRoot->Position();
  if (isWithHer && stage && stage->Who(Stage::Client))
    origin = stage->Who(Stage::Client)->Owner()->Position();
  const Vector3 from = Lerp(eye, eyeEnd, share), to = Lerp(at, atEnd, share);
  const float screen = Canvas::AuthoredScreenSize().y;
  // The lens counts for the uncovered height alone, so the tangent is widened to the full screen:
  // with 1560 units, by 1560 / 1404 = 1.11.
  const float half =
      std::tan(Lerp(lens, lensEnd, share) / 2 * DegreesToRadians) * screen / (screen - covered);
  CameraShot shot = VirtualCamera::Shot();
  shot.position = origin + from;
  shot.rotation = Quaternion::LookRotation(to - from);
  shot.fieldOfView = 2 * std::atan(half) / DegreesToRadians;
  shot.shift = {0, covered / screen};
  return shot;
}
