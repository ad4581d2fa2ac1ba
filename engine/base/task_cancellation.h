// Tells work under way that it is no longer wanted. The work looks at its token now and then.
//
//   CancellationSource leaving;
//   Load(leaving.Token()).Forget();      // in it, after each wait: token.ThrowIfCancelled();
//   leaving.Cancel();
//
// Tokens may be read by any thread.
#pragma once
#include <atomic>
#include <memory>

#include "engine/base/task.h"

class CancellationToken {
 public:
  CancellationToken() = default;  // never cancelled
  bool IsCancelled() const { return cancelled_ && *cancelled_; }
  void ThrowIfCancelled() const {
    if (IsCancelled()) throw TaskCancelled();
  }

 private:
  friend class CancellationSource;
  std::shared_ptr<std::atomic<bool>> cancelled_;
};

class CancellationSource {
 public:
  CancellationSource() { token_.cancelled_ = std::make_shared<std::atomic<bool>>(false); }
  CancellationToken Token() const { return token_; }
  void Cancel() { *token_.cancelled_ = true; }

 private:
  CancellationToken token_;
};
