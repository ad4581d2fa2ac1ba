/*
 * Runs whole games without a window, driven by small scripts, and checks their exit codes and what
 * a component in the scene wrote down. The fixture builds a folder with a scene and links to the
 * built content, and Run sets the options, clears the diary and starts the application. Options,
 * folders and the diary are global, so they are reset between runs. One further test reads command
 * line arguments alone.
 */
#include "engine/loop/application.h"

#include <fcntl.h>
#include <gtest/gtest.h>
#include <sys/file.h>
#include <unistd.h>

#include <filesystem>

#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/base/random.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/files.h"
#include "engine/loop/frame.h"
#include "engine/loop/run_options.h"
#include "engine/scene/scene.h"
#include "tests/source_folder.h"

// Static, because the scene and its Diarist are gone by the time Run returns.
static std::string diary;
static bool quitsWhenPaused = false;

// Writes down what a game could base anything on.
class Diarist : public Component {
 public:
  COMPONENT(Component)

 protected:
  // Frame number, clock and random number: if one of them differed between two runs, so would the
  // diary.
  void OnUpdate() override {
    diary += Format("{0} {1} {2}\n", FrameClock::Current().frame, PrintText(DateTime::Now()),
                    GameRandom().Range(0, 1000));
  }
  void OnPause(bool isPaused) override {
    diary += isPaused ? "pause\n" : "back\n";
    if (isPaused && quitsWhenPaused) Application::Quit();
  }
  void OnQuit() override { diary += "quit\n"; }
  void OnDestroyed() override { diary += "destroyed\n"; }
};
REGISTER_TYPE(Diarist)

class ApplicationTest : public testing::Test {
 protected:
  ApplicationTest() {
    EndAllFrames();
    // Clears what a broken-off run with the same process id may have left.
    Files::DeleteFolder(folder);
    // Two cards share a name and only the second has a "close" inside. "back" comes later than
    // "front" and so covers its middle.
    Files::Write(folder + "/templates/scenes/Init.xml", R"(<Scene><Diarist name="diarist"/>
      <Object name="screen"><component type="Canvas"/><component type="EventSystem"/>
        <TouchArea name="front" size="200, 200"/><TouchArea name="back" size="100, 100"/>
        <Object name="card"/><Object name="card"><Object name="close"/></Object></Object></Scene>)");
    for (const char* shipped : {"fonts", "sprites", "style"})
      std::filesystem::create_directory_symlink(SourceFile("/build/content/") + std::string(shipped),
                                                folder + "/" + shipped);
    GameFolders().readOnly = folder;
  }
  ~ApplicationTest() override {
    Options() = {};
    GameFolders() = {};
    Files::DeleteFolder(folder);
  }
  // Returns the exit code. Clock and seed are fixed, so the same script gives the same diary.
  int Run(const std::string& script, std::uint64_t seed = 7) {
    Files::Write(folder + "/script", script);
    Options() = {.isHeadless = true,
                 .dataFolder = folder,
                 .driveFile = folder + "/script",
                 .clock = "2026-03-01 09:00:00",
                 .hasSeed = true,
                 .seed = seed};
    diary.clear();
    return Application::Run();
  }
  const std::string folder = testing::TempDir() + "application-" + std::to_string(getpid());
};

TEST_F(ApplicationTest, ASecondStartInTheProcessBeginsClean) {
  const std::string script = "frames 3\nfocus off\nwait 0.1\nfocus on\n";
  EXPECT_EQ(Run(script), 0);
  // Kept aside, since the next Run clears the diary.
  const std::string first = diary;
  EXPECT_TRUE(first.starts_with("1 2026-03-01T09:00:00")) << first;
  EXPECT_TRUE(first.ends_with("destroyed\n")) << first;
  EXPECT_EQ(Scenes::Loaded().size(), 0u);
  EXPECT_EQ(Run(script), 0);
  EXPECT_EQ(diary, first);
  // Only the seed differs, which shows that the random numbers do reach the diary and the equality
  // above means something.
  EXPECT_EQ(Run(script, 8), 0);
  EXPECT_NE(diary, first);
}

