// Routine: a flow that belongs to a component, or another host, and ends with it.
//
//   Routine Clock::Tick() {                         // runs its first step when it is started
//     for (;;) {
//       ShowTime();
//       co_await Seconds(1);                        // all waits of task_wait.h, and tasks
//       co_await Blink();                           // an inner routine: both go on in the same step
//     }
//   }
//   RoutineHandle ticking = host.Start(Tick());     // host.Stop(ticking), host.StopAll()
//   co_await ticking;                               // in a task or a routine: until it has ended
//
// A stopped routine is unwound: its scope guards give back what they hold. When it is stopped from within its
// own step, it first goes on to its next wait. Whoever waits for a routine that was stopped, or that failed,
// is cancelled. An error ends the inner and the outer routine, unless one catches it, and is logged once.
//
// The rules for arguments and lambdas in task.h hold here too. A routine that is a member function of its
// host's owner doesn't keep that object alive while it waits; of any other object, it does.
#pragma once
#include "engine/base/task.h"
#include "engine/base/task_wait.h"

struct RoutineAwaiter;

class [[nodiscard]] Routine {
 public:
  struct promise_type : Flow {
    promise_type* outer = nullptr;  // the routine that awaits this one
    std::exception_ptr error;

    promise_type() = default;
    template <class Self, class... Rest>
    requires std::is_base_of_v<Object, Self>
    explicit promise_type(Self& self, Rest&...) { KeepAlive(self); }
    Routine get_return_object() {
      frame = std::coroutine_handle<promise_type>::from_promise(*this);
      return Routine(this);
    }
    std::suspend_always initial_suspend() noexcept { return {}; }
    std::suspend_always final_suspend() noexcept;  // the outer routine goes on
    void return_void() {}
    void unhandled_exception() { error = std::current_exception(); }
  };

  Routine(Routine&& other) noexcept : flow_(std::exchange(other.flow_, nullptr)) {}
  Routine& operator=(Routine other) noexcept {
    std::swap(flow_, other.flow_);
    return *this;
  }
  ~Routine() {
    if (flow_) flow_->frame.destroy();
  }
  RoutineAwaiter operator co_await() const;

 private:
  friend struct StartedRoutine;
  friend class RoutineStep;
  friend class RoutineHost;
  explicit Routine(promise_type* flow) : flow_(flow) {}
  promise_type* flow_;
};

struct RoutineAwaiter {
  Routine::promise_type& inner;

  bool await_ready() const { return inner.frame.done(); }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> waiting) {
    static_assert(std::is_same_v<Promise, Routine::promise_type>, "a task awaits host.Start(routine)");
    Begin(waiting.promise());
  }
  void await_resume() const {
    if (inner.error) std::rethrow_exception(inner.error);
  }
  void Begin(Routine::promise_type& outer);
};
inline RoutineAwaiter Routine::operator co_await() const { return {*flow_}; }

class RoutineHandle : public Task<> {  // default constructed: no routine
 public:
  RoutineHandle() = default;

 private:
  friend class RoutineHost;
  explicit RoutineHandle(StartedRoutine* routine);
};

// A member of the object whose routines it runs. Its owner stops them all when it is destroyed, while what
// they hold is still there; the host's own end is the last resort.
class RoutineHost {
 public:
  explicit RoutineHost(Object* owner) : owner_(owner) {}
  ~RoutineHost() { StopAll(); }

  RoutineHandle Start(Routine routine);     // its first step runs inside this call
  void Stop(const RoutineHandle& routine);  // none, or one that has ended: nothing happens
  void StopAll();

 private:
  Object* owner_;
  RingLink started_;
};

template <class First, class... Rest>
struct std::coroutine_traits<Routine, First, Rest...> : OwnsItsCaptures<Routine, First> {};
