// AssetManager: loads assets by their ids into handles.
//
//   const AssetLoadHandle<Sprite> load = AssetManager::LoadAssetAsync<Sprite>("icons/Bag_StrawSun");
//   co_await load.Task();
//   if (load.Status() == AsyncResultStatus::Succeeded) Show(load.Content());
//   load.Release();                                // exactly once; the content may go then
//
// Copies of a handle are the same load. A release before the load has ended takes effect when it ends.
// So far assets are there at once: an AssetSource gives those of one type.
#pragma once
#include <functional>
#include <memory>
#include <string>

#include "engine/base/task.h"
#include "game/core/async_result.h"

namespace Framework::Resources {

template <class T>
class AssetLoadHandle {
 public:
  AssetLoadHandle() = default;  // no load
  explicit AssetLoadHandle(std::string assetId) : load_(std::make_shared<Load>()) {
    load_->assetId = std::move(assetId);
  }

  explicit operator bool() const { return load_ != nullptr; }
  friend bool operator==(const AssetLoadHandle&, const AssetLoadHandle&) = default;

  ::Task<> Task() const { return load_->end.Task(); }
  const std::string& AssetId() const { return load_->assetId; }
  const AsyncResult<>& Result() const { return load_->result; }
  AsyncResultStatus Status() const { return load_->result.Status; }
  const T* Content() const { return load_->content.get(); }

  void Release() const {
    if (!load_) return;
    load_->isReleased = true;
    load_->content.reset();
  }
  void Finish(std::shared_ptr<const T> content) const {
    if (content)
      load_->result.DoSucceed();
    else
      load_->result.DoFail(404, "There is no asset " + load_->assetId);
    if (!load_->isReleased) load_->content = std::move(content);
    load_->end.Succeed();
  }

 private:
  struct Load {
    std::string assetId;
    AsyncResult<> result;
    std::shared_ptr<const T> content;
    TaskSource<> end;
    bool isReleased = false;
  };
  std::shared_ptr<Load> load_;
};

// Finishes the load now or later.
template <class T>
using AssetSource = std::function<void(const AssetLoadHandle<T>& load)>;
template <class T>
AssetSource<T>& AssetSourceOf();  // defined for each type that can be loaded

class AssetManager {
 public:
  static bool IsAssetPrepared(const std::string&) { return true; }  // it is on the device
  template <class T>
  static AssetLoadHandle<T> LoadAssetAsync(const std::string& assetId) {
    const AssetLoadHandle<T> load(assetId);
    AssetSourceOf<T>()(load);
    return load;
  }
};

}  // namespace Framework::Resources

using Framework::Resources::AssetLoadHandle;
