// AsyncWaiter: waits for code that goes on by callbacks.
//
//   AsyncWaiter::WaitForTime(this, 2, [this] { Close(); });                // starts the wait and returns
//   AsyncWaiter::WaitUntilForFunc(this, [] { return GameEntry::IsModuleStarted(); }, [this] { Begin(); });
//   const bool sure = co_await AsyncWaiter::WaitForActionAsync<bool>(      // a callback becomes a task
//       [&](auto done) { Ask(question, done); });
//
// The first argument owns the callbacks: once it is destroyed, they aren't called any more. Null for code that belongs
// to no object. An absent end action is skipped.
//
// Each has an Async form for flows, whose task ends after the end action, and fails or is cancelled with what it waited
// for. An error that nobody awaits is logged, and the end action does not run. Flows that need no callback await
// the waits themselves (engine/base/task_wait.h).
#pragma once
#include <memory>
#include <utility>

#include "engine/base/task.h"
#include "engine/base/task_wait.h"
#include "game/core/waiting/coroutine_util.h"

struct NoAction {
  template <class... Values>
  void operator()(Values&&...) const {}
};

class AsyncWaiter {
 public:
  template <class End = NoAction>
  static Task<> WaitForFrameAsync(int frames, End endAction = {}) {  // 0 and less: at once
    return After(Frames(frames), std::move(endAction));
  }
  template <class End = NoAction>
  static Task<> WaitForEndOfFrameAsync(int frames, End endAction = {}) {  // 1: of this frame
    return After(EndOfFrame(frames), std::move(endAction));
  }
  template <class End = NoAction>
  static Task<> WaitForTimeAsync(float time, End endAction = {}) {
    return After(Seconds(time), std::move(endAction));
  }
  template <class End = NoAction>
  static Task<> WaitForRealTimeAsync(float time, End endAction = {}) {
    return After(RealSeconds(time), std::move(endAction));
  }
  template <class Condition, class End = NoAction>
  static Task<> WaitWhileForFuncAsync(Condition waitFunc, End endAction = {}) {
    return After(While(std::move(waitFunc)), std::move(endAction));
  }
  template <class Condition, class End = NoAction>
  static Task<> WaitUntilForFuncAsync(Condition waitFunc, End endAction = {}) {
    return After(Until(std::move(waitFunc)), std::move(endAction));
  }
  template <class End = NoAction>
  static Task<> WaitForYieldAsync(Routine routine, End endAction = {}) {
    return After(CoroutineUtil::StartGameCoroutine(std::move(routine)), std::move(endAction));
  }
  template <class T, class End = NoAction>
  static Task<T> WaitForTaskAsync(Task<T> task, End endAction = {}) {
    if constexpr (std::is_void_v<T>) {
      co_await task;
      Call(endAction);
    } else {
      T value = co_await task;
      Call(endAction, value);
      co_return value;
    }
  }
  // actionFunc(done) begins something and calls `done` at its end. The first call counts.
  template <class T = void, class Action, class End = NoAction>
  static Task<T> WaitForActionAsync(Action actionFunc, End endAction = {}) {
    TaskSource<T> source;
    actionFunc(
        [source](auto&&... value) mutable { source.Succeed(std::forward<decltype(value)>(value)...); });
    return WaitForTaskAsync(source.Task(), std::move(endAction));
  }

  template <class End>
  static void WaitForFrame(const Object* owner, int frames, End endAction) {
    WaitForFrameAsync(frames, Owned(owner, std::move(endAction))).Forget();
  }
  template <class End>
  static void WaitForEndOfFrame(const Object* owner, int frames, End endAction) {
    WaitForEndOfFrameAsync(frames, Owned(owner, std::move(endAction))).Forget();
  }
  template <class End>
  static void WaitForTime(const Object* owner, float time, End endAction) {
    WaitForTimeAsync(time, Owned(owner, std::move(endAction))).Forget();
  }
  template <class End>
  static void WaitForRealTime(const Object* owner, float time, End endAction) {
    WaitForRealTimeAsync(time, Owned(owner, std::move(endAction))).Forget();
  }
  template <class Condition, class End>
  static void WaitWhileForFunc(const Object* owner, Condition waitFunc, End endAction) {
    WaitWhileForFuncAsync([life = Life(owner), waitFunc]() mutable { return life.IsThere() && waitFunc(); },
                          Owned(owner, std::move(endAction)))
        .Forget();
  }
  template <class Condition, class End>
  static void WaitUntilForFunc(const Object* owner, Condition waitFunc, End endAction) {
    WaitUntilForFuncAsync([life = Life(owner), waitFunc]() mutable { return !life.IsThere() || waitFunc(); },
                          Owned(owner, std::move(endAction)))
        .Forget();
  }
  template <class End>
  static void WaitForYield(const Object* owner, Routine routine, End endAction) {
    WaitForYieldAsync(std::move(routine), Owned(owner, std::move(endAction))).Forget();
  }
  template <class T, class End>
  static void WaitForTask(const Object* owner, Task<T> task, End endAction) {
    WaitForTaskAsync(std::move(task), Owned(owner, std::move(endAction))).Forget();
  }

 private:
  class Life {  // of an owner, without keeping it
   public:
    explicit Life(const Object* owner) : owner_(owner), mark_(std::make_shared<Mark>()) {
      if (owner) owner->Own(*mark_);
    }
    bool IsThere() const { return !owner_ || (!mark_->gone && !owner_->IsDestroyed()); }

   private:
    struct Mark : ::Owned {};
    const Object* owner_;
    std::shared_ptr<Mark> mark_;
  };
  template <class End>
  static auto Owned(const Object* owner, End endAction) {
    return [life = Life(owner), endAction = std::move(endAction)](auto&&... values) mutable {
      if (life.IsThere()) Call(endAction, std::forward<decltype(values)>(values)...);
    };
  }
  template <class End, class... Values>
  static void Call(End& endAction, Values&&... values) {
    if constexpr (requires { endAction == nullptr; })
      if (endAction == nullptr) return;
    if constexpr (!std::is_same_v<End, std::nullptr_t>) endAction(std::forward<Values>(values)...);
  }
  template <class Wait, class End>
  static Task<> After(Wait wait, End endAction) {
    co_await wait;
    Call(endAction);
  }
};
