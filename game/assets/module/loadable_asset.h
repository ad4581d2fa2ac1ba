// Names for assets that settings and other data hold, before anything is loaded.
#pragma once
#include <string>
#include <string_view>

#include "engine/assets/asset_reference.h"

// The form without an id type is the common base, so code can hold any such asset and ask for its
// key without knowing how it is identified.
template <class TAssetId = void>
class LoadableAsset;

template <>
class LoadableAsset<void> {
 public:
  virtual ~LoadableAsset() = default;
  virtual std::string AssetKey() const = 0;
  // Worth asking before a load: AssetModule answers an empty key with a failed result.
  virtual bool AssetKeyIsValid() const = 0;
};

// Stores the id only; how it becomes a key is left to the derived classes.
template <class TAssetId>
class LoadableAsset : public LoadableAsset<> {
 public:
  explicit LoadableAsset(TAssetId id) : assetId(std::move(id)) {}
  const TAssetId& AssetId() const { return assetId; }

 protected:
  TAssetId assetId;
};

template <class TObject>
class LoadablePellanAsset : public LoadableAsset<AssetReference<TObject>> {
 public:
  using LoadableAsset<AssetReference<TObject>>::LoadableAsset;
  // The base depends on a template parameter, so its member is found only through this->.
  std::string AssetKey() const override { return this->assetId.RuntimeKey(); }
  bool AssetKeyIsValid() const override { return this->assetId.RuntimeKeyIsValid(); }
};

struct ResourcesId {
  std::string assetPath;  // in the project
  const std::string& AssetPath() const { return assetPath; }
};

namespace AssetUtil {
// "Assets/Art/Resources/ui/Panel.asset" is "ui/Panel"; a path without "/Resources/" is nothing.
std::string GetResourcesPathFromAssetPath(std::string_view assetPath);
}  // namespace AssetUtil

// Its key is worked out from the project path on each call, not stored.
template <class TObject>
class LoadableResourcesAsset : public LoadableAsset<ResourcesId> {
 public:
  using LoadableAsset<ResourcesId>::LoadableAsset;
  std::string AssetKey() const override {
    return AssetUtil::GetResourcesPathFromAssetPath(assetId.assetPath);
  }
  // False for a path outside a "/Resources/" folder, whose key comes out empty.
  bool AssetKeyIsValid() const override { return !AssetKey().empty(); }
};
