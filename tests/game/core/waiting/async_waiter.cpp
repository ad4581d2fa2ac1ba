/*
 * Checks that callbacks run in the frame in which their wait ends, that they stay away once their
 * owner is gone, and that waits turned into tasks come to an end even on failure. Frames are run
 * by hand, a quarter of a second each, and Mark appends a name to done, so that string shows which
 * callbacks ran and in what order.
 */
#include "game/core/waiting/async_waiter.h"

#include "engine/loop/frame.h"
#include "tests/game/core/core_test.h"

namespace {

struct AsyncWaiterTest : CoreTest {
  // Quarters add up exactly in binary, so a wait of 0.75 seconds ends with the third frame and not
  // by rounding with the fourth.
  AsyncWaiterTest() { RunFrame(0.25); }
  ~AsyncWaiterTest() override { EndAllFrames(); }
  static void Pass(int count) {
    for (int i = 0; i < count; ++i) RunFrame(0.25);
  }
  std::string done;
  auto Mark(const char* name) {
    return [this, name] { done += name; };
  }
};

TEST_F(AsyncWaiterTest, CallbacksRunInTheFrameInWhichTheirWaitIsOver) {
  bool ready = false;
  // A wait of zero frames calls back before the call returns, with no frame in between.
  AsyncWaiter::WaitForFrame(nullptr, 0, Mark("now "));
  AsyncWaiter::WaitForFrame(nullptr, 2, Mark("frames "));
  AsyncWaiter::WaitForTime(nullptr, 0.75f, Mark("time "));
  AsyncWaiter::WaitUntilForFunc(nullptr, [&] { return ready; }, Mark("condition "));
  EXPECT_EQ(done, "now ");
  Pass(1);
  EXPECT_EQ(done, "now ");
  Pass(1);
  EXPECT_EQ(done, "now frames ");
  Pass(1);
  EXPECT_EQ(done, "now frames time ");
  ready = true;
  Pass(1);
  EXPECT_EQ(done, "now frames time condition ");
}

TEST_F(AsyncWaiterTest, CallbacksEndWithTheirOwner) {
  Ref<Object> panel = MakeRef<Object>(), closed = MakeRef<Object>();
  int asked = 0;
  // One owner goes with its last reference; the other is destroyed while a reference still holds
  // it.
  for (const Object* owner : {panel.Get(), closed.Get()}) {
    AsyncWaiter::WaitForTime(owner, 0.5f, Mark("time"));
    AsyncWaiter::WaitUntilForFunc(owner, [&] { return ++asked, false; }, Mark("condition"));
  }
  AsyncWaiter::WaitForFrame(nullptr, 1, std::function<void()>());  // no end action is none
  panel = nullptr;
  closed->Destroy();
  Pass(4);
  EXPECT_EQ(done, "");
  // Each condition is asked once at the call, and not again after its owner has gone.
  EXPECT_EQ(asked, 2);  // when the waits began
  EXPECT_FALSE(log.Has("bad_function_call"));
}

TEST_F(AsyncWaiterTest, ACallbackBecomesATaskThatEndsOnce) {
  std::function<void(int)> answer;
  const Task<int> task = AsyncWaiter::WaitForActionAsync<int>([&](auto reply) { answer = reply; },
                                                              [&](int) { done += "answered"; });
  answer(3);
  // The second reply changes neither the result nor calls the end action again.
  answer(4);
  Pass(1);
  EXPECT_EQ(task.Result(), 3);
  EXPECT_EQ(done, "answered");
}

Routine Break() {
  co_await Frames{1};
  throw std::runtime_error("broken");
}

TEST_F(AsyncWaiterTest, AFailedOrLostWaitNeverHangs) {
  TaskSource<> load;
  AsyncWaiter::WaitForTask(nullptr, load.Task(), Mark("loaded"));
  load.Fail(std::make_exception_ptr(std::runtime_error("no network")));
  // The one who should have called back has gone.
  const Task<> lost = AsyncWaiter::WaitForActionAsync([](auto) {}, Mark("called back"));
  const Task<> stopped = AsyncWaiter::WaitForYieldAsync(Break());
  Pass(2);
  EXPECT_EQ(done, "");
  EXPECT_TRUE(log.Has("no network"));
  EXPECT_EQ(lost.Status(), TaskStatus::Cancelled);
  EXPECT_EQ(stopped.Status(), TaskStatus::Cancelled);
}

}  // namespace
