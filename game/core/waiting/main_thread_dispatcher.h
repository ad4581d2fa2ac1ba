// Main-thread dispatchers: any thread hands in work, which runs at one point of the next frame.
// PostToMainThread is enough for most; these are for work that must come with the updates, after them, or
// after drawing.
#pragma once
#include <functional>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/task.h"
#include "engine/scene/component.h"

class MainThreadDispatcher : public Component {
 public:
  bool IsOnThread() const { return std::this_thread::get_id() == thread_; }
  void Enqueue(std::function<void()> action);

  void RunOnThread(std::function<void()> action);  // now, when this is its thread
  // Ends when the action calls what it is given. For the main thread, to which tasks belong.
  Task<> RunOnThreadAsync(std::function<void(std::function<void()> done)> action);
  COMPONENT(Component)

 protected:
  void OnCreated() override { thread_ = std::this_thread::get_id(); }
  void Execute();  // what the work itself hands in waits for the next frame

 private:
  std::thread::id thread_;
  std::mutex mutex_;
  std::vector<std::function<void()>> pending_;
};

class MainThreadUpdateDispatcher : public MainThreadDispatcher {
 public:
  COMPONENT(MainThreadDispatcher)

 protected:
  void OnUpdate() override { Execute(); }
};

class MainThreadLateUpdateDispatcher : public MainThreadDispatcher {
 public:
  COMPONENT(MainThreadDispatcher)

 protected:
  void OnLateUpdate() override { Execute(); }
};

class MainThreadEndOfFrameDispatcher : public MainThreadDispatcher {
 public:
  COMPONENT(MainThreadDispatcher)

 protected:
  void OnEnabled() override { StartRoutine(ExecuteAfterDrawing()); }

 private:
  Routine ExecuteAfterDrawing();
};
