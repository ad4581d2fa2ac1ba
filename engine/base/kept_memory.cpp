#include "engine/base/kept_memory.h"

#ifdef __GLIBC__
#include <malloc.h>
#include <sys/mman.h>
#include <unistd.h>

#include <cstdint>
#include <cstdlib>

constexpr int megabyte = 1024 * 1024;

// Each page that is touched for the first time costs a visit to the system: large ones make a third of the start. Room for the
// heap is only asked for here; what nobody touches takes no memory.
static void UseLargePages() {
  constexpr int room = 256 * megabyte;
  constexpr std::uintptr_t largePage = 2 * megabyte;
  const auto before = reinterpret_cast<std::uintptr_t>(sbrk(0));
  mallopt(M_TOP_PAD, room);
  mallopt(M_TRIM_THRESHOLD, 2 * room);  // or it would be given back at once
  void* volatile more = std::malloc(megabyte);  // than is there: the heap grows
  std::free(more);
  mallopt(M_TOP_PAD, megabyte);
  const auto end = reinterpret_cast<std::uintptr_t>(sbrk(0));
  const std::uintptr_t start = (before + largePage - 1) / largePage * largePage;
  if (end > start) madvise(reinterpret_cast<void*>(start), end - start, MADV_HUGEPAGE);
}
#endif

void KeepFreedMemory() {
#ifdef __GLIBC__
  mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
  UseLargePages();
#endif
}
