// AsyncWaiter: waits for code that goes on by callbacks.
//
//   AsyncWaiter::WaitForTime(2, [this] { Close(); });                      // starts the wait and returns
//   AsyncWaiter::WaitUntilForFunc([] { return GameEntry::IsModuleStarted(); }, Begin);
//   const bool sure = co_await AsyncWaiter::WaitForActionAsync<bool>(      // a callback becomes a task
//       [&](auto done) { Ask(question, done); });
//
// Each has an Async form, whose task ends after the end action, and fails or is cancelled with what it waited
// for. An error that nobody awaits is logged, and the end action does not run. The callables are kept until
// the wait is over: let them hold no raw pointers. Flows that need no callback await the waits themselves
// (engine/base/task_wait.h).
#pragma once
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
      endAction();
    } else {
      T value = co_await task;
      endAction(value);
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
  static void WaitForFrame(int frames, End endAction) {
    WaitForFrameAsync(frames, std::move(endAction)).Forget();
  }
  template <class End>
  static void WaitForEndOfFrame(int frames, End endAction) {
    WaitForEndOfFrameAsync(frames, std::move(endAction)).Forget();
  }
  template <class End>
  static void WaitForTime(float time, End endAction) {
    WaitForTimeAsync(time, std::move(endAction)).Forget();
  }
  template <class End>
  static void WaitForRealTime(float time, End endAction) {
    WaitForRealTimeAsync(time, std::move(endAction)).Forget();
  }
  template <class Condition, class End>
  static void WaitWhileForFunc(Condition waitFunc, End endAction) {
    WaitWhileForFuncAsync(std::move(waitFunc), std::move(endAction)).Forget();
  }
  template <class Condition, class End>
  static void WaitUntilForFunc(Condition waitFunc, End endAction) {
    WaitUntilForFuncAsync(std::move(waitFunc), std::move(endAction)).Forget();
  }
  template <class End>
  static void WaitForYield(Routine routine, End endAction) {
    WaitForYieldAsync(std::move(routine), std::move(endAction)).Forget();
  }
  template <class T, class End>
  static void WaitForTask(Task<T> task, End endAction) {
    WaitForTaskAsync(std::move(task), std::move(endAction)).Forget();
  }

 private:
  template <class Wait, class End>
  static Task<> After(Wait wait, End endAction) {
    co_await wait;
    endAction();
  }
};
