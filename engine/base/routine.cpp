/*
 * Runs routines step by step for a host. Routines that await one another don't resume each other:
 * they name the next flow in nextFlow, and Resume loops over these. RoutineStep counts the calls
 * under way, and End, which unwinds the frames and wakes the waiters, comes when none is left.
 */
#include "engine/base/routine.h"

#include "engine/base/log.h"
#include "engine/base/routine_state.h"
#include "engine/base/task_loop.h"

// ---- routines inside one another

std::suspend_always Routine::promise_type::final_suspend() noexcept {
  // Null for the root, which ends the loop in Resume.
  routine->nextFlow = outer;
  return {};
}

void RoutineAwaiter::Begin(Routine::promise_type& outer) {
  inner.outer = &outer;
  outer.routine->Adopt(inner);
  outer.routine->nextFlow = &inner;
}

// ---- a started routine

StartedRoutine::StartedRoutine(Routine routine, Object* ownerOfHost)
    : root(std::move(routine)), owner(ownerOfHost) {
  Adopt(*root.flow_);
  root.flow_->AddToUnfinished();
  ++references;  // until it ends
}

void StartedRoutine::Adopt(Flow& flow) {
  flow.routine = this;
  if (flow.self.Is(owner)) flow.self = {};  // else the two would keep each other
}

void StartedRoutine::Resume(Flow& flow) {
  RoutineStep step(this);
  // Cleared before each resume, so a flow that reaches a real wait leaves null and the loop stops.
  // With one inner routine the order is outer, inner, outer.
  for (nextFlow = &flow; nextFlow;) std::exchange(nextFlow, nullptr)->frame.resume();
}

void StartedRoutine::Stop() {
  if (status != TaskStatus::Running) return;
  stopped = true;
  // Within a step the frames are still running, so ~RoutineStep calls End later.
  if (steps == 0) End();
}

static void Report(std::exception_ptr error) {
  try {
    if (error) std::rethrow_exception(error);
  } catch (const TaskCancelled&) {  // it waited for something that was cancelled: no fault
  } catch (...) {
    EngineLog::WriteException(error, "a routine");
  }
}

void StartedRoutine::End() {
  // Copied out first, as the frame that holds it goes below. The status is set before the
  // unwinding, so a scope guard that calls Stop changes nothing.
  const std::exception_ptr error = root.flow_->error;
  status = stopped || error ? TaskStatus::Cancelled : TaskStatus::Succeeded;
  RingLink::Unlink();
  root = Routine(nullptr);  // unwinds it, before anyone who waits for it goes on
  Report(error);

  RingLink later;
  while (RingLink* first = waiters.TakeFirst()) {
    FlowWaiter& waiter = static_cast<FlowWaiter&>(*first);
    // Routines go on in the same step.
    if (waiter.flow->routine && !stopped)
      waiter.Run();
    else
      later.Append(waiter);
  }
  // Tasks go through the queue, and after a stop routines do too.
  QueueContinuations(later);
  Release();
}

RoutineStep::RoutineStep(StartedRoutine* routine)
    : owner_(routine ? routine->owner : nullptr), routine_(routine) {
  if (!routine_) return;
  ++routine_->references;
  ++routine_->steps;
}

RoutineStep::~RoutineStep() {
  if (!routine_) return;
  if (--routine_->steps == 0 && (routine_->stopped || routine_->root.flow_->frame.done())) routine_->End();
  routine_->Release();
}

// ---- hosts

RoutineHandle::RoutineHandle(StartedRoutine* routine) : Task<>(routine) {}

RoutineHandle RoutineHost::Start(Routine routine) {
  StartedRoutine* started = new StartedRoutine(std::move(routine), owner_);
  // Taken before the first step: the routine may end in it, and End gives up the routine's own
  // reference.
  const RoutineHandle handle(started);
  started_.Append(*started);
  started->Resume(*started->root.flow_);
  return handle;
}

void RoutineHost::Stop(const RoutineHandle& routine) {
  if (routine.state_) static_cast<StartedRoutine*>(routine.state_)->Stop();
}

void RoutineHost::StopAll() {
  RingLink all;  // those that a scope guard starts meanwhile stay
  all.AppendAllOf(started_);
  while (RingLink* first = all.TakeFirst()) static_cast<StartedRoutine*>(first)->Stop();
}
