/*
 * Checks the text, the filtering and the channel of log lines, and how lists are turned into text.
 * Lines are caught by a LogCapture while they are written, then compared as a whole, so a line too
 * many fails as well as a missing one.
 */
#include "game/core/log/log_util.h"

#include <gtest/gtest.h>

#include "engine/base/dict.h"
#include "engine/loop/run_options.h"
#include "game/core/start/singleton.h"
#include "tests/game/core/log_capture.h"

namespace Game::Test::Hats::Felt {
// Lies four namespaces deep, of which only the first three appear in the tag: "[Game Test/Hats]".
struct Hatter : ILogTarget {};
}  // namespace Game::Test::Hats::Felt

namespace {

struct LogUtilTest : testing::Test {
  // The level is shared by the whole process, and one test leaves it at Off, so each test sets it
  // anew.
  void SetUp() override { LogUtil::SetLogOutputLevel(LogLevel::Info); }
  void TearDown() override { Options() = {}; }
};

TEST_F(LogUtilTest, NamesWhoWrites) {
  const Game::Test::Hats::Felt::Hatter hatter;
  LogCapture log;
  LogUtil::LogInfo("as it stands");
  LogUtil::LogInfo("[Shop]", "open");
  LogUtil::LogWarning("[Shop]", "OnOpen", "late");
  LogUtil::LogInfo(&hatter, "ready");
  LogUtil::LogError(&hatter, "Sew", "no thread");
  // A null target has no type of its own to ask, so the static type names the writer and the
  // default tag is used.
  LogUtil::LogInfo(static_cast<const ILogTarget*>(nullptr), "nobody");
  EXPECT_EQ(log.Texts(),
            (std::vector<std::string>{"as it stands", "[Shop]<Info> open", "[Shop]<Warning> OnOpen: late",
                                      "[Game Test/Hats]<Info> Hatter: ready",
                                      "[Game Test/Hats]<Error> Hatter->Sew: no thread",
                                      "[Qz Default]<Info> ILogTarget: nobody"}));
}

TEST_F(LogUtilTest, LevelsFilterAndChooseTheChannel) {
  LogCapture log;
  LogUtil::SetLogOutputLevel(LogLevel::Debug);
  LogUtil::LogTrace("dropped");
  LogUtil::LogDebug("1");
  LogUtil::LogInfo("2");
  LogUtil::LogError("3");
  Options().isDevelopment = false;
  LogUtil::LogDebug("4");
  LogUtil::SetLogOutputLevel(LogLevel::Off);
  LogUtil::LogFatal("dropped");
  std::vector<LogKind> kinds;
  for (const LogMessage& message : log.messages) kinds.push_back(message.kind);
  // In development, "1" to "3" go out as Log, Warning and Error. Outside it even the debug line
  // "4" becomes an Error. Trace lies below the Debug level, and Off stops fatal lines too.
  EXPECT_EQ(kinds, (std::vector{LogKind::Log, LogKind::Warning, LogKind::Error, LogKind::Error}));
}

TEST_F(LogUtilTest, TagsAndLists) {
  // The empty part between the two dots is skipped and leaves no extra space.
  EXPECT_EQ(LogUtil::NamespaceToTag("A..B"), "[A B]");
  EXPECT_EQ(LogUtil::NamespaceToTag(""), "[Qz Default]");
  EXPECT_EQ(LogUtil::ToLogString(std::vector{1, 2}, ", "), "1, 2");
  EXPECT_EQ(LogUtil::ToLogString(Dict<std::string, int>{{"a", 1}, {"b", 2}}, ", "), "{a: 1}, {b: 2}");
  EXPECT_EQ(LogUtil::ToLogString(std::vector<int>(), ", "), "");
}

}  // namespace
