/*
 * Builds a figure from the kit's settings and changes her clothes and shape. PrepareConfigurations
 * must succeed first; Prepare then makes the bones, head and face and sets the first morph and
 * clothes. SwitchMorph, Attach and Detach later change morph_ or clothes_, and like Prepare they
 * end in Dress, which fits the models anew and shows them. As she may be destroyed during a wait,
 * these methods check IsDying before they touch her parts.
 */
#include "game/role_kit/kit_role.h"

#include <algorithm>

#include "engine/base/log.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "game/assets/game/game_asset_logic.h"
#include "game/characters/config/avatar_config.h"
#include "game/characters/role/role_colours.h"
#include "game/characters/role/role_face.h"
#include "game/characters/role/role_figure.h"
#include "game/characters/role/role_look.h"
#include "game/characters/role/role_model.h"
#include "game/characters/role/role_movement.h"

REGISTER_TYPE(KitRole)

static AsyncResult<> Failed(ModelResultCode code, std::string error) {
  return AsyncResult<>().DoFail(int(code), std::move(error));
}
static bool IsDone(const AsyncResultBase& result) { return result.Status == AsyncResultStatus::Succeeded; }

Task<AsyncResult<>> KitRole::PrepareConfigurations() {
  if (configurations_) co_return AsyncResult<>().DoSucceed();
  const auto loaded =
      co_await GameAssetLogic::Instance().LoadAssetAsync<KitConfigurations>("rolekit/configurations");
  if (!IsDone(loaded))
    co_return Failed(ModelResultCode::ConfigurationFail,
                     Format("load model configurations fail: [{0}] {1}", loaded.Code, loaded.Error));
  // Kept so that OnDestroyed can release it; it is null when loading has never succeeded.
  handle_ = loaded.Content;
  configurations_ = handle_->Content();
  co_return AsyncResult<>().DoSucceed();
}

void KitRole::OnDestroyed() {
  if (handle_) handle_->Release();
}

Task<AsyncResult<>> KitRole::Prepare(std::string morphId, std::string skeletonId,
                                     std::vector<std::string> clothIds) {
  const std::string prefix = Format("prepare role [{0}|{1}]", morphId, skeletonId);
  // Once she is ready, further calls succeed without a look at their arguments.
  if (isReady_) co_return AsyncResult<>().DoSucceed();
  if (!configurations_)
    co_return Failed(ModelResultCode::ConfigurationFail, prefix + ": configurations is NOT ready");
  // Without a scheduler there is no token, and the call ends before anything is loaded.
  const Ref<Object> token = scheduler ? scheduler->Retain("role") : nullptr;
  if (!token) co_return Failed(ModelResultCode::ScheduleRetainFail, prefix + ": retain schedule fail");

  const SkeletonConfiguration* skeleton = configurations_->FindSkeleton(skeletonId);
  const Task<LoadedClothes> loading = KitClothes::Load(*configurations_, clothIds);
  std::vector<std::shared_ptr<const RoleModel>> models;
  // The order counts: Build takes the first as body, the second as head and the third as her own
  // hair. An unknown skeleton or person leaves the list empty, which ends in SkeletonFail below.
  if (const AvatarConfig* person = skeleton ? FindAvatar(skeleton->person) : nullptr)
    for (const std::string& id : {skeleton->asset, "head_" + skeleton->person, person->style})
      models.push_back(co_await RoleModel::Load(id));
  const LoadedClothes clothes = co_await loading;

  // Given back before the results are looked at, so a failed load does not keep the token.
  if (!scheduler->Release("role", token))
    co_return Failed(ModelResultCode::ScheduleReleaseFail, prefix + ": release schedule fail");
  if (!IsDone(clothes)) co_return AsyncResult<>().DoResult(clothes);
  // The check for empty models also guards `*skeleton`: when that is null, no model was loaded.
  if (IsDying() || models.empty() || !Build(*skeleton, models))
    co_return Failed(ModelResultCode::SkeletonFail, Format("skeleton [{0}]: switch failed", skeletonId));
  // Before Dress, which reads the shape from morph_.
  if (!PlayMorph(morphId))
    co_return Failed(ModelResultCode::MorphFail, Format("morph [{0}]: switch failed", morphId));
  if (!clothes_.Attach(clothes.Content, true))
    co_return Failed(ModelResultCode::ClothFail,
                     Format("clothes [{0}]: attach failed", Join(clothIds, ", ")));
  // Set before the wait, so IsReady is already true while the first fit is being made.
  isReady_ = true;
  co_await Dress();
  co_return AsyncResult<>().DoSucceed();
}

// A later attempt finds the bones that an earlier one has left.
bool KitRole::Build(const SkeletonConfiguration& skeleton,
                    std::vector<std::shared_ptr<const RoleModel>> models) {
  // A null is a model that failed to load. Nothing has been made yet, so another attempt can start
  // from the beginning.
  if (std::ranges::count(models, nullptr) > 0) return false;
  // The person, body and head of the first build then stay, whatever skeleton is named now.
  if (figure_) return true;
  person_ = skeleton.person;
  body_ = models[0];
  ownHair_ = models[2];
  const Ref<SceneObject> figure = SceneObject::Create("bones", Owner());
  figure_ = figure->Add<RoleFigure>();
  figure_->Build(*body_);
  // After the bones are built, because the mixer records their places when it is created.
  mixer_ = figure->Add<MorphMixer>();
  movement_ = Owner()->Add<RoleMovement>();
  movement_->SetPerson(person_);
  motion_ = Owner()->Add<Animator>();
  motion_->SetController(AnimatorController::Load("rolekit/figure"));
  head_ = figure_->Add(*models[1], std::make_shared<Mesh>(models[1]->Content()));
  face_ = head_->Owner()->Add<RoleFace>();
  face_->person = person_;
  face_->head = head_;
  PaintFace({}).Forget();
  return true;
}

