// AssetManager: loads assets by their ids into handles.
//
//   const AssetLoadHandle<Sprite> load = AssetManager::LoadAssetAsync<Sprite>("icons/Bag_StrawSun");
//   co_await load.Task();
//   if (load.Status() == AsyncResultStatus::Succeeded) Show(load.Content());
//   load.Release();                                // exactly once, or:
//   AssetManager::RegisterSelfRelease(load, icon);  // released when this object is destroyed
//
// Copies of a handle are the same load. A release before the load has ended takes effect when it ends.
#pragma once
#include <functional>
#include <memory>
#include <string>
#include <vector>

#include "engine/base/task.h"
#include "game/assets/module/asset_progress.h"
#include "game/assets/module/object_handle.h"
#include "game/assets/scheduler/asset_progress_group.h"
#include "game/core/waiting/async_result.h"

template <class T>
class AssetLoadHandle {
 public:
  AssetLoadHandle() = default;  // no load
  explicit AssetLoadHandle(std::string assetId, Ref<AssetProgress> progress = nullptr)
      : load_(std::make_shared<Load>()) {
    load_->assetId = std::move(assetId);
    load_->progress = std::move(progress);
  }

  explicit operator bool() const { return load_ != nullptr; }
  friend bool operator==(const AssetLoadHandle&, const AssetLoadHandle&) = default;

  ::Task<> Task() const { return load_->end.Task(); }  // ends with the load, also when it failed
  const std::string& AssetId() const { return load_->assetId; }
  const AsyncResult<>& Result() const { return load_->result; }
  AsyncResultStatus Status() const { return load_->result.Status; }
  const Ref<AssetProgress>& Progress() const { return load_->progress; }  // null unless it was asked for
  const T* Content() const { return load_->content.get(); }
  const std::shared_ptr<const T>& Shared() const { return load_->content; }  // may outlive the load
  const Ref<IObjectHandle<T>>& Handle() const { return load_->handle; }

  void Release() const {
    if (!load_) return;
    load_->isReleased = true;
    load_->content.reset();
    if (const Ref<IObjectHandle<T>> handle = std::exchange(load_->handle, nullptr)) handle->Release();
  }

  // ---- for those who load
  void Finish(const AsyncResult<>& result, std::shared_ptr<const T> content,
              Ref<IObjectHandle<T>> handle = nullptr) const {
    load_->result = result;
    load_->content = std::move(content);
    load_->handle = std::move(handle);
    if (load_->isReleased) Release();
    load_->end.Succeed();
  }
  void Finish(std::shared_ptr<const T> content) const {
    AsyncResult<> result;
    if (content)
      result.DoSucceed();
    else
      result.DoFail(404, "There is no asset " + load_->assetId);
    Finish(result, std::move(content));
  }

 private:
  struct Load {
    std::string assetId;
    Ref<AssetProgress> progress;
    AsyncResult<> result;
    Ref<IObjectHandle<T>> handle;
    std::shared_ptr<const T> content;
    TaskSource<> end;
    bool isReleased = false;
  };
  std::shared_ptr<Load> load_;
};

// Several loads that are waited for as one. Each is released by itself.
template <class T>
struct AssetLoadHandleGroup {
  std::vector<AssetLoadHandle<T>> handles;  // in the order of the ids
  Ref<AssetProgress> progress;              // of all of them; null unless it was asked for
  Ref<AssetProgressGroup> parts;

  ::Task<> Task() const { return EndOf(handles); }
  AsyncResult<> Result() const {  // succeeded when all have; none while one still runs
    AsyncResult<> whole;
    for (const AssetLoadHandle<T>& load : handles) {
      if (load.Status() == AsyncResultStatus::None) return {};
      whole.DoCombineErrors(load.Result());
    }
    return handles.empty() ? whole.DoSucceed() : whole;
  }
  AsyncResultStatus Status() const { return Result().Status; }

 private:
  static ::Task<> EndOf(std::vector<AssetLoadHandle<T>> loads) {
    for (const AssetLoadHandle<T>& load : loads) co_await load.Task();
  }
};

// Finishes the load now or later. The game's asset logic does it for all types; tests may put their own in
// its place.
template <class T>
using AssetSource = std::function<void(const AssetLoadHandle<T>& load)>;
template <class T>
AssetSource<T>& AssetSourceOf();  // asset_manager.cpp lists the types

class AssetManager {
 public:
  // It is on the device and loads without a download.
  static bool IsAssetPrepared(const std::string& assetId);

  template <class T>
  static AssetLoadHandle<T> LoadAssetAsync(const std::string& assetId, bool withProgress = false) {
    const AssetLoadHandle<T> load(assetId, withProgress ? MakeRef<AssetProgress>() : nullptr);
    AssetSourceOf<T>()(load);
    return load;
  }
  template <class T>
  static AssetLoadHandleGroup<T> LoadAssetsAsync(const std::vector<std::string>& assetIds,
                                                 bool withProgress = false) {
    AssetLoadHandleGroup<T> group;
    if (withProgress) {
      group.progress = MakeRef<AssetProgress>();
      group.parts = MakeRef<AssetProgressGroup>(group.progress);
    }
    for (const std::string& assetId : assetIds)  // all before the first can end
      group.handles.emplace_back(assetId, withProgress ? group.parts->AddProgress(1) : nullptr);
    for (const AssetLoadHandle<T>& load : group.handles) AssetSourceOf<T>()(load);
    if (withProgress && assetIds.empty()) group.progress->Complete(true);
    return group;
  }
  template <class T>
  static void RegisterSelfRelease(const AssetLoadHandle<T>& load, SceneObject* onGo) {
    AssetModuleUtil::RegisterSelfRelease(load.Handle(), onGo);
  }
};
