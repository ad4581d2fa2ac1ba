/*
 * Loads a model and then its textures through the asset manager and hands them out as one shared
 * object. Load gives up with null at the first thing that fails, and the destructor releases the
 * handles gathered so far. The list of textures runs parallel to the model's parts, which
 * Materials relies on.
 */
#include "game/characters/role/role_model.h"

#include "engine/base/log.h"
#include "engine/draw/mesh.h"
#include "game/characters/role/dressup_progress.h"

Task<std::shared_ptr<const RoleModel>> RoleModel::Load(std::string id, const Role* forWhom) {
  const auto loaded = std::make_shared<RoleModel>();
  loaded->id_ = id;
  const std::string asset = "models/" + id;
  // Progress is reported only for a role and only when the asset isn't prepared yet. The answer is
  // kept, so that listening and unlistening match.
  const bool isOnItsWay = forWhom && !AssetManager::IsAssetPrepared(asset);
  loaded->model_ = AssetManager::LoadAssetAsync<Model>(asset, isOnItsWay);
  if (isOnItsWay) DressupProgress::ListenProgress(forWhom, loaded->model_.Progress());
  co_await loaded->model_.Task();
  if (isOnItsWay) DressupProgress::UnListenProgress(loaded->model_.Progress());
  if (!loaded->model_.Content()) {
    LogWarning("The model of {0} can't be loaded: {1}", id, loaded->model_.Result().Error);
    co_return nullptr;
  }
  // All texture loads start before the first is awaited. A part without a texture gets an empty
  // handle, so the indices still match the parts.
  for (const ModelPart& part : loaded->Content().parts)
    loaded->textures_.push_back(part.texture.empty()
                                    ? AssetLoadHandle<Texture>()
                                    : AssetManager::LoadAssetAsync<Texture>("textures/" + part.texture));
  for (const AssetLoadHandle<Texture>& texture : loaded->textures_) {
    if (!texture) continue;
    co_await texture.Task();
    if (texture.Content()) continue;
    LogWarning("{0} can't be loaded, {1} needs it", texture.AssetId(), id);
    co_return nullptr;
  }
  co_return loaded;
}

RoleModel::~RoleModel() {
  model_.Release();
  for (const AssetLoadHandle<Texture>& texture : textures_) texture.Release();
}

std::vector<std::shared_ptr<const MeshMaterial>> RoleModel::Materials() const {
  std::vector<std::shared_ptr<const MeshMaterial>> materials;
  for (std::size_t i = 0; i < textures_.size(); ++i)
    materials.push_back(std::make_shared<MeshMaterial>(
        Content().parts[i], textures_[i] ? textures_[i].Shared() : std::shared_ptr<const Texture>()));
  return materials;
}
