/*
 * Checks when routines start, wait, stop, fail and end with their host. The flows write to a
 * shared log, and a Guard adds its name with a minus when its flow lets go of it, so the log shows
 * the order of resuming and unwinding. The fixture has already run one frame, so a test starts in
 * frame 1.
 */
#include "engine/base/routine.h"

#include "tests/engine/base/task_frames.h"

struct Guard {  // what a flow holds while it waits
  std::string& log;
  const char* name;
  ~Guard() { log += std::string("-") + name + " "; }
};

struct RoutineTest : TaskFrames {
  Ref<TestHost> host = MakeRef<TestHost>();
  std::string log;

  Routine Inner(int frames) {
    const Guard guard(log, "inner");
    co_await Frames(frames);
    log += "inner ";
  }
  Routine Outer(int frames) {
    const Guard guard(log, "outer");
    co_await Inner(frames);
    log += "outer@" + std::to_string(FrameClock::Current().frame) + " ";
  }
  // Ended() waits without throwing, so the flow also gets to log a routine that was cancelled.
  Task<> Note(RoutineHandle routine) {
    const Task<> ended = routine;
    co_await ended.Ended();
    log += ended.Status() == TaskStatus::Succeeded ? "ended " : "cancelled ";
  }
};

TEST_F(RoutineTest, StartsAtOnceAndTheOuterGoesOnInTheSameStep) {
  // Frames(0) does not pause, so the whole routine runs inside Start, and the inner guard is gone
  // before the outer goes on.
  EXPECT_TRUE(host->routines.Start(Outer(0)).IsDone());
  EXPECT_EQ(log, "inner -inner outer@1 -outer ");
  log.clear();
  Note(host->routines.Start(Outer(2))).Forget();
  EXPECT_EQ(log, "");
  RunFrames(2);
  EXPECT_EQ(log, "inner -inner outer@3 -outer ended ");
}

TEST_F(RoutineTest, WaitsForAnotherStartedRoutineWithoutLosingAFrame) {
  // The lambda takes itself by value, so its captures are copied into the coroutine and stay valid
  // however long the flow outlives the lambda.
  const auto follow = [this](this auto, RoutineHandle first) -> Routine {
    co_await first;
    log += "followed@" + std::to_string(FrameClock::Current().frame) + " " + step;
  };
  host->routines.Start(follow(host->routines.Start(Inner(2))));
  RunFrames(2);
  // Both entries come from frame 3, 1 + 2, and from the same routines step.
  EXPECT_EQ(log, "inner -inner followed@3 routines");
}

TEST_F(RoutineTest, AStoppedRoutineIsUnwoundAndThoseWhoWaitForItAreCancelled) {
  const RoutineHandle stopped = host->routines.Start(Outer(1)), other = host->routines.Start(Inner(1));
  Note(stopped).Forget();
  // Stop unwinds at once, innermost first, but the waiting Note hears of it only in the
  // continuations of the next frame. Stopping again, or with an empty handle, does nothing.
  host->routines.Stop(stopped);
  EXPECT_EQ(log, "-inner -outer ");
  host->routines.Stop(stopped);
  host->routines.Stop(RoutineHandle());
  RunFrame();
  EXPECT_EQ(log, "-inner -outer inner -inner cancelled ");
  host->routines.Stop(other);
}

TEST_F(RoutineTest, StoppedFromWithinItGoesOnToItsNextWait) {
  const auto close = [this](this auto) -> Routine {
    const Guard guard(log, "close");
    co_await Frames();
    // The other routine is unwound right here, giving the first "-inner". This one runs on through
    // Inner(0), which does not pause, and is unwound at the wait in Inner(1).
    host->routines.StopAll();
    log += "still running ";
    co_await Inner(0);
    co_await Inner(1);
    log += "not reached ";
  };
  Note(host->routines.Start(close())).Forget();
  host->routines.Start(Inner(5));
  RunFrames(3);
  EXPECT_EQ(log, "-inner still running inner -inner -inner -close cancelled ");
}

TEST_F(RoutineTest, CanBeStoppedByItsOwnCondition) {
  const auto wait = [this](this auto) -> Routine {
    const Guard guard(log, "wait");
    co_await Until([this, asked = 0]() mutable {
      // The condition turns true in the very call that stops the routine, and the stop wins.
      if (++asked == 2) host->routines.StopAll();
      return asked == 2;
    });
    log += "not reached ";
  };
  host->routines.Start(wait());
  RunFrames(2);
  EXPECT_EQ(log, "-wait ");
}

TEST_F(RoutineTest, EndsWithItsHostAlsoFromWithin) {
  struct Panel : TestHost {
    std::string& log;
    // Refers to the test's own variable, which is why that is declared before the panel is made.
    // Clearing it from within drops the last outside reference.
    Ref<Panel>& onlyReference;
    Panel(std::string& text, Ref<Panel>& slot) : log(text), onlyReference(slot) {}
    ~Panel() override { log += "freed "; }
    Routine Close() {
      const Guard guard(log, "close");
      co_await Frames();
      // The panel must survive until the next wait, since the following line still uses its
      // member. The guard can write after "freed" because it refers to the test's string.
      onlyReference = nullptr;
      log += "running ";
      co_await Frames();
      log += "not reached ";
    }
  };
  Ref<Panel> panel;
  panel = MakeRef<Panel>(log, panel);
  panel->routines.Start(panel->Close());
  RunFrame();
  EXPECT_EQ(log, "running freed -close ");

  log.clear();
  panel = MakeRef<Panel>(log, panel);
  panel->routines.Start(panel->Close());
  panel = nullptr;
  EXPECT_EQ(log, "freed -close ");
}

TEST_F(RoutineTest, AnErrorEndsInnerAndOuterAndIsLoggedOnce) {
  const auto fail = [](this auto) -> Routine {
    co_await Frames();
    throw std::runtime_error("broken");
  };
  const auto outer = [this, fail](this auto) -> Routine {
    const Guard guard(log, "outer");
    co_await fail();
    log += "not reached ";
  };
  const auto follow = [this](this auto, RoutineHandle first) -> Routine {
    const Guard guard(log, "follower");
    co_await first;
    log += "not reached ";
  };
  // The error passes from fail to outer and cancels both the follower and Note, while Inner runs
  // on undisturbed. Three flows are hit, yet one exception is logged.
  const RoutineHandle failing = host->routines.Start(outer());
  host->routines.Start(follow(failing));
  host->routines.Start(Inner(1));
  Note(failing).Forget();
  RunFrame();
  EXPECT_EQ(log, "-outer -follower inner -inner cancelled ");
  EXPECT_EQ(exceptions.size(), 1u);
}

TEST_F(RoutineTest, GoesOnWithATaskInItsStep) {
  TaskSource<int> source;
  const auto wait = [this](this auto, Task<int> task) -> Routine {
    log += std::to_string(co_await task) + " in " + step;
  };
  host->routines.Start(wait(source.Task()));
  RunFrame();
  // Completing the task between frames resumes nothing yet; the routine goes on in the next
  // continuations step, not in the routines step.
  source.Succeed(7);
  EXPECT_EQ(log, "");
  RunFrame();
  EXPECT_EQ(log, "7 in continuations");
}

TEST_F(RoutineTest, ManyInnerRoutinesTakeNoStack) {
  const auto loop = [this](this auto) -> Routine {
    // If each finished inner routine resumed the loop through a nested call, 200000 rounds would
    // use up the stack.
    for (int i = 0; i < 200000; ++i) co_await [](this auto) -> Routine { co_return; }();
    log += "done";
  };
  host->routines.Start(loop());
  EXPECT_EQ(log, "done");
}
