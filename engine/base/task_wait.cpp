/*
 * Turns frames and seconds into pauses whose end is reckoned at each co_await, so a wait kept in a
 * variable starts afresh.
 */
#include "engine/base/task_wait.h"

FlowPause Frames::operator co_await() const { return FlowPause(FrameClock::Current().frame + count); }

FlowPause Seconds::operator co_await() const {
  const FrameClock& now = FrameClock::Current();
  return FlowPause(now.frame + 1, &now.time, now.time + seconds);
}

FlowPause RealSeconds::operator co_await() const {
  const FrameClock& now = FrameClock::Current();
  return FlowPause(now.frame + 1, &now.realTime, now.realTime + seconds);
}

bool FlowPause::IsOverOrFails() {
  try {
    return IsOver();
  } catch (...) {
    // Kept for await_resume, which throws it inside the waiting flow.
    error = std::current_exception();
    return true;
  }
}
