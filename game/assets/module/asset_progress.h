// AssetProgress: how far a download or a load is. Whoever asks for an asset makes one, hands it down with the
// request, and listens:
//
//   const Ref<AssetProgress> progress = MakeRef<AssetProgress>();
//   progress->OnUpdated.Add<&Bar::Show>(bar);
//   progress->OnCompleted.Add<&Bar::Hide>(bar);       // at once when it is completed already
//
// A new request takes a new object.
#pragma once
#include <string>

#include "engine/base/event.h"
#include "game/core/waiting/async_result.h"

class IAssetProgress {  // what those who work for a request see of it
 public:
  virtual ~IAssetProgress() = default;
  virtual void Update(float progress) = 0;  // 0 to 1
  virtual void Complete(bool success) = 0;
};

// Also tells those who come too late.
class CompletedEvent : public Event<> {
 public:
  template <auto Method, class T>
  unsigned Add(T* owner) {
    const unsigned id = Event<>::Add<Method>(owner);
    if (hasHappened_) (owner->*Method)();
    return id;
  }
  template <class Callable>
  unsigned Add(const Object* owner, Callable callable) {
    const unsigned id = Event<>::Add(owner, callable);
    if (hasHappened_) callable();
    return id;
  }

 private:
  friend class AssetProgress;
  bool hasHappened_ = false;
};

class AssetProgress : public Object, public IAssetProgress {
 public:
  static constexpr float Granularity = 0.01f;  // smaller steps are kept, but not told

  Event<float> OnUpdated;
  CompletedEvent OnCompleted;

  float Progress() const { return progress_; }
  bool IsCompleted() const { return OnCompleted.hasHappened_; }
  bool IsSuccessful() const { return isSuccessful_; }

  void Update(float progress) override;
  void Complete(bool success) override;  // once more only with the other outcome
  virtual std::string ToString() const;

 private:
  static inline int nextInternalId_ = 0;
  int internalId_ = nextInternalId_++;
  float progress_ = 0, lastProgress_ = 0;  // the last that was told
  bool isSuccessful_ = false;
};

namespace AssetModuleUtil {

inline void UpdateProgress(const Ref<IAssetProgress>& assetProgress, float progress) {
  if (assetProgress) assetProgress->Update(progress);
}
// Completes it the way the result went, and answers the result.
template <class Result>
Result CompleteProgress(const Ref<IAssetProgress>& assetProgress, Result result) {
  if (assetProgress) assetProgress->Complete(result.Status == AsyncResultStatus::Succeeded);
  return result;
}

}  // namespace AssetModuleUtil
