#include "tools/tailor/table/processes.h"

#include <sys/mman.h>
#include <sys/wait.h>
#include <unistd.h>

#include <algorithm>
#include <atomic>
#include <cstdio>
#include <cstdlib>
#include <stdexcept>
#include <string>
#include <thread>

static size_t cores = std::max(1u, std::thread::hardware_concurrency());

size_t Cores() { return cores; }

namespace {

using Counter = std::atomic<size_t>;

// Takes one after the other of the jobs that are left.
[[noreturn]] void Work(size_t count, const std::function<void(size_t)>& job, Counter& next, int results) {
  // Threads of OpenGL in software, besides its own, and of the library that draws SVG.
  setenv("LP_NUM_THREADS", std::to_string(cores > 1 ? cores : 0).c_str(), 1);
  setenv("RAYON_NUM_THREADS", std::to_string(cores).c_str(), 1);
  bool isGood = true;
  for (size_t i; (i = next++) < count;) {
    try {
      job(i);
      isGood &= write(results, &i, sizeof i) == sizeof i;
    } catch (const std::exception& error) {
      std::fprintf(stderr, "%s\n", error.what());
      isGood = false;
    }
  }
  std::fflush(nullptr);
  _exit(isGood ? 0 : 1);
}

}  // namespace

void InProcesses(size_t count, const std::function<void(size_t)>& job,
                 const std::function<void(size_t)>& done) {
  if (count == 0) return;
  void* shared = mmap(nullptr, sizeof(Counter), PROT_READ | PROT_WRITE, MAP_SHARED | MAP_ANONYMOUS, -1, 0);
  int results[2];
  if (shared == MAP_FAILED || pipe(results) != 0) throw std::runtime_error("no memory is left");
  auto& next = *new (shared) Counter(0);
  std::fflush(nullptr);  // or each of them would say it again
  const size_t workers = std::min(cores, count);
  size_t begun = 0;
  for (; begun < workers; ++begun) {
    const pid_t worker = fork();
    if (worker < 0) break;
    if (worker > 0) continue;
    close(results[0]);
    cores = std::max<size_t>(1, cores / workers);
    Work(count, job, next, results[1]);
  }
  close(results[1]);
  size_t good = 0;
  for (size_t i; read(results[0], &i, sizeof i) == sizeof i; ++good) done(i);
  close(results[0]);
  for (size_t i = 0; i < begun; ++i) wait(nullptr);
  munmap(shared, sizeof(Counter));
  if (good < count) throw std::runtime_error(std::to_string(count - good) + " of them could not be made");
}
