/*
 * Builds an animal or a toy out of a model and shared bone clips, and plays those clips on it.
 * Load has to succeed before Play, SetPause or IsDone, which use the animator that it adds; Bone
 * alone can be asked earlier.
 */
#include "game/rewarded_video/cat/pet_figure.h"

#include "engine/base/type_info.h"
#include "engine/draw/mesh.h"
#include "engine/motion/bone_clips.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "engine/space/room_renderer.h"
#include "game/characters/role/role_model.h"

REGISTER_TYPE(PetFigure)

Task<bool> PetFigure::Load(std::shared_ptr<const BoneClips> movements) {
  // The rig is the sign that all has been built, so a second call adds nothing twice.
  if (rig_) co_return true;
  const Ref<PetFigure> self = this;
  const std::shared_ptr<const RoleModel> loaded = co_await RoleModel::Load(model);
  // The object may have been destroyed while the model was loading; nothing of it is touched then.
  if (!loaded || !self || IsDying()) co_return false;
  rig_ = Owner()->Add<Rig>();
  rig_->Build(Skeleton(loaded->Content().bones));
  const Ref<ModelRenderer> renderer = Owner()->Add<ModelRenderer>();
  renderer->Show(std::make_shared<Mesh>(loaded->Content()), loaded->Materials());
  renderer->rig = rig_;
  renderer->castsShadow = false;
  motion_ = Owner()->Add<Animator>();
  motion_->SetController(AnimatorController::Of(movements));
  for (GroundShadow* shadow : Owner()->GetAllInChildren<GroundShadow>())
    shadow->follows = rig_->Bone(shadow->Owner()->name);
  co_return true;
}

SceneObject* PetFigure::Bone(std::string_view name) const { return rig_ ? rig_->Bone(name) : nullptr; }

void PetFigure::Play(const std::string& movement, float from) {
  const float fade = motion_->Current().empty() ? 0 : 0.25f;  // it has just come
  // The animator takes the start as a share of the clip: 1.2 seconds into one of 3 seconds is 0.4.
  // The lower bound keeps a clip without length from dividing by zero.
  motion_->CrossFade(movement, fade, 0, from / std::max(0.01f, motion_->StateLength(movement)));
  motion_->Advance(0);
}
