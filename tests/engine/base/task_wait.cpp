// When each wait ends, to the frame and step, begun in each step of a frame, in tasks and in routines.
#include "engine/base/task_wait.h"

#include "tests/engine/base/task_frames.h"

using Then = std::function<void()>;

template <class Wait>
Task<> InTask(Wait wait, Then then) {
  co_await wait;
  then();
}
template <class Wait>
Routine InRoutine(Wait wait, Then then) {
  co_await wait;
  then();
}

struct WaitCase {
  const char* name;
  int frames;                  // after the one in which it begins
  const char* step = nullptr;  // in which a routine goes on; none: at once
  std::function<void(TestHost*, Then)> begin;
};

// Takes a maker instead of a wait because the list is built once and each case is begun eight
// times. An end such as Now() + 2 has to be worked out when the wait begins, not when the list is
// made.
template <class MakeWait>
WaitCase Case(const char* name, int frames, const char* step, MakeWait makeWait) {
  return {name, frames, step, [makeWait](TestHost* host, Then then) {
            if (host)
              host->routines.Start(InRoutine(makeWait(), then));
            else
              InTask(makeWait(), then).Forget();
          }};
}
static std::int64_t Now() { return FrameClock::Current().frame; }

static const std::vector<WaitCase>& Cases() {
  // A frame lasts a quarter of a second here: 0.5 seconds end with the 2nd frame, 0.51 need a 3rd,
  // and one real second takes 4.
  static const std::vector<WaitCase> cases = {
      Case("no frames", 0, nullptr, [] { return Frames(0); }),
      Case("a negative number of frames", 0, nullptr, [] { return Frames(-2); }),
      Case("next frame", 1, "routines", [] { return Frames(); }),
      Case("3 frames", 3, "routines", [] { return Frames(3); }),
      Case("0 seconds", 1, "routines", [] { return Seconds(0); }),
      Case("the length of 2 frames", 2, "routines", [] { return Seconds(0.5f); }),
      Case("a little more than 2 frames", 3, "routines", [] { return Seconds(0.51f); }),
      Case("0 real seconds", 1, "routines", [] { return RealSeconds(0); }),
      Case("real seconds", 4, "routines", [] { return RealSeconds(1); }),
      Case("a condition that is met", 0, nullptr, [] { return Until([] { return true; }); }),
      Case("while a condition doesn't hold", 0, nullptr, [] { return While([] { return false; }); }),
      Case("a condition met 2 frames later", 2, "routines",
           [] { return Until([end = Now() + 2] { return Now() >= end; }); }),
      Case("no end of frame", 0, nullptr, [] { return EndOfFrame(0); }),
      Case("end of frame", 0, "end of frame", [] { return EndOfFrame(); }),
      Case("2 ends of frame", 1, "end of frame", [] { return EndOfFrame(2); }),
  };
  return cases;
}

struct TaskWait : TaskFrames {
  Ref<TestHost> host = MakeRef<TestHost>();

  void RunIn(const std::string& wanted, Then call) {  // in that step of the next frame
    // exchange hands back the old function, which lives to the end of the statement. So update is
    // empty for later frames, yet the lambda's captures still exist when call runs.
    if (wanted == "update") update = [call, this] { std::exchange(update, nullptr), call(); };
    if (wanted == "routines") host->routines.Start(InRoutine(Frames(), call));
    if (wanted == "continuations") InTask(Frames(), call).Forget();
    if (wanted == "end of frame") RunFrame(), host->routines.Start(InRoutine(EndOfFrame(), call));
    RunFrame();
  }
};

