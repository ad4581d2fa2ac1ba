// Work beside the frame: pure computations that would hold it up, on a few threads of their own.
//
//   co_await RunInBackground([=] { *outfit = Dress(*body, *clothes); });
//
// The work must not touch game objects: it takes copies, or shares what nobody changes meanwhile. An error in it is
// raised where it is awaited.
#pragma once
#include <functional>

#include "engine/base/task.h"

Task<> RunInBackground(std::function<void()> work);

// Work that the frame can't do without: runs `work` for all places from 0 to `count`, a batch at a time, on all cores,
// and returns when everything is done. It is given where a batch begins and ends. The first error is raised here.
void RunInBatches(std::size_t count, std::size_t batch,
                  const std::function<void(std::size_t first, std::size_t end)>& work);

// Everything is finished before the call returns. Runs faster than the clock would outrun the threads otherwise.
void SetBackgroundImmediate(bool immediate);
void WaitForBackground();  // until nothing runs any more
