#include "tools/joiner/parallel.h"

#include <algorithm>
#include <atomic>
#include <thread>
#include <vector>

#include "tools/tailor/table/processes.h"

void InParallel(size_t count, const std::function<void(size_t)>& work) {
  constexpr size_t share = 64;
  const size_t needed = std::min(Cores(), (count + share - 1) / share);
  if (needed < 2) {
    for (size_t i = 0; i < count; ++i) work(i);
    return;
  }
  std::atomic<size_t> next = 0;
  std::vector<std::jthread> threads;
  for (size_t i = 0; i < needed; ++i) {
    threads.emplace_back([&] {
      for (size_t at; (at = next.fetch_add(share)) < count;)
        for (size_t k = at; k < std::min(count, at + share); ++k) work(k);
    });
  }
}
