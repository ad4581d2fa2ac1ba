/*
 * Checks how tasks run, complete, fail, get cancelled and are shut down. Flows write to a log, and
 * RunFrame moves them on: waiting flows resume in its continuations step, not inside the call that
 * completed their task. TaskSource completes tasks by hand, Note turns each kind of ending into
 * text, and errors that nobody awaited arrive in the fixture's exceptions.
 */
#include "engine/base/task.h"

#include <thread>

#include "engine/base/task_cancellation.h"
#include "engine/base/task_group.h"
#include "tests/engine/base/task_frames.h"

struct TaskTest : TaskFrames {
  std::string log;

  // Takes both by value because the flow still uses them after the wait, when the caller's own may
  // be gone.
  Task<> Note(Task<int> task, std::string name) {  // what the task ends with
    try {
      log += name + std::to_string(co_await task) + " ";
    } catch (const TaskCancelled&) {
      log += name + "cancelled ";
    } catch (const std::exception& error) {
      log += name + error.what() + " ";
    }
  }
};

TEST_F(TaskTest, RunsAtOnceUpToItsFirstRealWait) {
  const auto flow = [this](this auto) -> Task<int> {
    log += "a";
    co_await Frames(0);
    // Neither zero frames nor a flow that is already done makes the outer one pause, so "ab" is
    // there before the first frame.
    const int three = co_await [](this auto) -> Task<int> { co_return 3; }();
    log += "b";
    co_await Frames();
    log += "c";
    co_return three;
  };
  const Task<int> task = flow();
  EXPECT_EQ(log, "ab");
  EXPECT_FALSE(task.IsDone());
  RunFrame();
  EXPECT_EQ(log, "abc");
  EXPECT_EQ(task.Result(), 3);
  // Reading the result leaves it in place for the next reader.
  EXPECT_EQ(task.Result(), 3);
}

TEST_F(TaskTest, WaitersResumeInTheOrderAttachedAndNeverInsideTheCompletingCall) {
  TaskSource<int> source;
  for (const char* name : {"a", "b", "c"}) Note(source.Task(), name).Forget();
  EXPECT_TRUE(source.Succeed(1));
  // The first completion counts; later ones return false and change nothing.
  EXPECT_FALSE(source.Succeed(2));
  EXPECT_FALSE(source.Fail(std::make_exception_ptr(std::runtime_error("late"))));
  // The task is already done, so this flow does not pause and logs before those that have been
  // waiting.
  Note(source.Task(), "inline").Forget();
  EXPECT_EQ(log, "inline1 ");
  RunFrame();
  EXPECT_EQ(log, "inline1 a1 b1 c1 ");
}

TEST_F(TaskTest, AChainOfFlowsEndsInOneFrame) {
  struct Chain {
    static Task<int> Of(int length) {
      // The innermost flow pauses once. The 2000 above it must then all resume in the same
      // continuations step, or the sum would not be ready after one frame.
      if (length > 0) co_return 1 + co_await Of(length - 1);
      co_await Frames();
      co_return 0;
    }
  };
  const Task<int> task = Chain::Of(2000);
  RunFrame();
  EXPECT_EQ(task.Result(), 2000);
}

TEST_F(TaskTest, EndsAsCancelled) {
  {
    TaskSource<int> byHand, dropped;
    Note(byHand.Task(), "by hand ").Forget();
    byHand.Cancel();
    // The copy stands for the same task. Once both are gone nothing can complete it, so it ends as
    // cancelled instead of waiting forever.
    const TaskSource<int> copy = dropped;
    Note(dropped.Task(), "dropped ").Forget();
  }
  CancellationSource leaving;
  const auto work = [](this auto, CancellationToken token) -> Task<int> {
    for (;;) {
      // The token is asked only when the loop comes round, so a cancel takes effect in the next
      // frame.
      token.ThrowIfCancelled();
      co_await Frames();
    }
  };
  Note(work(leaving.Token()), "by token ").Forget();
  // An empty task counts as cancelled already, so this entry comes first, before any frame runs.
  Note(Task<int>(), "no task ").Forget();
  RunFrame();
  EXPECT_EQ(log, "no task cancelled by hand cancelled dropped cancelled ");
  leaving.Cancel();
  RunFrame();
  EXPECT_TRUE(log.ends_with("by token cancelled "));
  EXPECT_TRUE(exceptions.empty());
}

static Task<int> FailAfter(int frames, std::string text) {
  co_await Frames(frames);
  throw std::runtime_error(text);
}

