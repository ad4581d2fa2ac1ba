/*
 * Reads a script into memory and plays it as one task beside the game's frames. Play takes a line
 * at a time, splits it into words, looks the first up among the built-in commands and then among
 * the added ones, and awaits the command before it goes on. A command fails by throwing; Play then
 * prints the line with the reason and asks the application to quit with code 1. Play and End share
 * the position in the script: End compares it with the length to learn whether the game ended too
 * early. With no script both are 0, which counts as finished.
 */
#include "engine/loop/drive.h"

#include <unistd.h>

#include <cstdio>
#include <fstream>
#include <functional>
#include <iostream>
#include <optional>
#include <set>

#include "engine/base/dict.h"
#include "engine/base/log.h"
#include "engine/base/task.h"
#include "engine/base/task_wait.h"
#include "engine/base/text.h"
#include "engine/device/window.h"
#include "engine/draw/drawing.h"
#include "engine/input/input.h"
#include "engine/loop/application.h"
#include "engine/loop/drive_target.h"
#include "engine/loop/run_options.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/scene.h"
#include "engine/ui/canvas.h"
#include "engine/ui/scroll_view.h"

namespace {

// Its message is printed behind the text of the line, so it is worded as a short reason.
struct CommandFailed : std::runtime_error {
  using std::runtime_error::runtime_error;
};

// Holds what `focus` asked for until AddNotices takes it and clears it, so that each request is
// told once.
FrameNotices pendingNotices;

// Up while TakePicture waits. The frame's drawing step asks for it and then draws frames that it
// would pass over otherwise.
bool isTakingPicture = false;

std::vector<std::string> script;
std::size_t playing = 0;            // the line of it, from 0; all of them when it is over
constexpr int longest = 1'000'000;  // frames or seconds: more is a slip of the keyboard

// One line of a script: the command and its words; quotes keep words together.
struct Line {
  // Trimmed, but still with its quotes and its comment, for reports.
  std::string text;
  // The command itself is word 0, so its arguments count from 1.
  std::vector<std::string> words;
  // A word that is absent throws, so commands need no check of their own for how many there are.
  const std::string& Word(std::size_t index) const {
    if (index >= words.size()) throw CommandFailed("something is missing behind it");
    return words[index];
  }
  float Number(std::size_t index) const {
    float value;
    if (!ParseFloat(Word(index), value)) throw CommandFailed(words[index] + " is no number");
    return value;
  }
  // From 0 to `longest`: `wait -1` ends with "-1 is no time to wait".
  float Seconds(std::size_t index) const {
    if (Number(index) < 0 || Number(index) > longest)
      throw CommandFailed(words[index] + " is no time to wait");
    return Number(index);
  }
  // The fallback stands in only for an absent word. One that is there but is no number still
  // throws.
  float SecondsOr(std::size_t index, float otherwise) const {
    return index < words.size() ? Seconds(index) : otherwise;
  }
  int Count(std::size_t index) const {
    std::int64_t value;
    if (!ParseInt(Word(index), value) || value < 0 || value > longest)
      throw CommandFailed(words[index] + " is no count");
    // Nothing is lost here, since the check above leaves only 0 to 1,000,000.
    return static_cast<int>(value);
  }
  // All that stands behind a word, as written.
  std::string Rest(std::size_t from) const {
    // Called for its exception alone: an index past the end would make the range below invalid.
    Word(from);
    // Words come back with one space between them: `type a   b` gives "a b", while quotes around
    // it keep all three spaces.
    return Join({words.begin() + static_cast<std::ptrdiff_t>(from), words.end()}, " ");
  }
};

// A quote switches `quoted` and is dropped itself: `tap "my panel/buy" # now` gives `tap` and `my
// panel/buy`. A quote left open reaches to the end of the line, and a # outside quotes ends the
// line even within a word.
std::vector<std::string> SplitWords(std::string_view text) {
  std::vector<std::string> words;
  std::string word;
  // `begun` tells an empty word from none: `expect name ""` has three words, the last of them
  // empty.
  bool quoted = false, begun = false;
  for (const char c : text) {
    if (c == '#' && !quoted) break;  // a comment
    if (c == '"') {
      quoted = !quoted;
      begun = true;
    } else if ((c == ' ' || c == '\t') && !quoted) {
      if (begun) words.push_back(std::exchange(word, {}));
      begun = false;
    } else {
      word += c;
      begun = true;
    }
  }
  if (begun) words.push_back(word);
  return words;
}

// Looks the object up anew at each call. The reference is meant for the current frame, as the
// object may be destroyed in a later one; a task that waits keeps the path or a point and asks
// again.
SceneObject& Target(const std::string& path) {
  SceneObject* object = Drive::FindVisible(path);
  if (!object) throw CommandFailed(DriveTarget::WhyMissing(path));
  return *object;
}

// What fades in is there once it has: a picture taken then shows all of it.
Task<> WaitFor(std::string path, bool present, float seconds) {
  // A reference, so that each look after a wait reads the time of the frame it is in.
  const double& clock = FrameClock::Current().realTime;  // game time may stand still
  const double end = clock + seconds;
  for (float opacity = 0;;) {
    const SceneObject* object = Drive::FindVisible(path);
    // Keeps the opacity of the look before in `before`; an object that isn't visible counts as 0.
    const float before = std::exchange(opacity, object ? DriveTarget::Opacity(*object) : 0);
    // Rising and not yet full means fading in: 0.4 after 0.3 waits on, 0.4 after 0.4 counts as
    // shown. At the deadline a half-faded object is accepted too.
    const bool isFading = opacity < 1 && opacity > before && clock < end;
    if (present ? object && !isFading : !object) co_return;
    // Comes after the look, so that even a wait of 0 seconds looks once.
    if (clock >= end) throw CommandFailed(present ? DriveTarget::WhyMissing(path) : path + " is still there");
    co_await Frames(1);
  }
}

// What is covered may still move into its place: a finger waits a moment, until it has come to rest.
Task<> Tap(std::string path) {
  constexpr double longest = 0.6;
  const double end = FrameClock::Current().realTime + longest;
  std::optional<Vector2> before;
  for (bool isFirst = true;; isFirst = false) {
    std::optional<Vector2> place;
    const SceneObject& target = Target(path);
    const bool isLate = FrameClock::Current().realTime >= end;
    try {
      place = DriveTarget::TouchPlace(target);
    } catch (const std::exception&) {
      // Before the deadline a target that can't be touched only leaves `place` empty, and the next
      // frame tries again. A target that isn't visible at all throws from Target, outside this
      // try, and ends the tap at once.
      if (isLate) throw;
    }
    // A place found at the first look is used directly. After a failed look the object may be
    // moving, so two frames in a row must give the same point, unless time has run out.
    if (place && (isFirst || isLate || place == before)) co_return co_await Drive::TapAt(*place);
    before = place;
    co_await Frames(1);
  }
}

// `way` comes in canvas units and is scaled to the screen. The duration becomes a number of frames
// at 60 a second: 0.5 seconds make 30 moves, and even 0 seconds make 2, so that the finger passes
// a point on its way.
Task<> Drag(std::string path, Vector2 way, float seconds) {
  const Vector2 from = DriveTarget::TouchPlace(Target(path));
  const int steps = std::max(2, static_cast<int>(seconds * 60));
  way = way * Canvas::ScreenScale();
  Input::Feed({InputEvent::FingerDown, 0, from});
  for (int i = 1; i <= steps; ++i) {
    co_await Frames(1);
    Input::Feed({InputEvent::FingerMove, 0, from + way * (float(i) / steps)});
  }
  // Keeps the lift out of the frame of the last move.
  co_await Frames(1);
  Input::Feed({InputEvent::FingerUp, 0, from + way});
  co_await Frames(2);
}

// Its list moves at once, as far as it goes, until it stands in the middle.
Task<> ScrollTo(std::string path) {
  const SceneObject& target = Target(path);
  ScrollView* list = target.GetInParents<ScrollView>();
  if (!list) throw CommandFailed("it is in no list");
  // Any motion still in the list is ended first, so that it doesn't carry on from the new
  // position.
  list->StopMoving();
  list->SetPosition(list->PositionOf(*target.Rect()));
  co_await Frames(2);
}

// Two fingers start 100 canvas units to either side of the middle and move for 20 frames. With a
// factor of 2 they stand 150 units out after step 10 and 200 at the end.
Task<> Pinch(std::string path, float factor) {
  const Vector2 middle = DriveTarget::TouchPlace(Target(path));
  const float start = 100 * Canvas::ScreenScale();
  // Feeds both fingers in the same frame; the numbers 0 and 1 keep them apart.
  const auto feed = [&](InputEvent::Kind kind, float distance) {
    Input::Feed({kind, 0, middle - Vector2{distance, 0}});
    Input::Feed({kind, 1, middle + Vector2{distance, 0}});
  };
  feed(InputEvent::FingerDown, start);
  for (int i = 1; i <= 20; ++i) {
    co_await Frames(1);
    feed(InputEvent::FingerMove, start * LerpUnclamped(1, factor, i / 20.0f));
  }
  feed(InputEvent::FingerUp, start * factor);
  co_await Frames(2);
}

Task<> Shoot(std::string file) {
  if (!co_await Drive::TakePicture(file)) throw CommandFailed("the file can't be written");
}

using OwnCommand = std::function<Task<>(const Line&)>;

// For commands that have done their work by the time they return.
Task<> Done() { co_return; }

// The words are read when the function is called, so a wrong one throws before there is a task to
// await; Play's try covers both moments. The inner lambdas take their values as parameters and
// themselves by copy (`this auto`), because the task outlives the lambda object that made it.
const Dict<std::string, OwnCommand>& Commands() {
  static const Dict<std::string, OwnCommand> commands{
      {"wait",
       [](const Line& l) { return [](this auto, float s) -> Task<> { co_await Seconds(s); }(l.Seconds(1)); }},
      {"frames",
       [](const Line& l) { return [](this auto, int n) -> Task<> { co_await Frames(n); }(l.Count(1)); }},
      {"until", [](const Line& l) { return WaitFor(l.Word(1), true, l.SecondsOr(2, 30)); }},
      {"gone", [](const Line& l) { return WaitFor(l.Word(1), false, l.SecondsOr(2, 30)); }},
      {"tap", [](const Line& l) { return Tap(l.Word(1)); }},
      {"drag",
       [](const Line& l) { return Drag(l.Word(1), {l.Number(2), l.Number(3)}, l.SecondsOr(4, 0.3f)); }},
      {"scroll", [](const Line& l) { return ScrollTo(l.Word(1)); }},
      {"pinch", [](const Line& l) { return Pinch(l.Word(1), l.Number(2)); }},
      {"back",
       [](const Line&) {
         Input::Feed({.kind = InputEvent::Back});
         return [](this auto) -> Task<> { co_await Frames(2); }();
       }},
      {"type",
       [](const Line& l) {
         Input::Feed({.kind = InputEvent::Text, .text = l.Rest(1)});
         return [](this auto) -> Task<> { co_await Frames(2); }();
       }},
      {"erase",
       [](const Line& l) {
         for (int i = 0; i < l.Count(1); ++i) Input::Feed({.kind = InputEvent::Erase});
         return [](this auto) -> Task<> { co_await Frames(2); }();
       }},
      {"expect",
       [](const Line& l) {
         // Looks once, without waiting. All words behind the path form the expected text.
         if (!DriveTarget::Shows(Target(l.Word(1)), l.Rest(2)))
           throw CommandFailed("it shows " + DriveTarget::ShownTexts(Target(l.Word(1))));
         return Done();
       }},
      {"expect-not",
       [](const Line& l) {
         if (DriveTarget::Shows(Target(l.Word(1)), l.Rest(2))) throw CommandFailed("it shows this text");
         return Done();
       }},
      {"tree",
       [](const Line& l) {
         DriveTarget::PrintTree(l.words.size() > 1 ? &Target(l.Word(1)) : nullptr);
         return Done();
       }},
      {"shot", [](const Line& l) { return Shoot(l.Word(1)); }},
      {"focus",
       [](const Line& l) {
         // Checked first, so that a wrong word leaves the notices as they were.
         if (l.Word(1) != "on" && l.Word(1) != "off") throw CommandFailed("focus is on or off");
         (l.Word(1) == "on" ? pendingNotices.gainedFocus : pendingNotices.lostFocus) = true;
         return [](this auto) -> Task<> { co_await Frames(2); }();
       }},
      {"kill", [](const Line&) -> Task<> { _exit(0); }},
  };
  return commands;
}

// Made at the first call, so commands can be added even while other files' globals are being set
// up.
Dict<std::string, Drive::Command>& Added() {
  static Dict<std::string, Drive::Command> commands;
  return commands;
}

// A built-in command wins over an added one of the same name. An added one needs at least one word
// behind it, or Word throws before it is called; it gets the whole line, with its own name at
// index 0.
Task<> Run(const Line& line) {
  if (const OwnCommand* command = Commands().Find(line.words[0])) return (*command)(line);
  if (const Drive::Command* command = Added().Find(line.words[0]))
    return line.Word(1), (*command)(line.words);
  throw CommandFailed("there is no such command");
}

Line LineAt(std::size_t index) {
  const std::string text(Trim(script[index]));
  return {text, SplitWords(text)};
}

// Lines count from 0 in the code and from 1 in the message.
void Report(std::size_t index, const std::string& reason) {
  std::fprintf(stderr, "drive: line %zu: %s: %s\n", index + 1, LineAt(index).text.c_str(), reason.c_str());
}

Task<> Play() {
  co_await Frames(1);  // the first scene is there then
  for (playing = 0; playing < script.size(); ++playing) {
    // Lives until the command has ended, so a command may refer to its words across frames.
    const Line line = LineAt(playing);
    if (line.words.empty()) continue;
    std::string reason;
    try {
      co_await Run(line);
    } catch (const std::exception& error) {
      reason = error.what();
    }
    if (reason.empty()) continue;
    Report(playing, reason);
    // Marks the script as over, so that End doesn't complain about the lines behind the failed
    // one.
    playing = script.size();
    Application::Quit(1);
    co_return;
  }
  Application::Quit();
}

}  // namespace

