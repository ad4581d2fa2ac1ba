// Task<T>: something that ends later, with a value of type T, with an error, or cancelled.
//
//   Task<int> Shop::Buy(std::string item) {         // runs at once, up to its first real wait
//     const bool sure = co_await AskPlayer(item);    // waits for another task
//     co_await Seconds(0.5f);                        // see task_wait.h
//     co_return sure ? 1 : 0;
//   }
//   Buy("hat").Forget();                             // goes on alone; an error is logged
//
// A flow that awaits a task which has ended goes on at once. Otherwise it resumes on the main thread in the
// frame's step for continuations, after those that awaited the task before it.
//
// How long things live:
// - A flow runs to its end, whether or not anybody keeps its task. As a member function of an Object it keeps
//   that object in memory, but not undestroyed: test references again after every wait. Such a flow can't
//   begin in the object's constructor, where nothing holds the object yet.
// - Arguments belong in the flow: take them by value. A reference is safe only in `co_await F(reference)`.
// - A lambda's captures die with the lambda, unless the flow owns them: [=](this auto) -> Task<> { ... }().
// - When the last TaskSource of a task goes without a result, the task is cancelled. A flow that waits for a
//   source inside its own object keeps both, so complete or cancel the source when the object is destroyed.
//
// What clang 19 gets wrong, and what the language makes a trap:
// - Never await inside `new T(...)` or `throw T(...)`: await into a variable first. The memory of both leaks
//   when the flow is destroyed while it waits there.
// - `total += co_await F()` reads `total` after the wait. `catch` blocks can't await.
//
// Tasks belong to the main thread. Other threads hand in their results by PostToMainThread (task_loop.h).
#pragma once
#include <coroutine>
#include <exception>
#include <optional>
#include <type_traits>
#include <utility>
#include <vector>

#include "engine/base/task_state.h"

// Raised by awaiting a cancelled task. A flow that lets it pass, or throws it, ends cancelled too.
struct TaskCancelled : std::exception {
  const char* what() const noexcept override { return "The task was cancelled."; }
};

// Thrown by a flow that fails for several reasons. Awaiting its task raises only the first.
struct TaskErrors : std::exception {
  std::vector<std::exception_ptr> errors;
  const char* what() const noexcept override { return "A task failed for several reasons."; }
};

template <class T>
struct TaskResult : TaskState {
  std::optional<T> value;

  T Value(bool isLastUse) {
    if constexpr (std::is_copy_constructible_v<T>)
      if (!isLastUse) return *value;
    return std::move(*value);
  }
};
template <>
struct TaskResult<void> : TaskState {};

template <class T>
struct TaskFlow;
template <class T>
struct TaskAwaiter;
template <class T>
struct TaskEndAwaiter;
template <class T>
class TaskSource;

template <class T = void>
class [[nodiscard]] Task {
 public:
  Task() = default;  // no task: reads as cancelled
  Task(const Task& other) : state_(other.state_) {
    if (state_) ++state_->references;
  }
  Task(Task&& other) noexcept : state_(std::exchange(other.state_, nullptr)) {}
  Task& operator=(Task other) noexcept {
    std::swap(state_, other.state_);
    return *this;
  }
  ~Task() {
    if (state_) state_->Release();
  }

  explicit operator bool() const { return state_; }
  TaskStatus Status() const { return state_ ? state_->status : TaskStatus::Cancelled; }
  bool IsDone() const { return Status() != TaskStatus::Running; }

  // Of a task that has ended: its value, or the error that it ended with is raised.
  T Result() const {
    if (!state_) throw TaskCancelled();
    state_->RaiseError();
    if constexpr (!std::is_void_v<T>) return state_->Value(false);
  }
  std::vector<std::exception_ptr> Errors() const {  // all of them; none unless it failed
    if (!state_) return {};
    state_->errorsSeen = true;
    return state_->errors;
  }

  TaskAwaiter<T> operator co_await() const { return TaskAwaiter<T>(*this); }
  TaskEndAwaiter<T> Ended() const { return TaskEndAwaiter<T>(*this); }  // awaits its end, and raises nothing
  void Forget() const {}  // says that the flow is meant to go on alone

