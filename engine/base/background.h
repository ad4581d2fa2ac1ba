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

// Everything is finished before the call returns. Runs faster than the clock would outrun the threads otherwise.
void SetBackgroundImmediate(bool immediate);
void WaitForBackground();  // until nothing runs any more
