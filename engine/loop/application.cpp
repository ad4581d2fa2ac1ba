/*
 * Runs the program from start to exit code. Run opens the devices, locks the data folder, loads
 * the first scene and then repeats: poll the window, wait for the frame's turn, run the frame.
 * Quitting only sets a flag, so the current frame finishes and one more runs with the quit notice
 * before Close. Close also puts the settings held here back to their first values.
 */
#include "engine/loop/application.h"

#include <time.h>

#include <chrono>
#include <cstdlib>
#include <filesystem>
#include <thread>

#include "engine/base/clock.h"
#include "engine/base/date_time.h"
#include "engine/base/kept_memory.h"
#include "engine/base/log.h"
#include "engine/base/random.h"
#include "engine/device/files.h"
#include "engine/device/haptics.h"
#include "engine/device/screen.h"
#include "engine/device/window.h"
#include "engine/draw/drawing.h"
#include "engine/draw/quality.h"
#include "engine/loop/drive.h"
#include "engine/loop/frame.h"
#include "engine/loop/run_options.h"
#include "engine/scene/scene.h"
#include "engine/sound/mixer.h"
#include "engine/ui/style.h"

static bool quitting = false;
constexpr int usualFrameRate = 60;
constexpr double untilDisplay = 0.002;  // it is waited for too: sleeping longer would miss its turn
static int exitCode = 0, targetFrameRate = usualFrameRate;
static std::string firstScene = "Init";
static DateTime calendarStart;