TEST_F(TaskWait, EndsInItsFrameAndStep) {
  for (const WaitCase& wait : Cases())
    for (const std::string begin : {"update", "routines", "continuations", "end of frame"})
      for (const bool inRoutine : {true, false}) {
        SCOPED_TRACE(std::string(wait.name) + (inRoutine ? " in a routine" : " in a task") +
                     ", begun in step " + begin);
        std::int64_t from = 0, end = 0;
        std::string endStep;
        RunIn(begin, [&] {
          from = Now();
          wait.begin(inRoutine ? host.Get() : nullptr, [&] { end = Now(), endStep = step; });
        });
        // The longest wait takes 4 frames, so 6 are enough for each to end before the locals that
        // the callbacks write to are gone.
        RunFrames(6);

        std::string expected = wait.step ? wait.step : begin;
        // Tasks go on in the continuations where routines go on in their own step. Waits that end
        // at once are left out: begun in the routines step, even a task ends there.
        if (!inRoutine && expected == "routines" && wait.step) expected = "continuations";
        // Begun at the end of a frame, a wait for that step has missed this one and takes the
        // next: one end of frame then lasts 0 + 1 frames, two last 1 + 1.
        const bool isDrawn = begin == "end of frame" && expected == "end of frame" && wait.step;
        EXPECT_EQ(end - from, wait.frames + isDrawn);
        EXPECT_EQ(endStep, expected);
      }
}

TEST_F(TaskWait, GameTimeFollowsItsScaleAndRealTimeDoesNot) {
  std::string ended;
  InTask(Seconds(0.5f), [&] { ended += "game "; }).Forget();
  InTask(RealSeconds(0.5f), [&] { ended += "real "; }).Forget();
  FrameClock::Current().scale = 0;
  RunFrames(10);
  EXPECT_EQ(ended, "real ");
  // At half speed a frame adds 0.125 seconds of game time: three frames make 0.375, and the fourth
  // fills the 0.5.
  FrameClock::Current().scale = 0.5f;
  RunFrames(3);
  EXPECT_EQ(ended, "real ");
  RunFrame();
  EXPECT_EQ(ended, "real game ");
}

TEST_F(TaskWait, AStallCutsGameTimeOnly) {
  const FrameClock before = FrameClock::Current();
  RunFrame(20);
  EXPECT_FLOAT_EQ(FrameClock::Current().delta, 1.0f / 3);
  EXPECT_DOUBLE_EQ(FrameClock::Current().time, before.time + 1.0 / 3);
  EXPECT_DOUBLE_EQ(FrameClock::Current().realTime, before.realTime + 20);
}

TEST_F(TaskWait, CanBeUsedAgainAndByOthersAtTheSameTime) {
  static Seconds pause(0.5f);
  std::string log;
  // The closure is taken by value, so each coroutine has its own copy of it; pause is static and
  // needs no capture.
  const auto twice = [&log](this auto, char name) -> Task<> {
    for (int i = 0; i < 2; ++i) {
      co_await pause;
      log += name;
    }
  };
  twice('a').Forget();
  RunFrame();
  twice('b').Forget();
  RunFrame();
  EXPECT_EQ(log, "a");
  // The waits of a end in frames 2 and 4, those of b in 3 and 5. A start time kept in the shared
  // pause would mix them up.
  RunFrames(3);
  EXPECT_EQ(log, "abab");
}

TEST_F(TaskWait, ConditionsAreAskedOnceAFrame) {
  int asked = 0;
  // Asked once on starting, then once a frame. The fourth answer is true and ends the asking, so
  // further frames leave the count at 4.
  InTask(Until([&] { return ++asked == 4; }), [] {}).Forget();
  EXPECT_EQ(asked, 1);
  RunFrame();
  EXPECT_EQ(asked, 2);
  RunFrames(5);
  EXPECT_EQ(asked, 4);
}

TEST_F(TaskWait, TakesAnythingThatCanBeDone) {
  struct Operation : Object {
    bool done = false;
    bool IsDone() const { return done; }
  };
  const Ref<Operation> first = MakeRef<Operation>(), second = MakeRef<Operation>();
  std::string ended;
  InTask(UntilDone(first), [&] { ended += "done "; }).Forget();
  InTask(UntilDone(second), [&] { ended += "gone "; }).Forget();
  RunFrame();
  EXPECT_EQ(ended, "");
  first->done = true;
  RunFrame();
  // done stays false here: being destroyed ends the wait as well.
  second->Destroy();
  RunFrame();
  EXPECT_EQ(ended, "done gone ");
}
