#include "engine/device/disk_writer.h"

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/log.h"
#include "engine/base/task_loop.h"

namespace {

struct Waiting {
  int id;
  DiskWriter::Job job;
  const void* slot;
};

// Those who wait for a job never leave the main thread: what they hold may not be touched by another.
std::map<int, std::vector<DiskWriter::WhenDone>> listeners;
int lastId = 0;
bool isImmediate = false;

std::string RunJob(const DiskWriter::Job& job) {
  std::string error;
  try {
    if (job(error)) return {};
  } catch (const std::exception& exception) {
    error = exception.what();
  }
  return error.empty() ? "disk work failed" : error;
}

void Report(int id, const std::string& error) {
  const auto waiting = listeners.extract(id);
  if (waiting.empty() && !error.empty()) LogError("{0}", error);
  if (waiting.empty()) return;
  for (const DiskWriter::WhenDone& whenDone : waiting.mapped())
    Guarded("DiskWriter", [&] { whenDone(error); });
}

class Writer {
 public:
  int Add(DiskWriter::Job job, const void* slot) {
    const std::lock_guard lock(mutex_);
    if (!thread_.joinable()) thread_ = std::thread([this] { Work(); });
    if (slot && !waiting_.empty() && waiting_.back().slot == slot) {
      waiting_.back().job = std::move(job);
      return waiting_.back().id;
    }
    waiting_.push_back({++lastId, std::move(job), slot});
    changed_.notify_all();
    return lastId;
  }
  void Wait() {
    std::unique_lock lock(mutex_);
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
    std::unique_lock lock(mutex_);
    for (;;) {
      changed_.wait(lock, [this] { return !waiting_.empty() || isEnding_; });
      if (waiting_.empty()) return;
      Waiting next = std::move(waiting_.front());
      waiting_.pop_front();
      isWorking_ = true;
      lock.unlock();
      PostToMainThread([id = next.id, error = RunJob(next.job)] { Report(id, error); });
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

}  // namespace

namespace DiskWriter {

void Run(Job job, WhenDone whenDone, const void* slot) {
  const int id = TheWriter().Add(std::move(job), slot);
  if (whenDone) listeners[id].push_back(std::move(whenDone));
  if (isImmediate) Wait();
}

void Wait() { TheWriter().Wait(); }

void SetImmediate(bool immediate) { isImmediate = immediate; }

}  // namespace DiskWriter
