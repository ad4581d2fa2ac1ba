/*
 * Loads icons on first request and hands out the same handle for a path until it is disposed of.
 */
#include "game/items/views/icon_cache_pool.h"

#include "engine/draw/sprites.h"

IconCachePool::Icon IconCachePool::GetIcon(const std::string& icon) {
  // Finished at once, so callers needn't wait for it. It is shared by all pools and never enters
  // icons_, so no pool releases it.
  static const Icon noIcon = [] {
    const Icon load("FAILED_HANDLE");
    load.Finish(nullptr);
    return load;
  }();
  if (icon.empty()) return noIcon;
  Icon& load = icons_[icon];
  if (!load) load = AssetManager::LoadAssetAsync<Sprite>(icon, true);
  return load;
}

void IconCachePool::DisposeIcon(const std::string& icon) {
  const Icon* load = icons_.Find(icon);
  if (!load) return;
  load->Release();
  icons_.erase(icon);
}

void IconCachePool::DisposeAllIcon() {
  for (const auto& [path, load] : icons_) load.Release();
  // Emptied, so that the destructor doesn't release the same loads a second time.
  icons_ = {};
}
