/*
 * Keeps a list of people with the extras their clothes bring, driven by global events. A person
 * enters the list once she is made; from then on her pieces bring and take their extras one by
 * one, and clothing events for people not in the list are ignored. Derived kinds supply Make, and
 * Load fills their holders in the background.
 */
#include "game/characters/extras/cloth_extras.h"

#include <algorithm>

#include "engine/scene/template.h"
#include "game/assets/module/asset_manager.h"
#include "game/characters/role/role.h"
#include "game/core/basics/global_event.h"

Task<> ClothExtra::Load(std::string path, Ref<SceneObject> holder) {
  const AssetLoadHandle<Template> load = AssetManager::LoadAssetAsync<Template>(path);
  co_await load.Task();
  // The holder can disappear during the wait when the piece is taken off. Then, or without
  // content, nothing is left to tie the asset to, so it is released here instead of with the
  // holder.
  if (!load.Content() || !holder) co_return load.Release();
  for (const Ref<SceneObject>& part : load.Content()->CopyRoots()) {
    part->SetParent(holder.Get(), Reparent::KeepLocal);
    part->SetLayerWithChildren(holder->layer);
  }
  AssetManager::RegisterSelfRelease(load, holder.Get());
}

ClothExtras::ClothExtras() {
  GlobalEvent::AddEvent<&ClothExtras::OnRoleCreated>("CreateRoleEnd", this);
  GlobalEvent::AddEvent<&ClothExtras::OnRoleDestroyed>("RoleDestroyed", this);
  GlobalEvent::AddEvent<&ClothExtras::OnAddedCloth>("AddedCloth", this);
  GlobalEvent::AddEvent<&ClothExtras::OnRemovedCloth>("RemovedCloth", this);
}

const ClothExtras::Carrier* ClothExtras::Find(const Role* role) const {
  const auto found =
      std::ranges::find(carriers_, role, [](const Carrier& carrier) { return carrier.role.Get(); });
  // A carrier whose role is gone may hold an empty reference, which a null role would match, so
  // null is ruled out.
  return role && found != carriers_.end() ? &*found : nullptr;
}

ClothExtra* ClothExtras::Of(const Role& role, std::string_view clothId) const {
  const Carrier* carrier = Find(&role);
  if (!carrier) return nullptr;
  const auto found = std::ranges::find(carrier->things, clothId, &Carried::clothId);
  return found == carrier->things.end() ? nullptr : found->extra.Get();
}

// What she wears already comes now; what she puts on before that, she puts on while she is made.
void ClothExtras::OnRoleCreated(const Arguments& arguments) {
  const Ref<Role> role = arguments.Get<Role*>(0);
  // A repeated event for the same person must not give her a second set.
  if (!role || Find(role.Get())) return;
  Carrier carrier{role, {}};
  for (const std::string& id : role->Look().Ids())
    if (const Ref<ClothExtra> extra = Make(*role, id)) carrier.things.push_back({id, extra});
  carriers_.push_back(std::move(carrier));
}

void ClothExtras::OnRoleDestroyed(const Arguments& arguments) {
  const Role* role = arguments.Get<Role*>(0);
  // Carriers whose role has already gone are swept out along with the one named.
  std::erase_if(carriers_,
                [&](const Carrier& carrier) { return !carrier.role || carrier.role.Get() == role; });
}

void ClothExtras::OnAddedCloth(const Arguments& arguments) {
  Role* role = arguments.Get<Role*>(0);
  const std::string id = arguments.Get<std::string>(1);
  // Find is const because Of uses it too; the list itself isn't const here, so it may be changed.
  auto* carrier = const_cast<Carrier*>(Find(role));
  if (!carrier) return;
  if (const Ref<ClothExtra> extra = Make(*role, id)) carrier->things.push_back({id, extra});
}

void ClothExtras::OnRemovedCloth(const Arguments& arguments) {
  auto* carrier = const_cast<Carrier*>(Find(arguments.Get<Role*>(0)));
  if (carrier)
    std::erase_if(carrier->things,
                  [id = arguments.Get<std::string>(1)](const Carried& thing) { return thing.clothId == id; });
}