namespace Drive {

// A name added twice keeps the later command.
void AddCommand(const std::string& name, Command command) { Added()[name] = std::move(command); }

// Finger down and finger up must fall into different frames to be seen as two steps.
Task<> TapAt(Vector2 place) {
  Input::Feed({InputEvent::FingerDown, 0, place});
  co_await Frames(2);
  Input::Feed({InputEvent::FingerUp, 0, place});
  co_await Frames(2);
}

bool IsTakingPicture() { return isTakingPicture; }

Task<bool> TakePicture(std::string file) {
  if (Window::Mode() == WindowMode::None) co_return true;  // the same script checks without drawing
  isTakingPicture = true;
  // The flag is already up, so these four frames are drawn in full before the capture is asked
  // for.
  if (Options().isForPictures) co_await Frames(4);  // what it shows may itself be drawn first
  const Task<bool> picture = Drawing::CaptureFrame(file);
  co_await picture.Ended();
  // Lowered only now: the capture needs its frames drawn until it has ended.
  isTakingPicture = false;
  co_return picture.Result();
}

// A notice counts when either the device or the script gives it; `quit` stays as the device gave
// it.
FrameNotices AddNotices(FrameNotices notices) {
  const FrameNotices added = std::exchange(pendingNotices, {});
  notices.lostFocus |= added.lostFocus;
  notices.gainedFocus |= added.gainedFocus;
  return notices;
}

void Start(const std::string& file) {
  std::ifstream opened(file);
  std::istream& input = file == "-" ? std::cin : opened;
  script.clear();
  playing = 0;
  for (std::string line; std::getline(input, line);) script.push_back(line);
  // Reading to the last line sets eof. A file that didn't open never gets that far, so it ends up
  // here as well.
  if (!input.eof() || input.bad()) {  // a folder opens, but can't be read
    std::fprintf(stderr, "drive: can't read %s\n", file.c_str());
    script.clear();
    return Application::Quit(1);
  }
  // Nobody awaits this task; Play itself turns a failed command into the exit code.
  Play().Forget();
}

bool End() {
  if (playing >= script.size()) return true;
  // What ended the game may be the last line of the script, but not one that waited for something.
  static const std::set<std::string> waits{"wait", "frames", "until", "gone"};
  const std::vector<std::string> words = LineAt(playing).words;
  const bool isWaiting = !words.empty() && waits.contains(words[0]);
  // Play stopped at line `playing`. A wait there was still unfinished and counts as not played;
  // any other command may have ended the game itself, so the search starts behind it. As last
  // lines, `tap quit` passes and `until card` is reported.
  for (std::size_t i = isWaiting ? playing : playing + 1; i < script.size(); ++i) {
    // Blank lines and comments behind the end are nothing left to play.
    if (LineAt(i).words.empty()) continue;
    Report(i, "the game had ended before");
    return false;
  }
  return true;
}

}  // namespace Drive
