// Files that the game reads as they are written, some of them only after hours: each mistake is told here.
#include <gtest/gtest.h>

#include <functional>
#include <regex>
#include <set>

#include "engine/base/log.h"
#include "engine/motion/animation_clip.h"
#include "tables.h"
#include "tests/source_folder.h"

namespace fs = std::filesystem;

// The extension is compared with its dot and letter for letter. The order in which the files come
// is not fixed, so no caller may count on it.
static std::vector<fs::path> FilesOf(const char* extension) {
  std::vector<fs::path> files;
  for (const auto& file : fs::recursive_directory_iterator(SourceFile("/content")))
    if (file.path().extension() == extension) files.push_back(file.path());
  return files;
}

TEST(Files, AllJsonCanBeRead) {
  for (const fs::path& file : FilesOf(".json")) {
    try {
      // The value is dropped: only the throw matters. It is caught within the loop, so that one
      // broken file does not hide the next.
      JsonValue::Parse(ReadText(file));
    } catch (const JsonError& error) {
      ADD_FAILURE() << file.string() << ": " << error.what();
    }
  }
}

TEST(Files, AllAnimationsCanBeRead) {
  // The parser's complaints are heard through the log: whatever message the listener is handed
  // fails the test.
  const int listener =
      EngineLog::Subscribe([](const LogMessage& message, void*) { ADD_FAILURE() << message.text; });
  for (const fs::path& file : FilesOf(".xml"))
    if (const std::string text = ReadText(file); text.find("<Animations") != text.npos)
      AnimatorController::Parse(fs::path(file).replace_extension(), text);
  // Left subscribed, the listener would also fail later tests of the same run that log something.
  EngineLog::Unsubscribe(listener);
}

// Calls with each match of a pattern and "file.xml:12: ".
static void ForEach(const fs::path& file, const std::regex& pattern,
                    const std::function<void(const std::smatch&, const std::string& place)>& call) {
  // The matches point into this text, so it has to live as long as the loop, and a callback must
  // copy what it keeps.
  const std::string text = ReadText(file);
  for (std::sregex_iterator match(text.begin(), text.end(), pattern), end; match != end; ++match) {
    const auto line = 1 + std::count(text.begin(), text.begin() + match->position(), '\n');
    call(*match, Format("{0}:{1}: ", file.string(), line));
  }
}

// One that names something else plays on without it.
TEST(Files, CutScenesNameWhatIsThere) {
  const fs::path content = SourceFile("/content");
  std::set<std::string> known;
  // Takes the first word of each line. The match may begin at the line break, but this callback
  // has no use for the place.
  ForEach(content / "movement/movements.txt", std::regex("(?:^|\n)(\\w+)"),
          [&](const std::smatch& match, const std::string&) { known.insert(match[1]); });
  for (const fs::path& file : FilesOf(".xml")) {
    // A clip is known by its bare name and by its path: "walk" in animations/a/b.xml is also
    // "a/b/walk".
    const std::string path = fs::path(file).replace_extension().lexically_relative(content / "animations");
    ForEach(file, std::regex("<Clip name=\"([^\"]+)\""), [&](const std::smatch& match, const std::string&) {
      known.insert(match[1]);
      known.insert(path + "/" + match[1].str());
    });
  }
  // Text files outside of sounds get names that begin with "../", which do no harm here.
  for (const fs::path& file : FilesOf(".txt"))
    known.insert(fs::path(file).replace_extension().lexically_relative(content / "sounds"));
  // This has to come after the loops that fill the known names. An empty clip="" is matched too,
  // and told as missing.
  for (const fs::path& file : FilesOf(".xml"))
    ForEach(file, std::regex("<(?:StateClip|PoseClip|SoundMarker)\\b[^>]*? clip=\"([^\"]*)\""),
            [&](const std::smatch& match, const std::string& place) {
              EXPECT_TRUE(known.contains(match[1])) << place << "there is no " << match[1];
            });
}

// Sprites are looked up when a template is read; pictures only when they are shown.
TEST(Files, PicturesOfTemplatesExist) {
  for (const fs::path& file : FilesOf(".xml"))
    ForEach(file, std::regex("[ .]picture=\"([^\"]+)\""),
            [&](const std::smatch& match, const std::string& place) {
              EXPECT_TRUE(fs::exists(builtContent + "/" + match[1].str() + ".png"))
                  << place << "there is no picture " << match[1];
            });
}
