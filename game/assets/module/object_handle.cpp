/*
 * Ties handles to a scene object: RegisterSelfRelease puts them into an AssetSelfRelease component
 * there, which releases them all when it is destroyed.
 */
#include "game/assets/module/object_handle.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"

REGISTER_TYPE(AssetSelfRelease)

void AssetSelfRelease::AddHandle(const Ref<IObjectHandle<>>& handle) {
  if (!handle) return;
  _objectHandles.push_back(handle);
  // Added and cleared together with the handles, so both lists keep the same order.
  handleKeys.push_back(handle->Key());
}

void AssetSelfRelease::AddHandles(const std::vector<Ref<IObjectHandle<>>>& handles) {
  for (const Ref<IObjectHandle<>>& handle : handles) AddHandle(handle);
}

void AssetSelfRelease::ReleaseHandles() {
  for (const Ref<IObjectHandle<>>& handle : _objectHandles)
    if (handle) handle->Release();
  _objectHandles.clear();
  handleKeys.clear();
}

void AssetModuleUtil::RegisterSelfRelease(const Ref<IObjectHandle<>>& handle, SceneObject* onGo) {
  // In these cases nothing is tied, and a handle still in use stays with the caller to release.
  if (!handle || handle->IsReleased() || !onGo || onGo->IsDestroyed()) return;
  // One component per object gathers all its handles.
  AssetSelfRelease* release = onGo->Get<AssetSelfRelease>();
  if (!release) release = onGo->Add<AssetSelfRelease>();
  release->AddHandle(handle);
}
