/*
 * Draws a studio by itself from a fixed spot in front of it, and tells where a point of that
 * studio falls in the picture. Both functions rest on the same distance, height and middle, so
 * signs laid over the picture keep fitting when these change.
 */
#include "game/decoration/room/studio_picture.h"

#include <cmath>

#include "engine/draw/gpu.h"
#include "engine/scene/scene_object.h"
#include "engine/space/snapshot.h"
#include "game/decoration/room/studio_room.h"

// Metres: where one stands, and how much of the studio's front fits in.
static constexpr float distance = 6.4f, tall = 2.95f, middle = 1.04f;
static constexpr int width = 640, height = 384;

std::shared_ptr<const Texture> DrawStudio(const StudioRoom& room) {
  SceneObject& studio = *room.Owner();
  const bool wasShown = studio.IsActiveSelf();
  CameraShot shot;
  shot.position = studio.ToWorld({0, middle, distance});
  shot.rotation = studio.Rotation() * Quaternion::Euler({0, 180, 0});
  shot.fieldOfView = 2 * std::atan(tall / 2 / distance) / DegreesToRadians;
  shot.nearPlane = 1;
  shot.farPlane = 20;
  studio.SetActive(true);
  const std::shared_ptr<const RenderTarget> picture = DrawAlone(studio, shot, width, height);
  studio.SetActive(wasShown);
  // The pointer handed out shares ownership of the render target, so the texture inside it lives
  // as long as somebody holds the picture.
  return {picture, &picture->Content()};
}

Vector2 PlaceInPicture(Vector3 place) {
  // One looks along -z: x grows to the left.
  const float half = tall / 2 * (distance - place.z) / distance;
  // At z = 0 half the height is 1.475 m, so y = 2.515 gives 1, the upper edge; nearer points
  // spread further out.
  return {-place.x / (half * float(width) / float(height)), (place.y - middle) / half};
}
