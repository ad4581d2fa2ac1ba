// IconCachePool: the icons of one panel, each loaded once. They go with the pool.
#pragma once
#include "engine/base/dict.h"
#include "game/assets/module/asset_manager.h"

struct Sprite;

class IconCachePool {
 public:
  using Icon = AssetLoadHandle<Sprite>;

  IconCachePool() = default;
  IconCachePool(const IconCachePool&) = delete;
  IconCachePool& operator=(const IconCachePool&) = delete;
  ~IconCachePool() { DisposeAllIcon(); }

  // Equal paths share a load, which only the pool releases. An empty path has failed already.
  Icon GetIcon(const std::string& icon);
  void DisposeIcon(const std::string& icon);
  void DisposeAllIcon();

 private:
  Dict<std::string, Icon> icons_;
};
