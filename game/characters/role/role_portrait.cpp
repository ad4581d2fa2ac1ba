/*
 * Draws one role alone, through a camera that stands before her and follows the way she faces and
 * the sideways shift of her head.
 */
#include "game/characters/role/role_portrait.h"

#include "engine/draw/gpu.h"
#include "engine/scene/scene_object.h"
#include "engine/space/rig.h"
#include "engine/space/snapshot.h"
#include "game/characters/role/role.h"
#include "game/characters/role/role_face.h"

std::shared_ptr<const RenderTarget> DrawPerson(const Role& role, const PortraitFrame& frame) {
  const SceneObject& her = *role.Owner();
  if (RoleFace* face = her.GetInChildren<RoleFace>()) face->OpenEyes();
  const Quaternion around = her.Rotation() * Quaternion::Euler({0, frame.turn, 0});
  const float side = her.ToLocal(role.Bones()->Bone("Head")->Position()).x;  // she shifts her weight
  constexpr float distance = 5;
  CameraShot shot;
  shot.position = her.ToWorld({side, frame.middle, 0}) + around * Vector3(0, 0, distance);
  shot.rotation = around * Quaternion::Euler({0, 180, 0});
  // Half the height over the distance gives half the angle: 0.26 at a distance of 5 is about 3
  // degrees, so the whole field is about 6.
  shot.fieldOfView = 2 * std::atan(frame.half / distance) / DegreesToRadians;
  shot.nearPlane = 1;
  shot.farPlane = 10;
  return DrawAlone(her, shot, frame.width, frame.height, around * Vector3(0.521f, 0.501f, 0.691f));
}

std::shared_ptr<const Texture> DrawPortrait(const Role& role, const PortraitFrame& frame) {
  const std::shared_ptr<const RenderTarget> picture = DrawPerson(role, frame);
  // Shares ownership of the whole render target while pointing at its content, so the target lives
  // as long as the texture is held.
  return {picture, &picture->Content()};
}
