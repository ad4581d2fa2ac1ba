// What renderers of a scene show, from the asset store. What is missing or damaged is told once and left out: the rest of
// the scene stands.
#pragma once
#include <memory>
#include <string>

#include "engine/assets/asset_store.h"
#include "engine/base/task.h"

void TellMissing(const std::string& key, const std::string& error);

template <typename T>
Task<std::shared_ptr<const T>> LoadShown(std::string key) {
  AssetOperation load;
  try {
    load = AssetStore::Load<T>(key);
  } catch (const InvalidAssetKey& error) {
    TellMissing(key, error.what());
    co_return nullptr;
  }
  co_await load.Task();
  const std::shared_ptr<const T> content = load.Content<T>();
  if (!content) TellMissing(key, load.Error());
  AssetStore::Release(load);
  co_return content;
}
