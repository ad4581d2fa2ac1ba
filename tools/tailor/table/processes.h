// Spreads what one process can only do in a row, as drawing with OpenGL, over all cores.
#pragma once
#include <cstddef>
#include <functional>

// Runs job(0) to job(count - 1) in processes that begin with all that is in memory now; what they change there is
// lost. Libraries with threads of their own, as for SVG, may be used before or in them, not both. For each that succeeds, `done` is called here soon after. Throws at the end when one has failed.
void InProcesses(size_t count, const std::function<void(size_t)>& job,
                 const std::function<void(size_t)>& done);

// How many threads this process may well use.
size_t Cores();
