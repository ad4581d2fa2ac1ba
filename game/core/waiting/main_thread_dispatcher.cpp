#include "game/core/waiting/main_thread_dispatcher.h"

#include "engine/base/log.h"
#include "engine/base/type_info.h"

REGISTER_TYPE(MainThreadDispatcher)
REGISTER_TYPE(MainThreadUpdateDispatcher)
REGISTER_TYPE(MainThreadLateUpdateDispatcher)
REGISTER_TYPE(MainThreadEndOfFrameDispatcher)

void MainThreadDispatcher::Enqueue(std::function<void()> action) {
  const std::lock_guard lock(mutex_);
  pending_.push_back(std::move(action));
}

void MainThreadDispatcher::Execute() {
  std::vector<std::function<void()>> actions;
  {
    const std::lock_guard lock(mutex_);
    actions.swap(pending_);
  }
  for (const std::function<void()>& action : actions)
    if (action) Guarded("MainThreadDispatcher", action);
}

void MainThreadDispatcher::RunOnThread(std::function<void()> action) {
  if (!IsOnThread()) return Enqueue(std::move(action));
  if (action) action();
}

Task<> MainThreadDispatcher::RunOnThreadAsync(std::function<void(std::function<void()>)> action) {
  TaskSource<> source;
  RunOnThread([action = std::move(action), source]() { action([source]() mutable { source.Succeed(); }); });
  return source.Task();
}

Routine MainThreadEndOfFrameDispatcher::ExecuteAfterDrawing() {
  for (;;) {
    co_await EndOfFrame();
    Execute();
  }
}
