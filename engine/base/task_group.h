// Several tasks awaited as one:
//
//   std::vector<int> counts = co_await WhenAll(std::move(counting));
//
// It ends when the last of them has ended, failures included. It gives their values in order; else it fails
// with the errors of all that failed, or is cancelled when one was.
#pragma once
#include "engine/base/task.h"

struct TaskGroupEnd {  // what the tasks that have ended so far leave for the whole
  TaskErrors failed;
  bool cancelled = false;

  template <class T>
  void Add(const Task<T>& task) {
    for (const std::exception_ptr& error : task.Errors()) failed.errors.push_back(error);
    if (task.Status() == TaskStatus::Cancelled) cancelled = true;
  }
  void Raise() const {
    if (!failed.errors.empty()) throw failed;
    if (cancelled) throw TaskCancelled();
  }
};

inline Task<> WhenAll(std::vector<Task<>> tasks) {
  TaskGroupEnd end;
  for (const Task<>& task : tasks) {
    co_await task.Ended();
    end.Add(task);
  }
  end.Raise();
}

template <class T>
Task<std::vector<T>> WhenAll(std::vector<Task<T>> tasks) {
  TaskGroupEnd end;
  for (const Task<T>& task : tasks) {
    co_await task.Ended();
    end.Add(task);
  }
  end.Raise();
  std::vector<T> values;
  for (const Task<T>& task : tasks) values.push_back(task.Result());
  co_return values;
}
