// ComponentAssetLoader: loads a template by its asset id for the component on its object.
//
//   const Ref<StageView> stage = co_await ComponentAssetLoader<StageView>::InstantiateAsync(id, parent,
//                                                               [this] { return !IsDestroyed(); });
//
// Null when the load failed, when the template has no such component, and when the result is no longer
// wanted; whatever was loaded is released then.
#pragma once
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "game/assets/module/asset_manager.h"

template <class TComponent>
struct ComponentAssetLoader {
  using IsWanted = std::function<bool()>;  // none: always

  static Task<Ref<TComponent>> InstantiateAsync(std::string assetId, Ref<SceneObject> parent,
                                                IsWanted inProcessFunc = {}) {
    if (assetId.empty() || (inProcessFunc && !inProcessFunc())) co_return nullptr;
    const AssetLoadHandle<Template> load = AssetManager::LoadAssetAsync<Template>(assetId);
    co_await load.Task();
    Ref<TComponent> copy;
    if (load.Content() && !load.Content()->Roots().empty() && (!inProcessFunc || inProcessFunc()))
      copy = Instantiate(load.Content()->Roots().front()->template Get<TComponent>(), parent.Get());
    if (copy)
      AssetManager::RegisterSelfRelease(load, copy->Owner());
    else
      load.Release();
    co_return copy;
  }
};
