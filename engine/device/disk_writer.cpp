#include "engine/device/disk_writer.h"

#include <condition_variable>
#include <deque>
#include <map>
#include <mutex>
#include <thread>
#include <utility>
#include <vector>

#include "engine/base/log.h"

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
  std::vector<std::pair<int, std::string>> TakeResults() {
    const std::lock_guard lock(mutex_);
    return std::exchange(results_, {});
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
      std::string error = RunJob(next.job);
      next.job = {};
      lock.lock();
      results_.emplace_back(next.id, std::move(error));
      isWorking_ = false;
      changed_.notify_all();
    }
  }

  std::mutex mutex_;
  std::condition_variable changed_;
  std::deque<Waiting> waiting_;
  std::vector<std::pair<int, std::string>> results_;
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

void ReportResults() {
  for (const auto& [id, error] : TheWriter().TakeResults()) {
    const auto waiting = listeners.extract(id);
    if (waiting.empty()) {
      if (!error.empty()) LogError("{0}", error);
      continue;
    }
    for (const WhenDone& whenDone : waiting.mapped()) Guarded("DiskWriter", [&] { whenDone(error); });
  }
}

void SetImmediate(bool immediate) { isImmediate = immediate; }

}  // namespace DiskWriter