TEST_F(TaskTest, AnErrorIsLoggedOnceAndOnlyWhenNobodyAwaitsIt) {
  FailAfter(1, "forgotten").Forget();
  Note(FailAfter(1, "awaited"), "").Forget();
  // The error moves on to outer, which nobody awaits, and is logged there once. With "forgotten"
  // that makes two; "awaited" was caught by Note.
  const auto outer = [](this auto) -> Task<> { co_await FailAfter(1, "passed on"); };
  outer().Forget();
  EXPECT_TRUE(exceptions.empty());
  RunFrame();
  EXPECT_EQ(log, "awaited ");
  ASSERT_EQ(exceptions.size(), 2u);
  EXPECT_TRUE(exceptions[0].contains("forgotten"));
  EXPECT_TRUE(exceptions[1].contains("passed on"));
}

TEST_F(TaskTest, AllAreAwaitedFailuresIncluded) {
  const auto value = [](this auto, int frames) -> Task<int> {
    co_await Frames(frames);
    co_return frames;
  };
  const Task<std::vector<int>> good = WhenAll(std::vector<Task<int>>{value(2), value(0), value(1)});
  // Results and errors go by place in the list, not by time: "second" fails first, yet Result()
  // throws "first". The group stays open until value(3) ends in the third frame.
  const Task<std::vector<int>> bad =
      WhenAll(std::vector<Task<int>>{FailAfter(1, "first"), value(3), FailAfter(0, "second")});
  RunFrames(2);
  EXPECT_EQ(good.Result(), (std::vector<int>{2, 0, 1}));
  EXPECT_FALSE(bad.IsDone());
  RunFrame();
  EXPECT_EQ(bad.Status(), TaskStatus::Failed);
  EXPECT_EQ(bad.Errors().size(), 2u);
  try {
    bad.Result();
    FAIL();
  } catch (const std::runtime_error& error) {
    EXPECT_STREQ(error.what(), "first");
  }
}

TEST_F(TaskTest, PostedCallsRunInOrderAlsoThosePostedMeanwhile) {
  TaskSource<int> source;
  Note(source.Task(), "waiter").Forget();
  // Posted calls and resumed waiters share one queue. "meanwhile" joins at its end but still runs
  // in this frame, and the call that throws does not stop those behind it.
  PostToMainThread([this] {
    log += "first ";
    PostToMainThread([this] { log += "meanwhile "; });
  });
  source.Succeed(1);
  PostToMainThread([] { throw std::runtime_error("posted"); });
  PostToMainThread([this] { log += "last "; });
  RunFrame();
  EXPECT_EQ(log, "first waiter1 last meanwhile ");
  EXPECT_EQ(exceptions.size(), 1u);
}

TEST_F(TaskTest, OtherThreadsHandInTheirResults) {
  constexpr int each = 2000;
  int sum = 0;
  std::vector<std::thread> threads;
  for (int i = 0; i < 4; ++i) {
    TaskSource<int> source;
    const auto add = [&sum](this auto, Task<int> task) -> Task<> { sum += co_await task; };
    add(source.Task()).Forget();
    // The threads only post, and every change to sum runs on the main thread, so sum needs no
    // lock.
    threads.emplace_back([&sum, source = std::move(source)]() mutable {
      for (int call = 0; call < each; ++call) PostToMainThread([&sum] { ++sum; });
      PostToMainThread([source = std::move(source)]() mutable { source.Succeed(1); });
    });
  }
  for (int i = 0; i < 100; ++i) RunFrame();
  for (std::thread& thread : threads) thread.join();
  // Picks up what was posted after the last of the 100 frames. Four threads with 2000 calls and
  // one result each give 8004.
  RunFrame();
  EXPECT_EQ(sum, 4 * (each + 1));
}

TEST_F(TaskTest, AMemberFlowKeepsItsObjectAlive) {
  struct Panel : Object {
    std::string& log;
    explicit Panel(std::string& text) : log(text) {}
    ~Panel() override { log += "freed"; }
    Task<> Close() {
      // The test let go of the panel long before, so the flow itself must hold it here; it is
      // freed when the flow ends.
      co_await Frames(2);
      log += IsDestroyed() ? "destroyed " : "live ";
    }
  };
  Ref<Panel> panel = MakeRef<Panel>(log);
  panel->Close().Forget();
  panel->Destroy();
  panel = nullptr;
  RunFrame();
  EXPECT_EQ(log, "");
  RunFrame();
  EXPECT_EQ(log, "destroyed freed");
}

TEST_F(TaskTest, NothingIsLeftAfterShutDown) {
  const std::shared_ptr<int> held = std::make_shared<int>();
  TaskSource<> never;
  const auto wait = [](this auto, Task<> task, std::shared_ptr<int>) -> Task<> { co_await task; };
  wait(never.Task(), held).Forget();
  wait(wait(never.Task(), held), held).Forget();
  PostToMainThread([held] { FAIL(); });
  // Five holders at least: the test, the first flow, the two nested flows and the posted call,
  // which is dropped without running.
  EXPECT_GT(held.use_count(), 4);
  ShutDownTasks();
  EXPECT_EQ(held.use_count(), 1);
  // The waiting flows are gone, so completing the task now must not touch them.
  never.Succeed();
  RunFrame();
}
