#include "tools/joiner/parallel.h"

#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

void InParallel(size_t count, const std::function<void(size_t)>& work) {
  constexpr size_t share = 64;
  std::atomic<size_t> next = 0;
  std::vector<std::jthread> threads;
  for (unsigned i = 0; i < std::thread::hardware_concurrency(); ++i) {
    threads.emplace_back([&] {
      for (size_t at; (at = next.fetch_add(share)) < count;)
        for (size_t k = at; k < std::min(count, at + share); ++k) work(k);
    });
  }
}
