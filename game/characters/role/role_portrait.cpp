#include "game/characters/role/role_portrait.h"

#include "engine/draw/mesh_batch.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/characters/role/role.h"
#include "game/characters/role/role_face.h"

std::shared_ptr<const Texture> DrawPortrait(const Role& role, const PortraitFrame& frame) {
  const auto target = std::make_shared<RenderTarget>(frame.width, frame.height, TargetFormat{24, 4});
  const SceneObject& her = *role.Owner();
  if (RoleFace* face = her.GetInChildren<RoleFace>()) face->OpenEyes();
  const Quaternion around = her.Rotation() * Quaternion::Euler({0, frame.turn, 0});
  constexpr float distance = 5;
  const Vector3 eye = her.ToWorld({0, frame.middle, 0}) + around * Vector3(0, 0, distance);
  const Quaternion back = around * Quaternion::Euler({0, 180, 0});
  const float angle = 2 * std::atan(frame.half / distance) / DegreesToRadians;

  static MeshBatch batch;
  const RenderTarget* before = Gpu::DrawInto(target.get());
  Gpu::Clear({0, 0, 0, 0});
  batch.Begin(Matrix4::Placement(eye, back, {1, 1, 1}).Inverse(),
              Matrix4::Perspective(angle, float(frame.width) / float(frame.height), 1, 10), FullQuality());
  batch.SetLight(around * Vector3(0.521f, 0.501f, 0.691f));
  for (ModelRenderer* piece : her.GetAllInChildren<ModelRenderer>()) piece->AddTo(batch);
  batch.End();
  Gpu::DrawInto(before);
  return {target, &target->Content()};
}