// Needs the face that Build makes, so it can't be called before that.
Task<> KitRole::PaintFace(const RoleLook& makeup) {
  return face_->Paint(RoleColours(person_, makeup).Face());
}

// At its end, where the shape is whole.
bool KitRole::PlayMorph(const std::string& id) {
  const MorphConfiguration* morph = configurations_ ? configurations_->FindMorph(id) : nullptr;
  if (!morph || !motion_) return false;
  // Played first: if it fails, the mixer and morph_ are unchanged and Morph() still tells the old
  // id.
  if (!motion_->Play(morph->animStateName, motion_->Layer(configurations_->animLayerName), 1)) return false;
  mixer_->SwitchMorph(morph->mix);
  morph_ = *morph;
  return true;
}

Task<AsyncResult<>> KitRole::SwitchMorph(std::string morphId) {
  const std::string prefix = Format("switch morph [{0}]", morphId);
  // The morph she already has needs neither scheduler nor loading.
  if (morphId == Morph()) co_return AsyncResult<>().DoSucceed();
  const Ref<Object> token = scheduler ? scheduler->Retain("morph") : nullptr;
  if (!token) co_return Failed(ModelResultCode::ScheduleRetainFail, prefix + ": retain schedule fail");
  if (!configurations_)
    co_return Failed(ModelResultCode::MorphFail, Format("morph [{0}]: switch failed", morphId));
  // Only the success of this load matters here; what she wears stays in clothes_.
  const LoadedClothes clothes = co_await KitClothes::Load(*configurations_, clothes_.Ids());
  if (!scheduler->Release("morph", token))
    co_return Failed(ModelResultCode::ScheduleReleaseFail, prefix + ": release schedule fail");
  if (!IsDone(clothes)) co_return AsyncResult<>().DoResult(clothes);
  if (IsDying() || !PlayMorph(morphId))
    co_return Failed(ModelResultCode::MorphFail, Format("morph [{0}]: switch failed", morphId));
  co_await Dress();
  co_return AsyncResult<>().DoSucceed();
}

Task<AsyncResult<>> KitRole::Attach(std::vector<std::string> clothIds, std::vector<std::string> optionalIds) {
  if (!configurations_)
    co_return Failed(ModelResultCode::ConfigurationFail, "model configuration is NOT ready");
  const Task<LoadedClothes> loading = KitClothes::Load(*configurations_, clothIds),
                            filling = KitClothes::Load(*configurations_, optionalIds);
  const LoadedClothes clothes = co_await loading, optional = co_await filling;
  AsyncResult<> result;
  result.DoCombineErrors(clothes);
  result.DoCombineErrors(optional);
  // When either list has failed, nothing of the two is put on.
  if (IsDying() || !IsDone(result)) co_return result;
  // The mandatory ones go first and push out what is in their way; the optional ones then fill
  // only what is left free. A dress thus keeps off the underwear it covers.
  clothes_.Attach(clothes.Content, true);
  clothes_.Attach(optional.Content, false);
  co_await Dress();
  co_return result;
}

Task<AsyncResult<>> KitRole::Detach(std::vector<std::string> clothIds,
                                    std::optional<std::vector<std::string>> optionalIds) {
  if (!configurations_)
    co_return Failed(ModelResultCode::ConfigurationFail, "model configuration is NOT ready");
  // Loaded before anything is taken off, so a failure leaves her dressed as she was. Without a
  // list there is nothing to load.
  const LoadedClothes optional =
      co_await KitClothes::Load(*configurations_, optionalIds.value_or(std::vector<std::string>()));
  if (IsDying() || !IsDone(optional)) co_return AsyncResult<>().DoResult(optional);
  // Taking off first makes the room into which the optional ones may go.
  clothes_.Detach(clothIds);
  const bool isFilled = clothes_.Attach(optional.Content, false);
  co_await Dress();
  // Reported only to a caller who gave a list. By then the clothes are off and shown so.
  if (optionalIds && !isFilled)
    co_return Failed(ModelResultCode::ClothFail, Format("cloth {0}: attached failed", Join(clothIds, ", ")));
  co_return AsyncResult<>().DoSucceed();
}

Task<> KitRole::Dress() {
  // Without a figure there is nothing to show, but clothes_ keeps what was attached, and the Dress
  // at the end of Prepare shows it.
  if (!figure_) co_return;
  // Fits can end out of order. If run 2 ends before run 1, shownDress_ is 2 and run 1 drops its
  // older result; if run 1 ends first, both are shown in turn.
  const int number = ++lastDress_;
  // Starts with her own hair, which a piece of the category "HairStyle" replaces below.
  WornModels worn{body_, {}, ownHair_, morph_.full};
  bool hasSkin = false;
  for (const KitCloth& cloth : clothes_.All()) {
    // A piece without a model adds nothing to the fit; it only tells that the body is to be seen.
    hasSkin |= !cloth.model;
    if (cloth.model)
      (cloth.configuration->category == "HairStyle" ? worn.hair : worn.clothes.emplace_back()) = cloth.model;
  }
  const auto fitted = co_await RoleFigure::Fit(std::move(worn));
  if (IsDying() || number < shownDress_) co_return;
  shownDress_ = number;
  figure_->Show(*fitted);
  movement_->stature = fitted->outfit.stature;
  const RoleColours colours(person_, {});
  for (ModelRenderer* piece :
       {figure_->Find(body_->Id()), head_.Get(), figure_->Find(fitted->from.hair->Id())}) {
    colours.Apply(*piece);
    // Without such a piece body, head and hair are hidden, and only the clothes remain.
    piece->Owner()->SetActive(hasSkin);
  }
}
