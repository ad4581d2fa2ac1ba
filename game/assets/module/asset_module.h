// AssetModule: loads and downloads assets by their ids, and keeps count of the handles it gives out. All
// answers are result records: nothing here raises an error. It tries nothing twice; the download scheduler
// above it decides on that.
#pragma once
#include <cstdint>
#include <string>
#include <utility>
#include <vector>

#include "engine/assets/asset_store.h"
#include "engine/base/dict.h"
#include "game/assets/module/asset_progress.h"
#include "game/assets/module/loadable_asset.h"
#include "game/assets/module/object_handle.h"
#include "game/core/log/log_util.h"
#include "game/core/waiting/async_result.h"

// LoadGroup casts these to the store's AssetMerge by number, so a changed value changes which
// assets are found.
ENUM(MergeMode, int, UseFirst = 0, Union = 1, Intersection = 2)
ENUM(GroupConstraint, int, RequireAllSuccess = 0, AllowPartialFailure = 1)

template <class TObject>
using LoadResult = AsyncResult<Ref<IObjectHandle<TObject>>>;
template <class TObject>
using GroupLoadResult = AsyncResult<std::vector<Ref<IObjectHandle<TObject>>>>;

// Stored in results as plain numbers and written as numbers into the error lines of a group.
ENUM(AssetResultCode, int, OK = 0, EmptyId = 1, InvalidId = 2, NotFound = 3, Mismatch = 4, NotCompleted = 5,
     OperationFailed = 6, UnknownStatus = 7)

struct DownloadAsyncResult : AsyncResult<> {
  // Set only after a successful download; a failed result keeps 0.
  std::int64_t DownloadedSize = 0;  // bytes
  std::string ToString() const;
};

// Declared early because MakeHandle names it, while its own body calls AssetModule and so has to
// follow that class.
template <class TObject>
class AssetOpHandle;

// Typed templates on the outside, untyped work in Load and LoadGroup. A successful load puts its
// store operation into a new AssetOpHandle with a count of one; releasing the handle brings it
// back to UnloadAssetHandle, which returns the operation to the store.
class AssetModule : public Object, public ILogTarget {
 public:
  // Opens the store and renews the catalogue of downloads. It fails without a network; the old one stays.
  virtual Task<AsyncResult<>> InitializeAsync();
  // Bytes still to download; known at once.
  virtual AsyncResult<std::int64_t> GetAssetDownloadSize(const std::string& assetId);
  virtual std::string BundlesOf(const std::string& assetId);  // that are missing; empty: none
  virtual Task<DownloadAsyncResult> PreDownloadAssetAsync(std::string assetId,
                                                          Ref<IAssetProgress> assetProgress);

  // Adds only the type: it picks the asset kind, lets Load do the work and wraps the operation.
  // Two loads of the same id give two handles, each to be released.
  template <class TObject>
  Task<LoadResult<TObject>> LoadAssetAsync(std::string assetId, Ref<IAssetProgress> assetProgress = nullptr) {
    const AsyncResult<AssetOperation> loaded =
        co_await Load(assetId, ErrorPrefix(assetId), AssetKindOf<TObject>(), assetProgress);
    // Takes the failure over into the typed result; no handle is made, and Load has already
    // released its operation.
    if (loaded.Status != AsyncResultStatus::Succeeded) co_return LoadResult<TObject>().DoResult(loaded);
    co_return LoadResult<TObject>().DoSucceed(MakeHandle<TObject>(assetId, loaded.Content));
  }
  // Not a coroutine: it reads the key at once and passes on the other overload's task. An asset
  // with an empty key fails there with EmptyId.
  template <class TObject>
  Task<LoadResult<TObject>> LoadAssetAsync(LoadablePellanAsset<TObject> asset,
                                           Ref<IAssetProgress> assetProgress = nullptr) {
    return LoadAssetAsync<TObject>(asset.AssetKey(), std::move(assetProgress));
  }
  // The handles follow the assets that the store located, not the keys that were passed in. With
  // AllowPartialFailure some may be absent as well, so match them by Key() and not by position.
  template <class TObject>
  Task<GroupLoadResult<TObject>> LoadAssetsAsync(std::vector<std::string> keys, MergeMode mergeMode,
                                                 GroupConstraint constraint,
                                                 Ref<IAssetProgress> assetProgress = nullptr) {
    const AsyncResult<LoadedGroup> loaded =
        co_await LoadGroup(keys, mergeMode, constraint, AssetKindOf<TObject>(), assetProgress);
    if (loaded.Status != AsyncResultStatus::Succeeded) co_return GroupLoadResult<TObject>().DoResult(loaded);
    std::vector<Ref<IObjectHandle<TObject>>> handles;
    for (const auto& [key, operation] : loaded.Content)
      handles.push_back(MakeHandle<TObject>(key, operation));
    co_return GroupLoadResult<TObject>().DoSucceed(std::move(handles));
  }
  void UnloadAsset(const Ref<IObjectHandle<>>& objectHandle);