  struct promise_type : TaskFlow<T> {
    promise_type() = default;
    template <class Self, class... Rest>
    requires std::is_base_of_v<Object, Self>
    explicit promise_type(Self& self, Rest&...) { this->KeepAlive(self); }
    Task get_return_object() {
      this->frame = std::coroutine_handle<promise_type>::from_promise(*this);
      this->AddToUnfinished();
      return this->source.Task();
    }
    std::suspend_never initial_suspend() noexcept { return {}; }
    std::suspend_never final_suspend() noexcept { return {}; }
    void unhandled_exception() { this->source.Fail(std::current_exception()); }
  };

 protected:
  friend struct TaskAwaiter<T>;
  friend class TaskSource<T>;
  explicit Task(TaskResult<T>* state) : state_(state) { ++state_->references; }
  TaskResult<T>* state_ = nullptr;
};

// Completes a task by hand. The first result wins, later ones do nothing; the answer tells which it was.
// Nobody who waits for the task runs inside these calls.
template <class T = void>
class TaskSource {
 public:
  TaskSource() : TaskSource(new TaskResult<T>) {}
  TaskSource(const TaskSource& other) : TaskSource(other.state_) {}
  TaskSource(TaskSource&& other) noexcept : state_(std::exchange(other.state_, nullptr)) {}
  TaskSource& operator=(TaskSource other) noexcept {
    std::swap(state_, other.state_);
    return *this;
  }
  ~TaskSource() {
    if (!state_) return;
    if (--state_->sources == 0) Cancel();
    state_->Release();
  }

  ::Task<T> Task() const { return ::Task<T>(state_); }
  bool IsDone() const { return state_->status != TaskStatus::Running; }

  template <class... Value>
  bool Succeed(Value&&... value) {
    if (IsDone()) return false;
    if constexpr (!std::is_void_v<T>) state_->value.emplace(std::forward<Value>(value)...);
    state_->End(TaskStatus::Succeeded);
    return true;
  }
  bool Fail(std::exception_ptr error) {
    if (IsDone()) return false;
    state_->Fail(std::move(error));
    return true;
  }
  bool Cancel() {
    if (IsDone()) return false;
    state_->End(TaskStatus::Cancelled);
    return true;
  }

 private:
  explicit TaskSource(TaskResult<T>* state) : state_(state) {
    ++state_->references;
    ++state_->sources;
  }
  TaskResult<T>* state_;
};

// ---- what `co_return` and `co_await` do

template <class T>
struct TaskFlow : Flow {
  TaskSource<T> source;
  void return_value(T value) { source.Succeed(std::move(value)); }
};
template <>
struct TaskFlow<void> : Flow {
  TaskSource<void> source;
  void return_void() { source.Succeed(); }
};

template <class T>
struct TaskAwaiter : FlowWaiter {
  Task<T> task;
  explicit TaskAwaiter(Task<T> awaited) : task(std::move(awaited)) {}
  bool await_ready() const { return task.IsDone(); }
  template <class Promise>
  void await_suspend(std::coroutine_handle<Promise> waiting) {
    flow = &waiting.promise();
    task.state_->waiters.Append(*this);
  }
  T await_resume() const {
    if constexpr (!std::is_void_v<T>)
      if (task.Status() == TaskStatus::Succeeded) return task.state_->Value(task.state_->references == 1);
    return task.Result();
  }
};
template <class T>
struct TaskEndAwaiter : TaskAwaiter<T> {
  using TaskAwaiter<T>::TaskAwaiter;
  void await_resume() const {}
};

// Only inside a lambda is the type of its first argument, the lambda itself, still incomplete.
template <class Coroutine, class First>
struct OwnsItsCaptures {
  static constexpr bool isComplete = requires { sizeof(First); };
  static_assert(isComplete, "write a lambda flow as [...](this auto, ...) -> Task<> { ... }");
  using promise_type = typename Coroutine::promise_type;
};
template <class T, class First, class... Rest>
struct std::coroutine_traits<Task<T>, First, Rest...> : OwnsItsCaptures<Task<T>, First> {};
