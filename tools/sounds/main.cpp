// Plays the recipes of content/sounds into sound files:
//   make_sounds RECIPES OUTPUT
// audio/sfx/points.txt becomes audio/sfx/points.ogg. Only recipes that changed are played, and all of them when this
// program did. One with a fault is named, and the rest is made. What has no recipe goes.
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <set>
#include <sstream>
#include <thread>

#include "mix.h"
#include "recipe.h"
#include "sound_file.h"

namespace fs = std::filesystem;

namespace {
void Write(const fs::path& file, const std::string& bytes) {
  fs::create_directories(file.parent_path());
  // Written beside its place and then renamed, so that a run broken off halfway leaves no half
  // sound that looks up to date. A leftover .new file has no recipe and goes in the next run.
  const fs::path temporary = file.string() + ".new";
  std::ofstream stream(temporary, std::ios::binary);
  stream.write(bytes.data(), std::streamsize(bytes.size()));
  // Closed before the check, as a full disk may only show when the last bytes are flushed.
  stream.close();
  if (!stream) throw std::runtime_error("can't be written: " + file.string());
  fs::rename(temporary, file);
}

std::string ReadText(const fs::path& file) {
  std::ostringstream text;
  text << std::ifstream(file).rdbuf();
  return text.str();
}
}  // namespace

int main(int count, char** arguments) {
  if (count != 3) {
    std::fprintf(stderr, "make_sounds RECIPES OUTPUT\n");
    return 2;
  }
  const fs::path recipes = arguments[1], output = arguments[2];
  const auto target = [&](const fs::path& recipe) {
    return output / recipe.lexically_relative(recipes).replace_extension(".ogg");
  };
  // When this program was built. A sound older than that is due even if its recipe is unchanged.
  const fs::file_time_type tool = fs::last_write_time("/proc/self/exe");
  std::vector<fs::path> due;
  std::set<fs::path> made;
  for (const auto& entry : fs::recursive_directory_iterator(recipes)) {
    if (entry.path().extension() != ".txt") continue;
    const fs::path sound = target(entry.path());
    made.insert(sound);
    const auto changed = std::max(entry.last_write_time(), tool);
    if (!fs::exists(sound) || fs::last_write_time(sound) < changed) due.push_back(entry.path());
  }
  std::vector<fs::path> old;
  if (fs::exists(output)) {
    for (const auto& entry : fs::recursive_directory_iterator(output)) {
      // Whatever file no recipe accounts for is deleted, so OUTPUT must be a folder of its own.
      // They are gathered first, because removing files during the walk could upset it.
      if (entry.is_regular_file() && !made.contains(entry.path())) old.push_back(entry.path());
    }
  }
  for (const fs::path& file : old) fs::remove(file);

  std::atomic<size_t> next = 0;
  std::atomic<bool> failed = false;
  const auto work = [&] {
    // next++ hands each index to one worker only, so due needs no lock.
    for (size_t i = next++; i < due.size(); i = next++) {
      try {
        Write(target(due[i]), SoundFile(Mix(ReadRecipe(ReadText(due[i])))));
      } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", due[i].c_str(), error.what());
        failed = true;
      }
    }
  };
  {
    // The block ends by joining the workers, so failed is final when it is read.
    // hardware_concurrency may give 0, hence at least one.
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); i++)
      workers.emplace_back(work);
  }
  return failed ? 1 : 0;
}
