#include "game/rewarded_video/cat/pet_figure.h"

#include "engine/base/type_info.h"
#include "engine/draw/mesh.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "engine/space/room_renderer.h"
#include "game/characters/role/role_model.h"

REGISTER_TYPE(PetFigure)

Task<bool> PetFigure::Load() {
  if (rig_) co_return true;
  const Ref<PetFigure> self = this;
  const std::shared_ptr<const RoleModel> loaded = co_await RoleModel::Load(model);
  if (!loaded || !self || IsDying()) co_return false;
  rig_ = Owner()->Add<Rig>();
  rig_->Build(Skeleton(loaded->Content().bones));
  const Ref<ModelRenderer> renderer = Owner()->Add<ModelRenderer>();
  renderer->Show(std::make_shared<Mesh>(loaded->Content()), loaded->Materials());
  renderer->rig = rig_;
  renderer->castsShadow = false;
  for (GroundShadow* shadow : Owner()->GetAllInChildren<GroundShadow>())
    shadow->follows = rig_->Bone(shadow->Owner()->name);
  co_return true;
}

SceneObject* PetFigure::Bone(std::string_view name) const { return rig_ ? rig_->Bone(name) : nullptr; }

void PetFigure::Play(const BoneClip& clip, float from) {
  before_ = pose_;
  faded_ = before_.empty() ? 1 : 0;
  clip_ = &clip;
  time_ = from;
  Step(0);
}

void PetFigure::Step(float seconds) {
  constexpr float fade = 0.25f;
  if (!clip_ || !rig_) return;
  time_ += seconds;
  faded_ = std::min(1.f, faded_ + seconds / fade);
  pose_ = clip_->At(time_);
  if (faded_ < 1) {
    const float share = faded_ * faded_ * (3 - 2 * faded_);
    for (std::size_t i = 0; i < pose_.size() && i < before_.size(); ++i)
      pose_[i] = {Lerp(before_[i].position, pose_[i].position, share),
                  Slerp(before_[i].rotation, pose_[i].rotation, share)};
  }
  rig_->SetLocalPose(pose_);
}
