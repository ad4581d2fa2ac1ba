// What tasks and routines are made of. Flows themselves need only task.h, task_wait.h and routine.h.
//
// A *flow* is a coroutine. While it waits, a FlowWaiter inside it hangs in the ring of what it waits for: a
// task, the frame loop, or the continuations that run next. A flow that is destroyed leaves that ring.
#pragma once
#include <coroutine>
#include <exception>
#include <type_traits>
#include <vector>

#include "engine/base/ref.h"

struct StartedRoutine;

// An element of a ring, or the ring's own head. An element leaves its ring when it dies.
struct RingLink {
  RingLink* previous = this;
  RingLink* next = this;

  constexpr RingLink() = default;
  RingLink(const RingLink&) = delete;
  RingLink& operator=(const RingLink&) = delete;
  ~RingLink() { Unlink(); }

  bool IsAlone() const { return next == this; }
  void Unlink();
  void Append(RingLink& element);     // to a head: as the last of its ring
  void AppendAllOf(RingLink& other);  // empties the other ring
  RingLink* TakeFirst();              // null: the ring is empty
};

struct Flow : RingLink {  // in the ring of all flows that have not ended
  std::coroutine_handle<> frame;
  StartedRoutine* routine = nullptr;  // the routine that it is part of; none in a task's flow
  KeptObject self;                    // a member function keeps its object alive

  template <class Self>
  void KeepAlive(const Self& object) {
    self = KeptObject(&object);
  }
  void AddToUnfinished();
  void Resume();
};

struct Continuation : RingLink {  // something that RunContinuations runs
  virtual void Run() = 0;

 protected:
  ~Continuation() = default;
};

struct FlowWaiter : Continuation {
  Flow* flow = nullptr;
  void Run() override { flow->Resume(); }
};

enum class TaskStatus : unsigned char { Running, Succeeded, Failed, Cancelled };

// What a task, its copies and its sources share.
struct TaskState {
  RingLink waiters;
  std::vector<std::exception_ptr> errors;
  int references = 0;
  int sources = 0;  // those references that can still complete it
  TaskStatus status = TaskStatus::Running;
  bool errorsSeen = false;

  TaskState() = default;
  virtual ~TaskState();
  void Release() {
    if (--references == 0) delete this;
  }
  void End(TaskStatus result);  // all waiters resume in the next RunContinuations
  void Fail(std::exception_ptr error);
  void RaiseError();  // when it did not succeed
};
