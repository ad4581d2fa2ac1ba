// Where the frame loop runs what waits. Each call belongs to one step of the frame and runs everything that
// is due then; an error in one item is logged, and the next one follows.
#pragma once
#include <utility>

#include "engine/base/task_state.h"

// Routines whose frames, seconds or condition are over go on. Tasks whose wait is over go on in the next
// RunContinuations, which follows in the same frame.
void RunRoutines();

// Flows whose task has ended go on, and posted calls run, in the order in which they came. What is added
// meanwhile still runs in the same call: to try again and again, wait for frames instead.
void RunContinuations();

// After drawing: flows that wait for the end of the frame go on.
void RunEndOfFrame();

// Destroys every flow that still waits, and what was posted, so that a second start in this process begins
// clean. Call it from outside all flows, when no other thread posts any more.
void ShutDownTasks();

// From any thread: the callable runs in the next RunContinuations.
template <class Callable>
void PostToMainThread(Callable callable);

// ---- behind them

void QueueContinuations(RingLink& waiters);

struct PostedCall : Continuation {
  virtual ~PostedCall() = default;
  virtual void Call() = 0;
  void Run() final;  // and frees it
};
void Post(PostedCall* call);

template <class Callable>
void PostToMainThread(Callable callable) {
  struct Posted final : PostedCall {
    Callable callable;
    explicit Posted(Callable&& posted) : callable(std::move(posted)) {}
    void Call() override { callable(); }
  };
  Post(new Posted(std::move(callable)));
}
