// Frames for the tests of tasks and routines: the steps in which they go on, and nothing else.
#pragma once
#include <gtest/gtest.h>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/routine.h"
#include "engine/base/task.h"
#include "engine/base/task_loop.h"
#include "engine/base/task_wait.h"

class TaskFrames : public testing::Test {
 protected:
  TaskFrames() {
    FrameClock::Current() = {};
    RunFrame();
  }
  ~TaskFrames() override {
    ShutDownTasks();
    EngineLog::Unsubscribe(subscription_);
  }

  // A quarter of a second is exact in binary, so sums of frames are exact too.
  void RunFrame(double seconds = 0.25) {
    FrameClock::Current().Advance(seconds);
    if (update) update();
    step = "routines";
    RunRoutines();
    step = "continuations";
    RunContinuations();
    step = "end of frame";
    RunEndOfFrame();
    step = "update";
  }
  void RunFrames(int count) {
    for (int i = 0; i < count; ++i) RunFrame();
  }

  std::function<void()> update;
  std::string step = "update";          // of the frame
  std::vector<std::string> exceptions;  // that reached the log

 private:
  int subscription_ = EngineLog::Subscribe(
      [](const LogMessage& message, void* test) {
        if (message.kind == LogKind::Exception)
          static_cast<TaskFrames*>(test)->exceptions.push_back(message.text);
      },
      this);
};

struct TestHost : Object {
  RoutineHost routines{this};
};
