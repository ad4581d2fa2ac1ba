#include "engine/base/kept_memory.h"

#ifdef __GLIBC__
#include <malloc.h>
#endif

void KeepFreedMemory() {
#ifdef __GLIBC__
  constexpr int megabyte = 1024 * 1024;
  mallopt(M_MMAP_THRESHOLD, 32 * megabyte);
  mallopt(M_TRIM_THRESHOLD, 64 * megabyte);
#endif
}
