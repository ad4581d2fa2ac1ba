/*
 * Runs work on one shared pool of threads that take jobs from a queue under a mutex.
 * RunInBackground queues a single job, whose task ends on the main thread. RunInBatches shares a
 * range between the caller and helpers from the same pool, and blocks until the range is done.
 */
#include "engine/base/background.h"

#include <condition_variable>
#include <deque>
#include <mutex>
#include <thread>

#include "engine/base/task_loop.h"

namespace {

struct Job {
  std::function<void()> work;
  std::shared_ptr<TaskSource<>> end;  // only handed through: it belongs to the main thread
};

class Workers {
 public:
  void Add(Job job, std::size_t threads = 3) {
    const std::lock_guard lock(mutex_);
    // The number is the total wanted, not one to add: after a call with 3, one with 7 starts four
    // more.
    for (std::size_t i = threads_.size(); i < threads; ++i) threads_.emplace_back([this] { Work(); });
    waiting_.push_back(std::move(job));
    changed_.notify_one();
  }
  void Wait() {
    std::unique_lock lock(mutex_);
    idle_.wait(lock, [this] { return waiting_.empty() && busy_ == 0; });
  }
  ~Workers() {
    {
      const std::lock_guard lock(mutex_);
      isEnding_ = true;
      changed_.notify_all();
    }
    for (std::thread& thread : threads_) thread.join();
  }

 private:
  void Work() {
    std::unique_lock lock(mutex_);
    for (;;) {
      changed_.wait(lock, [this] { return !waiting_.empty() || isEnding_; });
      if (waiting_.empty()) return;
      Job job = std::move(waiting_.front());
      waiting_.pop_front();
      ++busy_;
      lock.unlock();
      std::exception_ptr error;
      try {
        job.work();
      } catch (...) {
        error = std::current_exception();
      }
      // What the work captured is released here, and the end is posted below, before busy_ sinks:
      // whoever returns from Wait finds both done.
      job.work = {};
      if (job.end)
        PostToMainThread([end = std::move(job.end), error] { error ? end->Fail(error) : end->Succeed(); });
      lock.lock();
      --busy_;
      idle_.notify_all();
    }
  }

  std::mutex mutex_;
  std::condition_variable changed_, idle_;
  std::deque<Job> waiting_;
  std::vector<std::thread> threads_;
  int busy_ = 0;
  bool isEnding_ = false;
};

Workers& TheWorkers() {
  static Workers workers;
  return workers;
}
bool isImmediate = false;

}  // namespace

Task<> RunInBackground(std::function<void()> work) {
  const auto end = std::make_shared<TaskSource<>>();
  const Task<> task = end->Task();
  TheWorkers().Add({std::move(work), end});
  if (isImmediate) TheWorkers().Wait();
  return task;
}

namespace {
struct Batches {
  std::function<void(std::size_t first, std::size_t end)> work;
  std::size_t count, size;
  std::atomic<std::size_t> next = 0, done = 0;
  std::mutex mutex;
  std::exception_ptr error;

  void Run() {
    // With 10 places and batches of 4 the starts are 0, 4 and 8, and the last batch ends at 10. A
    // helper that comes late draws 12 or more and leaves, perhaps after the caller has returned,
    // which is why the state is shared.
    for (std::size_t first; (first = next.fetch_add(size)) < count;) {
      const std::size_t end = std::min(first + size, count);
      try {
        work(first, end);
      } catch (...) {
        const std::lock_guard lock(mutex);
        if (!error) error = std::current_exception();
      }
      // A failed batch counts, too, or the caller would wait forever.
      done += end - first;
      done.notify_all();
    }
  }
};
}  // namespace

// The caller works, too: it never waits for a thread that is busy with something else.
void RunInBatches(std::size_t count, std::size_t batch,
                  const std::function<void(std::size_t first, std::size_t end)>& work) {
  const auto batches = std::make_shared<Batches>(work, count, std::max<std::size_t>(1, batch));
  const std::size_t cores = std::max(1u, std::thread::hardware_concurrency());
  // The caller is one of them: 1000 places in batches of 100 on 8 cores make 10 batches, so 7 jobs
  // are queued.
  const std::size_t helpers = std::min(cores, (count + batches->size - 1) / batches->size);
  for (std::size_t i = 1; i < helpers; ++i) TheWorkers().Add({[batches] { batches->Run(); }, {}}, cores - 1);
  batches->Run();
  // Sleeps only while the count is still the one just read, so a batch that ends in between is not
  // missed.
  for (std::size_t done; (done = batches->done) < count;) batches->done.wait(done);
  if (batches->error) std::rethrow_exception(batches->error);
}

void SetBackgroundImmediate(bool immediate) { isImmediate = immediate; }
void WaitForBackground() { TheWorkers().Wait(); }
