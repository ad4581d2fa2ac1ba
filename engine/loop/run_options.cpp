/*
 * Turns the command line into the one RunOptions object that the engine reads through Options().
 * The arguments are walked once from left to right: a name sets a flag or takes the argument
 * behind it as its value. The first one that doesn't fit ends the reading with a message, and what
 * was set before it stays set.
 */
#include "engine/loop/run_options.h"

#include "engine/base/date_time.h"
#include "engine/base/text.h"

// A new option needs its line here as well as its branch in ReadRunOptions; nothing ties the two
// together.
const char* const runOptionsHelp = R"(./play [options]
  --headless          no window, no drawing, no sound; game time runs as fast as the machine can
  --offscreen         draws without a display
  --pictures          the same, but draws only for the script's pictures: as fast as --headless in between
  --size WxH          the window's size in pixels (720x1560)
  --data DIR          the player's files live there
  --seed N            fixed random numbers
  --clock "2026-03-01 09:00:00"   the calendar starts there and runs with game time
  --debug             the debug panel for this run
  --services ADDRESS  plays against running services, as a phone does (./services)
  --drive FILE        plays the game by a script (- reads standard input); see docs/driving.md
  --guided            a script's player is shown around as any new player is
)";

RunOptions& Options() {
  static RunOptions options;
  return options;
}

// Takes exactly two whole numbers from 64 to 8192 around an `x`. Nothing is written before both
// have passed, so a wrong size leaves the old one in place.
static bool ReadSize(const std::string& text, RunOptions& options) {
  const std::vector<std::string> parts = Split(text, 'x');
  std::int64_t width, height;
  if (parts.size() != 2 || !ParseInt(parts[0], width) || !ParseInt(parts[1], height)) return false;
  if (width < 64 || height < 64 || width > 8192 || height > 8192) return false;
  options.width = static_cast<int>(width);
  options.height = static_cast<int>(height);
  return true;
}

bool ReadRunOptions(const std::vector<std::string>& arguments, std::string& error, bool& help) {
  RunOptions& options = Options();
  bool asksForGuides = false;
  for (std::size_t i = 0; i < arguments.size(); ++i) {
    const std::string& name = arguments[i];
    // Null behind the last argument, so that `--data` at the very end is reported as lacking its
    // value.
    const std::string* value = i + 1 < arguments.size() ? &arguments[i + 1] : nullptr;
    // Also moves the walk on, or the value would be read as an option next.
    const auto take = [&](std::string& out) {
      if (value) out = *value, ++i;
      return value != nullptr;
    };
    std::string text;
    std::int64_t number;
    DateTime date;
    bool fits = true;
    if (name == "--headless")
      options.isHeadless = true;
    else if (name == "--offscreen")
      options.isOffscreen = true;
    else if (name == "--pictures")
      options.isOffscreen = options.isForPictures = true;
    else if (name == "--debug")
      options.isDebug = true;
    else if (name == "--guided")
      asksForGuides = true;
    else if (name == "--help")
      help = true;
    else if (name == "--data")
      fits = take(options.dataFolder) && !options.dataFolder.empty();
    else if (name == "--services")
      fits = take(options.services) && !options.services.empty();
    else if (name == "--drive")
      fits = take(options.driveFile) && !options.driveFile.empty();
    else if (name == "--size")
      fits = take(text) && ReadSize(text, options);
    else if (name == "--clock")
      fits = take(options.clock) && ParseText(options.clock, date);
    else if (name == "--seed") {
      // `number` is used only if it could be read. A negative seed wraps around: -1 becomes the
      // largest 64-bit value.
      fits = take(text) && ParseInt(text, number);
      options.hasSeed = fits;
      options.seed = fits ? static_cast<std::uint64_t>(number) : 0;
    } else {
      error = "Unknown option: " + name;
      return false;
    }
    if (!fits) {
      error = "Missing or wrong value for " + name;
      return false;
    }
  }
  // Worked out after the loop, so the order of `--drive` and `--guided` doesn't matter. Without a
  // script the player is guided in any case.
  options.isGuided = options.driveFile.empty() || asksForGuides;
  return true;
}
