// The reporter of exceptions: each is reported once, wherever it was thrown.
#include "game/debug/game_error_log_tool.h"

#include <thread>

#include "engine/base/task.h"
#include "engine/base/task_loop.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/ui/button.h"
#include "game/core/analytics/game_analytics.h"
#include "game/debug/debug_layer.h"
#include "tests/game/ui/ui_test.h"

namespace {

// Throws from two places: from the start hook at once, and from a routine two frames later. The
// routine has to be started before the hook throws, or it would never run.
struct ThrowingView : Component {
  COMPONENT(Component)
 protected:
  void OnStart() override {
    StartRoutine(Fail());
    throw std::runtime_error("hook");
  }
  Routine Fail() {
    co_await Frames(2);
    throw std::runtime_error("routine");
  }
};

class GameErrorLogToolTest : public UITest {
 protected:
  GameErrorLogToolTest() {
    GameErrorLogTool::InitTool();
    // The second call must change nothing; if it listened twice, each exception would be counted
    // twice.
    GameErrorLogTool::InitTool();
    GameAnalytics::OnEvent().Add(
        &manager, [this](const std::string& name, const GameAnalytics::Parameters& parameters) {
          events.emplace_back(name, parameters);
        });
  }
  ~GameErrorLogToolTest() override {
    GameErrorLogTool::Shutdown();
    GameAnalytics::OnEvent().RemoveAll(&manager);
    DebugLayer::ForgetConfig();
  }
  // Counts only the first event of each report. Continuations have a numbered name, so a long
  // stack doesn't raise the count.
  int Reports(const std::string& text) const {
    return static_cast<int>(std::ranges::count_if(events, [&](const auto& event) {
      return event.first == "exception_trace" &&
             event.second.Find("condition_1")->Text().find(text) != std::string::npos;
    }));
  }
  std::vector<std::pair<std::string, GameAnalytics::Parameters>> events;
};

}  // namespace

REGISTER_TYPE(ThrowingView)

namespace {

TEST_F(GameErrorLogToolTest, ReportsEachExceptionOnce) {
  const Ref<SceneObject> object = SceneObject::Create("view");
  object->Add<ThrowingView>();
  // Taking the lambda itself by value puts a copy into the coroutine, which outlives the temporary
  // that started it.
  [](this auto) -> Task<> {
    // The global Frames is meant here; the fixture has a function of the same name that hides it.
    co_await ::Frames(1);
    throw std::runtime_error("task");
  }()
                       .Forget();
  // Guarded catches the exception on its thread; escaping from a std::thread, it would end the
  // whole program.
  std::thread([] { Guarded("", [] { throw std::runtime_error("thread"); }); }).join();
  EXPECT_TRUE(events.empty());  // not on the thread that threw
  Frames(6);
  for (const char* place : {"hook", "routine", "task", "thread"}) EXPECT_EQ(Reports(place), 1) << place;
  LogError("an error is no exception");
  Frames(2);
  EXPECT_EQ(Reports("an error"), 0);
}

TEST_F(GameErrorLogToolTest, CutsLongReportsIntoThreeEventsAtMost) {
  // Returns how many pieces of the stack each event carries. Pieces have up to 92 characters, and
  // an event takes 14 of them.
  const auto pieces = [](std::size_t stackLength) {
    std::vector<std::size_t> counts;
    for (const GameErrorLogTool::Report& report :
         GameErrorLogTool::EventsOf(std::string(200, 'c'), std::string(stackLength, 's'))) {
      EXPECT_EQ(report.parameters.Find("condition_2")->Text().size(), 92u);
      counts.push_back(report.parameters.size() - 3);  // without the condition and the identifier
    }
    return counts;
  };
  using Counts = std::vector<std::size_t>;
  EXPECT_EQ(pieces(0), Counts{1});
  EXPECT_EQ(pieces(14 * 92), Counts{14});
  // One character more than 14 * 92 = 1288 needs a second event with a single piece.
  EXPECT_EQ(pieces(14 * 92 + 1), (Counts{14, 1}));
  // Fifty pieces would need four events; after 3 * 14 = 42 the rest is dropped.
  EXPECT_EQ(pieces(50 * 92), (Counts{14, 14, 14}));
  const auto reports = GameErrorLogTool::EventsOf("é" + std::string(200, 'x'), std::string(14 * 92 + 1, 's'));
  EXPECT_EQ(reports[1].name, "exception_trace_2");
  // The shared identifier is what lets the events of one report be put together again.
  EXPECT_EQ(*reports[0].parameters.Find("exception_id"), *reports[1].parameters.Find("exception_id"));
}

TEST_F(GameErrorLogToolTest, NeverReportsItself) {
  int asked = 0;
  // This listener fails in two ways while it is told of an exception, once caught by Guarded and
  // once thrown at its caller. If either were reported, it would be asked again without end.
  GameAnalytics::OnEvent().Add(&manager, [&](const std::string&, const GameAnalytics::Parameters&) {
    ++asked;
    Guarded("", [] { throw std::runtime_error("inner"); });
    throw std::runtime_error("outer");
  });
  EngineLog::Write(LogKind::Exception, "first");
  Frames(10);
  EXPECT_EQ(asked, 1);
}

TEST_F(GameErrorLogToolTest, ASecondStartBeginsClean) {
  GameErrorLogTool::Shutdown();
  EngineLog::Write(LogKind::Exception, "unheard");
  Frames(2);
  EXPECT_TRUE(events.empty());
  GameErrorLogTool::InitTool();
  EngineLog::Write(LogKind::Exception, "heard");
  Frames(2);
  // "unheard" contains "heard", so a late report of the first exception would make this 2.
  EXPECT_EQ(Reports("heard"), 1);
}

}  // namespace
