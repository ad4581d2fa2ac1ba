// KitRole: a figure of the test scenes. She is made of one skeleton, a set of clothes and a morph, and wears whatever she
// is told to, also what nobody owns. Models, fit, bones and movements are those of every other role.
//
//   KitRole* her = object->Add<KitRole>();
//   her->scheduler = std::make_shared<LastExclusiveScheduler>();
//   co_await her->PrepareConfigurations();
//   co_await her->Prepare("normal", "normal", {"skin", "underwear_001", "underwear_002"});
//   co_await her->Attach({"Dress_TieredBoho"}, {"underwear_001", "underwear_002"});   // the latter where there is room
#pragma once
#include <optional>

#include "engine/scene/component.h"
#include "game/assets/module/object_handle.h"
#include "game/role_kit/kit_clothes.h"
#include "game/role_kit/scheduler.h"

class Animator;
class ModelRenderer;
class RoleFace;
class RoleFigure;
class RoleLook;
class RoleMovement;

class KitRole : public Component {
 public:
  std::shared_ptr<Scheduler> scheduler;  // without one she can't be prepared, nor change her morph

  // How each ended is told by a code of ModelResultCode, and in words.
  Task<AsyncResult<>> PrepareConfigurations();
  Task<AsyncResult<>> Prepare(std::string morphId, std::string skeletonId,
                              std::vector<std::string> clothIds);  // once
  Task<AsyncResult<>> SwitchMorph(std::string morphId);
  Task<AsyncResult<>> Attach(std::vector<std::string> clothIds, std::vector<std::string> optionalIds);
  Task<AsyncResult<>> Detach(std::vector<std::string> clothIds,
                             std::optional<std::vector<std::string>> optionalIds);

  bool IsReady() const { return isReady_; }
  const std::string& Morph() const { return morph_.id; }  // empty before the first
  const KitClothes& Clothes() const { return clothes_; }
  const KitConfigurations* Configurations() const {
    return configurations_.get();
  }  // null while not prepared
  Animator* Motion() const { return motion_.Get(); }  // its parameters are "poseId" and "switchCloth"
  Task<> PaintFace(const RoleLook& makeup);           // on her own colours
  COMPONENT(Component)

 protected:
  void OnDestroyed() override;

 private:
  bool Build(const SkeletonConfiguration& skeleton, std::vector<std::shared_ptr<const RoleModel>> models);
  bool PlayMorph(const std::string& id);
  Task<> Dress();

  Ref<IObjectHandle<KitConfigurations>> handle_;
  std::shared_ptr<const KitConfigurations> configurations_;
  KitClothes clothes_;
  MorphConfiguration morph_;
  std::string person_;
  std::shared_ptr<const RoleModel> body_, ownHair_;
  bool isReady_ = false;
  int lastDress_ = 0, shownDress_ = 0;

  Ref<RoleFigure> figure_;
  Ref<MorphMixer> mixer_;
  Ref<RoleMovement> movement_;
  Ref<Animator> motion_;
  Ref<ModelRenderer> head_;
  Ref<RoleFace> face_;
};
