// AssetOperation: a download or a load of the asset store. Copies are the same operation, and so are loads of
// one asset by several callers; each of them releases it once.
#pragma once
#include <atomic>
#include <cstdint>
#include <memory>
#include <string>
#include <vector>

#include "engine/assets/asset_kind.h"
#include "engine/base/enumeration.h"
#include "engine/base/task.h"

ENUM(AssetOperationStatus, int, None = 0, Succeeded = 1, Failed = 2)

class AssetOperation {
 public:
  struct State : Object {
    std::string name;
    AssetOperationStatus status = AssetOperationStatus::None;
    std::string error;
    const AssetKind* kind = nullptr;  // of its content
    std::shared_ptr<const void> content;
    std::int64_t totalBytes = 0;
    // Of each bundle, while they arrive.
    std::vector<std::shared_ptr<std::atomic<std::int64_t>>> receivedBytes;
    int users = 1;
    TaskSource<> end;

    void Finish(std::string failure);  // none: it succeeded
  };

  AssetOperation() = default;
  explicit AssetOperation(Ref<State> state) : state_(std::move(state)) {}

  bool IsValid() const { return state_ && state_->users > 0; }  // until everyone has released it
  AssetOperationStatus Status() const { return state_ ? state_->status : AssetOperationStatus::None; }
  std::string Error() const { return state_ ? state_->error : std::string(); }
  float PercentComplete() const;  // 0 to 1
  std::int64_t TotalBytes() const { return state_ ? state_->totalBytes : 0; }
  std::int64_t DownloadedBytes() const;
  ::Task<> Task() const;  // ends with it, whatever the outcome
  std::string ToString() const;

  bool HasContent() const { return IsValid() && state_->content; }

  // Null while it runs, when it failed or was released, and for another type. The content itself lives on while it
  // is used.
  template <class T>
  std::shared_ptr<const T> Content() const {
    if (!IsValid() || state_->kind != &AssetKindOf<T>()) return nullptr;
    return std::static_pointer_cast<const T>(state_->content);
  }

  friend bool operator==(const AssetOperation&, const AssetOperation&) = default;

 private:
  friend class AssetStoreState;
  Ref<State> state_;
};
