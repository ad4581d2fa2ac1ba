/*
 * Turns each logged exception into error lines in the log and into analytics events. OnLogMessage
 * runs on the thread that logged, writes the lines there and posts copies of the texts to the main
 * thread, where SendEvent has EventsOf cut them into events and sends these. The subscription
 * number tells whether the tool is installed, and isReporting keeps the reporter from reporting
 * itself.
 */
#include "game/debug/game_error_log_tool.h"

#include <algorithm>
#include <stdexcept>

#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/base/task.h"
#include "engine/base/task_loop.h"
#include "engine/base/task_wait.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/analytics/game_analytics_util.h"
#include "game/core/saving/document_version.h"
#include "game/core/start/app_version.h"
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/debug/game_debug_module.h"

START_UP_STEP("GameErrorLogTool.InitTool", [] { GameErrorLogTool::InitTool(); })

static int subscription = 0;                   // 0: not installed
static thread_local bool isReporting = false;  // what is logged meanwhile comes from the reporter itself

void GameErrorLogTool::InitTool() {
  // A second call changes nothing, so there is one subscription and one set of debug rows.
  if (subscription) return;
  subscription = EngineLog::Subscribe(&OnLogMessage);
  AddDebug();
}

void GameErrorLogTool::Shutdown() {
  if (subscription) EngineLog::Unsubscribe(subscription);
  // Back to 0 also for reports already posted: they check it on the main thread and are then
  // dropped.
  subscription = 0;
}

// Any thread may log. The analytics read the state of the game, which belongs to the main thread.
void GameErrorLogTool::OnLogMessage(const LogMessage& message, void*) {
  // The flag belongs to one thread, so an exception logged elsewhere during a report still gets
  // through. The lines written below are errors, not exceptions, and so do not start this again.
  if (message.kind != LogKind::Exception || isReporting) return;
  constexpr int lineLength = 800;  // phones cut longer ones
  LogError("ExceptionLog >>>>>>>>>>>>>>>");
  for (const std::string& line : GameAnalyticsUtil::SplitParamValue(message.text + message.stack, lineLength))
    EngineLog::Write(LogKind::Error, line);
  LogError("ExceptionLog <<<<<<<<<<<<<<");
  // The texts are captured as values because the task runs after this call, when the message may
  // be gone.
  PostToMainThread([condition = message.text, stacktrace = message.stack] {
    if (subscription) SendEvent(condition, stacktrace);
  });
}

void GameErrorLogTool::SendEvent(const std::string& condition, const std::string& stacktrace) {
  isReporting = true;
  // Catching here lets the flag be cleared after a failed report too; otherwise this thread would
  // report nothing more.
  try {
    for (const auto& [name, parameters] : EventsOf(condition, stacktrace))
      GameAnalytics::LogEvent(name, parameters);
  } catch (const std::exception& error) {
    LogError("An exception could not be reported: {0}", error.what());
  }
  isReporting = false;
}

std::vector<GameErrorLogTool::Report> GameErrorLogTool::EventsOf(const std::string& condition,
                                                                 const std::string& stacktrace) {
#ifdef __ANDROID__
  constexpr const char* system = "[Android]";
#else
  constexpr const char* system = "[iOS]";
#endif
  // At most 3 events of 14 pieces, so 42 pieces of the stack are sent and the rest is dropped.
  constexpr std::size_t piecesPerEvent = 14, mostEvents = 3;
  const std::string mark = std::string(GameDebugModule::DebugEnable() ? "[Test]" : "[Pro]") + system;
  std::vector<std::string> conditions = GameAnalyticsUtil::SplitParamValue(
      Format("{0}[{1}][S{2}]{3}", mark, appVersion, documentVersion, condition));
  // Makes it exactly two pieces: a longer text is cut, and a short one gets an empty second piece.
  conditions.resize(2);
  // The "NA" gives an empty stack something to split; with no piece at all there would be no
  // event.
  const std::vector<std::string> stack =
      GameAnalyticsUtil::SplitParamValue(stacktrace.empty() ? "NA" : stacktrace);
  // Shared by all events of one exception, so that its parts can be put together again.
  const std::string identifier = NewUniqueId();
  std::vector<Report> reports;
  // Rounds up: 14 pieces make 1 event, 15 make 2, and 60 would make 5 but are held to 3.
  const std::size_t events = std::min((stack.size() + piecesPerEvent - 1) / piecesPerEvent, mostEvents);
  for (std::size_t event = 0; event < events; ++event) {
    GameAnalytics::Parameters parameters;
    for (std::size_t i = 0; i < conditions.size(); ++i)
      parameters[Format("condition_{0}", i + 1)] = conditions[i];
    // The names start at stacktrace_1 in each event. Of 30 pieces, the third event carries those
    // at 28 and 29.
    for (std::size_t i = 0; i < piecesPerEvent && event * piecesPerEvent + i < stack.size(); ++i)
      parameters[Format("stacktrace_{0}", i + 1)] = stack[event * piecesPerEvent + i];
    parameters["exception_id"] = identifier;
    reports.push_back(
        {event == 0 ? "exception_trace" : Format("exception_trace_{0}", event + 1), parameters});
  }
  return reports;
}

// For trying it out.
void GameErrorLogTool::AddDebug() {
  DebugLayerConfig& home = *DebugLayer::Config().GetTab(GameDebugTabs::Home);
  home.AddDefaultPrefabs("Exception Trace")
      ->AddButtons({{"Create a Normal Exception", [] { throw std::runtime_error("a normal exception"); }},
                    {"Create a Task Exception", [] {
                       // Throws one frame later, outside the button's own call. The lambda takes
                       // itself by value, so its copy stays in the task's frame.
                       [](this auto) -> Task<> {
                         co_await Frames(1);
                         throw std::runtime_error("a task exception");
                       }()
                                            .Forget();
                     }}});
}