namespace Application {

void Quit(int code) {
  quitting = true;
  // The first code other than 0 stays: Quit(1) and then Quit(0) still exits with 1.
  if (exitCode == 0) exitCode = code;
}
bool IsQuitting() { return quitting; }
void SetTargetFrameRate(int framesPerSecond) { targetFrameRate = framesPerSecond; }
int TargetFrameRate() { return targetFrameRate; }
void SetFirstScene(std::string name) { firstScene = std::move(name); }

static bool HasNoDisplay() { return Options().isHeadless || Options().isOffscreen; }

static std::string UsualDataFolder() {
  const char* data = std::getenv("XDG_DATA_HOME");
  const char* home = std::getenv("HOME");
  // An empty variable counts as unset. With only HOME=/home/player, the folder lies in
  // /home/player/.local/share; with neither, it lies below the working directory.
  const std::string folder = data && *data ? data : std::string(home && *home ? home : ".") + "/.local/share";
  return folder + "/" + Options().folderName;
}

// Beside the program where the game is installed, else in the build folder above it.
static std::string FindContent() {
  std::error_code error;
  std::filesystem::path folder = std::filesystem::read_symlink("/proc/self/exe", error).parent_path();
  // Climbs from the program's folder and stops at the root, which has no relative path. If the
  // link can't be read, the path is empty and the loop doesn't run.
  for (; folder.has_relative_path(); folder = folder.parent_path())
    if (std::filesystem::exists(folder / "content/templates", error)) return folder / "content";
  LogError("The game's content was not found");
  return "content";
}

void Open() {
  const RunOptions& options = Options();
  Folders& folders = GameFolders();
  // A folder set before Open is kept.
  if (folders.readOnly.empty()) folders.readOnly = FindContent();
  folders.persistent = options.dataFolder.empty() ? UsualDataFolder() : options.dataFolder;
  folders.temporary = std::filesystem::temp_directory_path().string();
  if (options.hasSeed) GameRandom().Seed(options.seed);
  // Without a display to wait for, the calendar follows game time, which runs faster than the world's.
  calendarStart = DateTime::Now();
  if (!options.clock.empty()) ParseText(options.clock, calendarStart);
  // Comes after Now() has been read, so the start is the real time and not one from this source.
  // The lambda captures nothing and reads the static start at each call.
  if (HasNoDisplay() || !options.clock.empty())
    DateTime::SetSource([] { return calendarStart.AddSeconds(FrameClock::Current().realTime); });

  Style::Load(folders.readOnly + "/style/style.json");
  const WindowMode mode = options.isHeadless    ? WindowMode::None
                          : options.isOffscreen ? WindowMode::Offscreen
                                                : WindowMode::Visible;
  Window::Open(mode, options.width, options.height, options.title);
  // Taken from the opened window and not from the options, as the two may differ.
  Screen::SetSize({static_cast<float>(Window::Width()), static_cast<float>(Window::Height())});
  Drawing::Open(folders.readOnly);
  if (mode == WindowMode::Visible) Mixer::Open();
}

// Frames end first, while sound, drawing and window still exist, and drawing closes before its
// window. Run also comes here when the lock was refused and no scene was loaded, and the mixer may
// never have been opened, so the steps must cope with having nothing to undo.
void Close() {
  EndAllFrames();
  Files::UnlockFolder();
  Mixer::Close();
  Haptics::Close();
  Drawing::Close();
  Window::Close();
  DateTime::SetSource(nullptr);
  firstScene = "Init";
  targetFrameRate = usualFrameRate;
  SetDrawingQuality(DrawingQuality::High);
  quitting = false;
  exitCode = 0;
}

// Goes on while the device sleeps: whatever lasts an hour of real time may be over when the player comes back.
static double SecondsNow() {
  timespec now;
  clock_gettime(CLOCK_BOOTTIME, &now);
  // Counted from the start of the device, so only differences between two readings mean something.
  // Setting the wall clock doesn't disturb them.
  return static_cast<double>(now.tv_sec) + static_cast<double>(now.tv_nsec) * 1e-9;
}

static FrameNotices PollWindow() {
  const WindowNotices notices = Window::Poll();
  // The new size is set before the frame runs, so that frame already sees it.
  if (notices.resized)
    Screen::SetSize({static_cast<float>(Window::Width()), static_cast<float>(Window::Height())});
  if (notices.quit) quitting = true;
  return {false, notices.lostFocus, notices.gainedFocus};
}

int Run() {
  KeepFreedMemory();
  Open();
  // Locked before any scene loads, so a second copy of the game leaves before its scenes can touch
  // the saved progress.
  if (!Files::LockFolder(GameFolders().persistent)) {
    constexpr const char* text =
        "The game is open already. Two at once would write over each other's progress.";
    LogError(text);
    Window::ShowError(Options().title, text);
    Close();
    return 1;
  }
  Scenes::Load(firstScene);
  if (!Options().driveFile.empty()) Drive::Start(Options().driveFile);
  // Read after loading, so that the first frame isn't charged with the time it took.
  double last = SecondsNow();
  while (!quitting) {
    const FrameNotices notices = Drive::AddNotices(PollWindow());
    // A free run takes steps of 1/60 second without sleeping, so game time goes as fast as the
    // machine allows.
    const bool isFree = HasNoDisplay() && !KeepsRealTime::IsWanted();
    // At 60 frames a second it sleeps until about 14.7 ms after the last frame began: 16.7 less
    // the 2 left for the display. A late frame gives a negative duration, which doesn't wait. A
    // rate of 0 or below turns the sleep off.
    if (!isFree && targetFrameRate > 0)
      std::this_thread::sleep_for(
          std::chrono::duration<double>(last + 1.0 / targetFrameRate - untilDisplay - SecondsNow()));
    const double now = SecondsNow();
    const double seconds = isFree ? 1.0 / 60 : now - last;
    // Also kept up in a free run, so a change to real time doesn't bring one huge step.
    last = now;
    RunFrame(seconds, notices);
  }
  RunFrame(1.0 / 60, {.quit = true});  // what quitting changed is saved in an ordinary frame
  // A failed drive makes the exit code 1, unless another code was set before.
  if (!Options().driveFile.empty() && !Drive::End()) Quit(1);
  // Copied first, because Close sets exitCode back to 0.
  const int code = exitCode;
  Close();
  return code;
}

}  // namespace Application