  // Adds one reference to those MakeHandle started with. Each needs its own UnReferenceAssetHandle
  // or UnloadAssetHandle before the store gets the operation back.
  void ReferenceAssetHandle(const IObjectHandle<>* handle);
  bool UnReferenceAssetHandle(const IObjectHandle<>* handle);  // true: that was the last reference
  // Called by the handle's Release; gives up one reference and, if it was the last, the operation.
  void UnloadAssetHandle(const IObjectHandle<>* handle, const AssetOperation& operation);

  // Starts the error texts. A group passes its keys joined, so a and b give "asset id [a|b]".
  static std::string ErrorPrefix(const std::string& assetId) { return "asset id [" + assetId + "]"; }

 private:
  using LoadedGroup = std::vector<std::pair<std::string, AssetOperation>>;

  // The handle has to exist before it is counted, because the count is kept under its instance id.
  // Without that first reference, UnloadAssetHandle would find no entry and never release the
  // operation.
  template <class TObject>
  Ref<IObjectHandle<TObject>> MakeHandle(const std::string& key, const AssetOperation& operation) {
    const Ref<AssetOpHandle<TObject>> handle = MakeRef<AssetOpHandle<TObject>>(key, operation, this);
    ReferenceAssetHandle(handle.Get());
    return handle;
  }
  Task<AsyncResult<AssetOperation>> Load(std::string assetId, std::string errorPrefix, const AssetKind& kind,
                                         Ref<IAssetProgress> assetProgress);
  Task<AsyncResult<LoadedGroup>> LoadGroup(std::vector<std::string> keys, MergeMode mergeMode,
                                           GroupConstraint constraint, const AssetKind& kind,
                                           Ref<IAssetProgress> assetProgress);

  // An entry is removed when its count reaches 0, so the ids in here are those of handles still in
  // use.
  Dict<std::int64_t, int> _assetHandleRefCounts;  // by the handles' instance ids
};

// Ties one store operation to its key and its module. It never calls the store to release; the
// module does that, so that the reference count is respected.
template <class TObject>
class AssetOpHandle : public IObjectHandle<TObject> {
 public:
  AssetOpHandle(std::string key, AssetOperation operation, Ref<AssetModule> onAssetModule)
      : key_(std::move(key)), operation_(std::move(operation)), onAssetModule_(std::move(onAssetModule)) {}
  const std::string& Key() const override { return key_; }
  std::shared_ptr<const TObject> Content() const override { return operation_.template Content<TObject>(); }
  // There is no flag of its own: the handle counts as released once its operation is no longer
  // valid.
  bool IsReleased() const override { return !operation_.IsValid(); }
  void Release() override {
    // With further references on the handle this only lowers the count, and the content stays
    // available.
    if (!IsReleased() && onAssetModule_) onAssetModule_->UnloadAssetHandle(this, operation_);
  }
  // The doubled braces print as single ones, giving "{key: operation}".
  std::string ToString() const { return Format("{{{0}: {1}}}", key_, operation_.ToString()); }

 private:
  std::string key_;
  AssetOperation operation_;
  Ref<AssetModule> onAssetModule_;
};
