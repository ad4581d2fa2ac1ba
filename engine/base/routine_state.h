// A routine while a host runs it. Only the files behind tasks and routines need this.
#pragma once
#include "engine/base/routine.h"

// Its task tells those who wait for it: it succeeds when the routine ends by itself, else it is cancelled.
struct StartedRoutine : TaskResult<void>, RingLink {  // in the ring of its host
  Routine root;
  Object* owner;             // of the host
  Flow* nextFlow = nullptr;  // goes on within the step under way: an inner routine, or the outer one again
  int steps = 0;             // calls on the stack that run the routine or ask its condition
  bool stopped = false;

  StartedRoutine(Routine routine, Object* ownerOfHost);
  void Adopt(Flow& flow);
  void Resume(Flow& flow);  // until its next wait
  void Stop();
  void End();
};

// While a step exists, neither the routine's frames nor the object that hosts it can go. A routine that was
// stopped or has ended meanwhile is unwound after it.
class RoutineStep {
 public:
  explicit RoutineStep(StartedRoutine* routine);  // null for a task's flow, which nobody can stop
  ~RoutineStep();
  bool IsStopped() const { return routine_ && routine_->stopped; }

 private:
  KeptObject owner_;
  StartedRoutine* routine_;
};
