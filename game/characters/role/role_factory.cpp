/*
 * Makes roles on new scene objects and waits for each to build itself, so that a caller gets
 * either a finished role or null, with the half-built one destroyed.
 */
#include "game/characters/role/role_factory.h"

#include "engine/scene/scene_object.h"
#include "game/characters/config/avatar_config.h"

Task<Ref<Role>> RoleFactory::Create(std::string person) {
  const AvatarConfig* config = FindAvatar(person);
  return Create(std::move(person), config ? config->clothes : std::vector<std::string>(), MorphyType::None);
}

Task<Ref<Role>> RoleFactory::Create(std::string person, std::vector<std::string> ids, MorphyType shape) {
  const Ref<SceneObject> object = SceneObject::Create(person);
  object->SetPosition({0, -500, 0});
  const Ref<Role> role = object->Add<Role>();
  const bool isBuilt = co_await role->Build(person, std::move(ids), shape);
  // The role may be destroyed during the wait, so the reference is tested as well as the result.
  if (isBuilt && role) co_return role;
  Delete(role);
  co_return nullptr;
}

Task<Ref<Role>> RoleFactory::Copy(Ref<Role> role) {
  if (!role) co_return nullptr;
  const Ref<Role> copy = co_await Create(role->Person(), role->Look().Ids(), role->Shape());
  // Creation takes only ids and a shape, so hidden ornaments are carried over here.
  for (const DressCategory category : {DressCategory::Dress, DressCategory::HairStyle})
    if (copy && role && role->HidesOrnament(category)) copy->ShowOrnament(category, false);
  co_return copy;
}

void RoleFactory::Delete(const Ref<Role>& role) {
  if (role) role->Owner()->Destroy();
}