TEST_F(ApplicationTest, AScriptEndsWithItsFirstMistake) {
  // A path without a number tries each object of that name, so card/close is found in the second
  // card. Numbers count from 1: card[1] is the one without "close", and card[3] doesn't exist. A
  // "#" within quotes begins no comment.
  struct {
    const char* script;
    int exitCode;
  } const cases[] = {{"", 0},
                     {"# nothing\n\ntap back", 0},
                     {"until card/close 0.5", 0},
                     {"until card[1]/close 0.5", 1},
                     {"until card[3] 0.5", 1},
                     {"expect-not card \"#1\"  # no comment, and one", 0},
                     {"tap front", 1},  // lies behind the other
                     {"tap nobody", 1},
                     {"until nobody 0.5", 1},
                     {"gone back 0.5", 1},
                     {"frames many", 1},
                     {"frames 2.5", 1},
                     {"wait -1", 1},
                     {"wait", 1},
                     {"wait -nan", 1},
                     {"erase 2147483647", 1},
                     {"fly", 1},
                     {"shot a.png", 0}};  // passed over
  for (const auto& [script, exitCode] : cases) EXPECT_EQ(Run(script), exitCode) << script;
  EXPECT_EQ(Run("fly\nframes 1000"), 1);
  // A line of the diary has over 20 characters, so 1000 frames would have written more than 20000.
  EXPECT_LT(diary.size(), 500u);  // the rest was not played
}

TEST_F(ApplicationTest, AScriptFailsWhenTheGameEndsBefore) {
  // The game now quits as soon as the script takes the focus away. Blank lines and comments after
  // that are nothing left to do, so the script still succeeds, while "frames 1" remains undone and
  // fails it.
  quitsWhenPaused = true;
  EXPECT_EQ(Run("focus off\n\n# the end"), 0);
  EXPECT_EQ(Run("focus off\nframes 1"), 1);
  EXPECT_EQ(Run("focus off"), 0);
  // Static as well, so it would otherwise end the games of later tests on their first pause.
  quitsWhenPaused = false;
}

TEST_F(ApplicationTest, ASecondGameOnTheSameFilesEndsAtOnce) {
  // A flock belongs to the opened file and not to the process, so this second descriptor shuts out
  // the game even within the same process.
  const int other = open(folder.c_str(), O_RDONLY);
  ASSERT_EQ(flock(other, LOCK_EX), 0);
  EXPECT_EQ(Run("frames 3"), 1);
  EXPECT_EQ(diary, "");
  // Closing the descriptor gives up the lock, and the same script can run.
  close(other);
  EXPECT_EQ(Run("frames 3"), 0);
}

TEST(RunOptions, RefusesWhatItDoesNotKnow) {
  struct {
    std::vector<std::string> arguments;
    const char* error;
  } const cases[] = {{{"--headless", "--seed", "5", "--size", "720x1280", "--data", "/tmp/x"}, ""},
                     {{"--help"}, ""},
                     {{"--headles"}, "Unknown option: --headles"},
                     {{"file"}, "Unknown option: file"},
                     {{"--seed", "many"}, "Missing or wrong value for --seed"},
                     {{"--drive"}, "Missing or wrong value for --drive"},
                     {{"--drive", ""}, "Missing or wrong value for --drive"},
                     {{"--size", "0x0"}, "Missing or wrong value for --size"},
                     {{"--clock", "yesterday"}, "Missing or wrong value for --clock"}};
  for (const auto& [arguments, expected] : cases) {
    std::string error;
    bool help = false;
    // An expected text that begins with its closing zero is empty, which means that reading should
    // succeed.
    EXPECT_EQ(ReadRunOptions(arguments, error, help), *expected == 0);
    EXPECT_EQ(error, expected);
    EXPECT_EQ(help, arguments[0] == "--help");
    // Reading fills the global options, so each case has to start from the defaults.
    Options() = {};
  }
}
