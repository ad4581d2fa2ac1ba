#include "engine/base/task_loop.h"

#include <atomic>
#include <memory>
#include <mutex>

#include "engine/base/log.h"
#include "engine/base/routine_state.h"
#include "engine/base/task_wait.h"

static RingLink unfinishedFlows, continuations, pauses, endOfFramePauses;

// Calls posted by any thread, until the main thread takes them over into `continuations`.
static std::mutex postedMutex;
static std::vector<PostedCall*> postedCalls;
static std::atomic<bool> anyPosted = false;

static void TakePostedCalls() {
  if (!anyPosted) return;
  std::lock_guard lock(postedMutex);
  for (PostedCall* call : postedCalls) continuations.Append(*call);
  postedCalls.clear();
  anyPosted = false;
}

void Post(PostedCall* call) {
  std::lock_guard lock(postedMutex);
  postedCalls.push_back(call);
  anyPosted = true;
}

void QueueContinuations(RingLink& waiters) {
  if (waiters.IsAlone()) return;
  TakePostedCalls();  // they came first
  continuations.AppendAllOf(waiters);
}

void RunContinuations() {
  for (;;) {
    TakePostedCalls();
    RingLink* next = continuations.TakeFirst();
    if (!next) return;
    Guarded("a posted call", [next] { static_cast<Continuation*>(next)->Run(); });
  }
}

void PostedCall::Run() {
  std::unique_ptr<PostedCall> call(this);
  call->Call();
}

void Flow::AddToUnfinished() { unfinishedFlows.Append(*this); }

void Flow::Resume() {
  if (routine)
    routine->Resume(*this);
  else
    frame.resume();
}

void FlowPause::Begin() {
  firstFrame = std::max(firstFrame, FrameClock::Current().frame + 1);  // conditions are asked once a frame
  pauses.Append(*this);
}

void EndOfFramePause::Begin() { endOfFramePauses.Append(*this); }

void RunRoutines() {
  const FrameClock& now = FrameClock::Current();
  RingLink waiting;
  waiting.AppendAllOf(pauses);
  while (RingLink* first = waiting.TakeFirst()) {
    FlowPause& pause = static_cast<FlowPause&>(*first);
    pauses.Append(pause);
    if (!pause.IsDue(now)) continue;
    RoutineStep step(pause.flow->routine);
    if (!pause.IsOverOrFails() || step.IsStopped()) continue;
    if (pause.flow->routine) {
      pause.Unlink();
      pause.flow->Resume();
    } else {
      TakePostedCalls();  // they came first
      continuations.Append(pause);
    }
  }
}

void RunEndOfFrame() {
  RingLink waiting;  // without the pauses that begin from now on: they end with the next frame
  waiting.AppendAllOf(endOfFramePauses);
  while (RingLink* first = waiting.TakeFirst()) {
    EndOfFramePause& pause = static_cast<EndOfFramePause&>(*first);
    if (--pause.count > 0)
      endOfFramePauses.Append(pause);
    else
      pause.flow->Resume();
  }
}

void ShutDownTasks() {
  for (;;) {  // what ends here may begin or post something new
    if (!unfinishedFlows.IsAlone()) {
      // The newest first: it may use what lies in the frame of an older one that waits for it.
      Flow& flow = static_cast<Flow&>(*unfinishedFlows.previous);
      flow.Unlink();
      if (flow.routine)
        flow.routine->Stop();
      else
        flow.frame.destroy();
      continue;
    }
    TakePostedCalls();
    RingLink* call = continuations.TakeFirst();
    if (!call) return;
    delete static_cast<PostedCall*>(call);
  }
}
