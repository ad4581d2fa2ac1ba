// What a flow can wait for besides tasks: frames, time and conditions. Tasks and routines use them alike, and
// a wait may be kept in a variable and used again.
//
//   co_await Frames(3);                       // goes on in the third frame after this one
//   co_await Seconds(0.5f);                   // of game time; RealSeconds whatever the time scale
//   co_await Until([&] { return ready; });    // asked now, then once a frame; While is its opposite
//   co_await UntilDone(operation);            // anything that answers IsDone(), or a reference to it
//   co_await EndOfFrame();                    // after drawing
//
// A condition that is met already makes no pause. Time always does: 0 seconds end in the next frame.
#pragma once
#include <coroutine>
#include <cstdint>
#include <exception>
#include <utility>

#include "engine/base/clock.h"
#include "engine/base/task_state.h"

// One flow's pause, until the frame loop finds it over.
struct FlowPause : FlowWaiter {
  std::int64_t firstFrame;  // the first frame in which it can end
  const double* clock;      // and, if any, the clock that must have reached `time` by then
  double time;
  std::exception_ptr error;  // raised by its condition

  explicit FlowPause(std::int64_t frame = 0, const double* until = nullptr, double reaches = 0)
      : firstFrame(frame), clock(until), time(reaches) {}
  bool IsDue(const FrameClock& now) const { return now.frame >= firstFrame && (!clock || *clock >= time); }
  virtual bool IsOver() { return true; }  // asked only when it is due
  bool IsOverOrFails();

  bool await_ready() { return IsDue(FrameClock::Current()) && IsOver(); }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> waiting) {
    flow = &waiting.promise();
    Begin();
  }
  void await_resume() const {
    if (error) std::rethrow_exception(error);
  }
  void Begin();
};

struct Frames {
  int count = 1;
  FlowPause operator co_await() const;
};
struct Seconds {
  float seconds;
  FlowPause operator co_await() const;
};
struct RealSeconds {
  float seconds;
  FlowPause operator co_await() const;
};

struct EndOfFramePause : FlowWaiter {
  int count;
  explicit EndOfFramePause(int ends) : count(ends) {}
  bool await_ready() const { return count <= 0; }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> waiting) {
    flow = &waiting.promise();
    Begin();
  }
  void await_resume() const {}
  void Begin();
};
struct EndOfFrame {
  int count = 1;  // the first is that of this frame, or of the next one when this has been drawn
  EndOfFramePause operator co_await() const { return EndOfFramePause(count); }
};

template <class Condition>
struct ConditionPause : FlowPause {
  Condition& condition;
  explicit ConditionPause(Condition& asked) : condition(asked) {}
  bool IsOver() override { return static_cast<bool>(condition()); }
};
template <class Condition>
struct Until {
  Condition condition;
  explicit Until(Condition asked) : condition(std::move(asked)) {}
  ConditionPause<Condition> operator co_await() { return ConditionPause<Condition>(condition); }
};

template <class Condition>
auto While(Condition condition) {
  return Until([condition = std::move(condition)]() mutable { return !condition(); });
}

// Keeps its own copy of the operation or of the reference; one whose target is gone counts as done.
template <class Operation>
auto UntilDone(Operation operation) {
  return Until([operation = std::move(operation)]() mutable {
    if constexpr (requires { operation.IsDone(); })
      return operation.IsDone();
    else
      return !operation || operation->IsDone();
  });
}
