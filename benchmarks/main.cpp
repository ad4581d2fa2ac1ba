/*
 * Runs the registered benchmarks that the command line picks.
 */
#include <benchmark/benchmark.h>

#include "engine/base/kept_memory.h"

int main(int count, char** arguments) {
  // Comes before any benchmark allocates.
  KeepFreedMemory();  // as the game does
  benchmark::Initialize(&count, arguments);
  benchmark::RunSpecifiedBenchmarks();
}
