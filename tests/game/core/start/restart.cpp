#include "engine/device/files.h"
#include "engine/loop/application.h"
#include "tests/game/core/core_test.h"
#include "tests/source_folder.h"

// The whole game, twice in one process: nothing of the first run may be left but the player's files.
class RestartTest : public CoreTest {
 protected:
  ~RestartTest() override { RuntimeResetter::InitOnLoad(); }  // the tests after it begin clean too
  int Play(const std::string& script) {
    GameFolders().readOnly = SourceFile("/build/content");
    Files::Write(folder + "/script", script);
    Options() = {.isHeadless = true,
                 .dataFolder = folder,
                 .driveFile = folder + "/script",
                 .hasSeed = true,
                 .seed = 3};
    RuntimeResetter::InitOnLoad();
    Preferences::Forget();
    log.messages.clear();
    return Application::Run();
  }
};

TEST_F(RestartTest, TheGameStartsAgain) {
  const std::string script =
      "until Background\nopen ui/Gallery\nwait 2\ntap submit\nwait 2\nfocus off\nfocus on\n";
  for (int run = 0; run < 2; ++run) {
    EXPECT_EQ(Play(script), 0);
    for (const LogMessage& message : log.messages)
      EXPECT_NE(message.kind, LogKind::Exception) << message.text;
  }
}
