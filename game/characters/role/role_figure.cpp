/*
 * Dresses a skeleton in meshes that have been fitted to each other. Fit hands the costly work to
 * RunInBackground and returns a result that owns its source models; Show then swaps the visible
 * pieces in one go, without waiting. Both rely on the same numbering: the body is model 0 of the
 * outfit, and the garments follow in the outfit's own order. Build has to run before Show, since
 * the pieces hang on its bones and loose hair collides with its back.
 */
#include "game/characters/role/role_figure.h"

#include <algorithm>

#include "engine/base/background.h"
#include "engine/base/type_info.h"
#include "engine/physics/collider.h"
#include "engine/scene/scene_object.h"
#include "engine/space/model_renderer.h"
#include "engine/space/swing.h"
#include "game/characters/config/hidden_skin.h"
#include "game/characters/extras/cloth_extra_manager.h"
#include "game/characters/extras/cloth_fit.h"
#include "game/characters/figure/earrings.h"
#include "game/characters/role/indices_switcher.h"
#include "game/characters/role/role_look.h"
#include "game/characters/role/role_model.h"
#include "game/items/catalogue/prop_item_config_dress.h"

REGISTER_TYPE(RoleFigure)

void RoleFigure::Build(const RoleModel& body) {
  Owner()->GetOrAdd<Rig>()->Build(Skeleton(body.Content().bones));
  back_ = SceneObject::Create("back", Bones()->Bone(BoneAt(Chest).name))->Add<Collider>();
  back_->shape = ColliderShape::Capsule;
  back_->size = {0.18f, 0.5f, 0.18f};
}

Rig* RoleFigure::Bones() const { return Owner()->Get<Rig>(); }

Task<std::shared_ptr<const FittedModels>> RoleFigure::Fit(WornModels models) {
  const auto fitted = std::make_shared<FittedModels>();
  fitted->from = std::move(models);
  // Points into the shared result, as the parameter has been moved from. The coroutine holds that
  // result during the wait, which keeps the model pointers in clothes valid.
  const WornModels& worn = fitted->from;  // kept as long as the work needs it
  std::vector<std::string> ids;
  std::vector<const Model*> clothes;
  for (const auto& model : worn.clothes) {
    ids.push_back(model->Id());
    clothes.push_back(&model->Content());
  }
  // An index that no garment has, so without earrings the search in the outfit's order finds
  // nothing.
  std::size_t earrings = SIZE_MAX;  // their place among the clothes
  for (std::size_t i = 0; i < ids.size(); ++i) {
    // Kept in model units; Show multiplies by modelUnit again for the swing radius.
    fitted->wishes.wider.push_back(ClothExtraManager::Instance().RoomOf(ids[i], ids) / modelUnit);
    const PropItemConfig_Dress* dress = FindDress(ids[i]);
    if (dress && dress->clothesType == DressCategory::Earrings) earrings = i;
  }
  fitted->wishes.hiddenSkin = SkinHiddenBy(ids);
  co_await RunInBackground([&worn, &wishes = fitted->wishes, &outfit = fitted->outfit, clothes, earrings] {
    outfit = Dress(worn.body->Content(), clothes, worn.full, wishes);
    // order[k] is the garment behind models[k + 1]. With order {2, 0} and earrings at 0, the place
    // is 1 and the mesh to change is models[2].
    const auto place = std::ranges::find(outfit.order, earrings);
    if (place != outfit.order.end() && worn.hair)
      HangOverHair(outfit.models[std::size_t(place - outfit.order.begin()) + 1], worn.hair->Content());
  });
  co_return fitted;
}

void RoleFigure::Show(const FittedModels& fitted) {
  const auto& [from, wishes, outfit] = fitted;
  for (const Ref<ModelRenderer>& piece : clothes_)
    if (piece) piece->Owner()->Destroy();
  clothes_.clear();
  for (std::size_t i = 0; i < outfit.models.size(); ++i) {
    const RoleModel& model = i == 0 ? *from.body : *from.clothes[outfit.order[i - 1]];
    clothes_.push_back(Add(model, std::make_shared<Mesh>(outfit.models[i])));
    // A garment has a Swing only if Add found loose vertices in it. The wishes are counted by
    // garment, not by model, hence the way through order.
    if (Swing* swing = i == 0 ? nullptr : clothes_.back()->Owner()->Get<Swing>())
      swing->radius = wishes.wider[outfit.order[i - 1]] * modelUnit;
    if (outfit.models[i].orders.empty()) continue;
    IndicesSwitcher* order = clothes_.back()->Owner()->Add<IndicesSwitcher>();
    order->centerPoint = order->axisPoint = Bones()->Bone(BoneAt(Hips).name);
    order->Use(outfit.models[i].orders);
  }
  if (ClothFit::isEnabled) ClothFit::Apply(*clothes_[0], std::span(clothes_).subspan(1));
  // Hair with the same id keeps its object, as its mesh comes straight from the model and not from
  // the fit; otherwise the old piece goes, even when no new one follows.
  if (!hair_ || !from.hair || hair_->Owner()->name != from.hair->Id()) {
    if (hair_) hair_->Owner()->Destroy();
    hair_ = from.hair ? Add(*from.hair, std::make_shared<Mesh>(from.hair->Content())) : nullptr;
  }
  Owner()->SetLocalPosition({0, outfit.sole * modelUnit, 0});
}

Ref<ModelRenderer> RoleFigure::Add(const RoleModel& model, std::shared_ptr<const Mesh> mesh) {
  const Ref<SceneObject> piece = SceneObject::Create(model.Id(), Owner());
  piece->layer = Owner()->layer;
  ModelRenderer* renderer = piece->Add<ModelRenderer>();
  renderer->rig = Bones();
  const bool isHair = model.Content().parts.front().surface == ModelSurface::Hair;
  const auto isLoose = [](const MeshVertex& vertex) { return vertex.shade[2] > 0; };
  // One vertex with a third shade value above zero is enough to make the whole piece swing.
  if (std::ranges::any_of(mesh->Vertices(), isLoose)) {
    Swing* swing = piece->Add<Swing>();
    swing->carrier = Bones()->Bone(BoneAt(isHair ? Head : Hips).name);
    if (isHair) {  // it falls behind her shoulders, and her back holds it off
      swing->end = {0, -0.25f, -0.13f};
      swing->colliders = {back_};
    }
  }
  renderer->Show(std::move(mesh), model.Materials());
  return renderer;
}

ModelRenderer* RoleFigure::Find(std::string_view id) const {
  if (hair_ && hair_->Owner()->name == id) return hair_.Get();
  for (const Ref<ModelRenderer>& piece : clothes_)
    if (piece && piece->Owner()->name == id) return piece.Get();
  return nullptr;
}

std::vector<std::string> RoleFigure::Shown() const {
  std::vector<std::string> ids;
  for (const Ref<ModelRenderer>& piece : clothes_) ids.push_back(piece->Owner()->name);
  if (hair_) ids.push_back(hair_->Owner()->name);
  return ids;
}
