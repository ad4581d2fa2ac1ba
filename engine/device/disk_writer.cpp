/*
 * Queues disk jobs and runs them on a single thread, which starts with the first job. Add appends
 * under the mutex; Work takes from the front, runs the job unlocked and posts the outcome to the
 * main thread, where Report calls the listeners. One condition variable serves both directions:
 * new work wakes the writer, finished work wakes Wait.
 */
#include "engine/device/disk_writer.h"

#include <condition_variable>
#include <deque>
#include <memory>
#include <mutex>
#include <thread>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/task_loop.h"

namespace {

using Listeners = std::vector<DiskWriter::WhenDone>;

struct Waiting {
  DiskWriter::Job job;
  // Only handed through: what they hold belongs to the main thread, which also frees them.
  std::shared_ptr<Listeners> listeners;
  const void* slot;
};

// An empty result means success, so a job that fails without giving a reason gets a general text
// here.
std::string RunJob(const DiskWriter::Job& job) {
  std::string error;
  try {
    if (job(error)) return {};
  } catch (const std::exception& exception) {
    error = exception.what();
  }
  return error.empty() ? "disk work failed" : error;
}

void Report(const Listeners& listeners, const std::string& error) {
  for (const DiskWriter::WhenDone& whenDone : listeners) Guarded("DiskWriter", [&] { whenDone(error); });
}

class Writer {
 public:
  void Add(DiskWriter::Job job, DiskWriter::WhenDone whenDone, const void* slot) {
    const std::lock_guard lock(mutex_);
    if (!thread_.joinable()) thread_ = std::thread([this] { Work(); });
    // Only the last waiting job can be replaced. With slots a, b waiting, a new a goes behind b,
    // which keeps the order. A running job has already left the queue.
    if (slot && !waiting_.empty() && waiting_.back().slot == slot)
      waiting_.back().job = std::move(job);
    else
      waiting_.push_back({std::move(job), std::make_shared<Listeners>(), slot});
    if (whenDone) waiting_.back().listeners->push_back(std::move(whenDone));
    changed_.notify_all();
  }
  void Wait() {
    std::unique_lock lock(mutex_);
    // The queue is empty while its last job still runs, so isWorking_ must be checked too.
    changed_.wait(lock, [this] { return waiting_.empty() && !isWorking_; });
  }
  ~Writer() {
    {
      const std::lock_guard lock(mutex_);
      isEnding_ = true;
      changed_.notify_all();
    }
    if (thread_.joinable()) thread_.join();
  }

 private:
  void Work() {
    std::string lastError;
    std::unique_lock lock(mutex_);
    for (;;) {
      changed_.wait(lock, [this] { return !waiting_.empty() || isEnding_; });
      // Ending alone doesn't stop the loop: jobs still waiting are run first.
      if (waiting_.empty()) return;
      Waiting next = std::move(waiting_.front());
      waiting_.pop_front();
      isWorking_ = true;
      lock.unlock();
      const std::string error = RunJob(next.job);
      // Logged here, because nobody may be left to be told; once, because a full disk fails again and again.
      if (!error.empty() && error != lastError) LogError("{0}", error);
      // A success empties this, so the same error is logged again if it returns later.
      lastError = error;
      PostToMainThread([listeners = std::move(next.listeners), error] { Report(*listeners, error); });
      // Frees what the job captured before Wait can see the work as finished.
      next.job = {};
      lock.lock();
      isWorking_ = false;
      changed_.notify_all();
    }
  }

  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<Waiting> waiting_;
  bool isWorking_ = false, isEnding_ = false;
  std::thread thread_;
};

Writer& TheWriter() {
  static Writer writer;
  return writer;
}

bool isImmediate = false;

}  // namespace

namespace DiskWriter {

void Run(Job job, WhenDone whenDone, const void* slot) {
  TheWriter().Add(std::move(job), std::move(whenDone), slot);
  if (isImmediate) Wait();
}

void Wait() { TheWriter().Wait(); }
void SetImmediate(bool immediate) { isImmediate = immediate; }

}  // namespace DiskWriter
