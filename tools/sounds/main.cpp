// Plays the recipes of content/sounds into sound files:
//   make_sounds RECIPES OUTPUT
// audio/sfx/points.txt becomes audio/sfx/points.wav, 44.1 kHz, 16 bit, stereo. Only recipes that changed are
// played, and all of them when this program did. One with a fault is named, and the rest is made.
#include <atomic>
#include <cstdio>
#include <filesystem>
#include <fstream>
#include <mutex>
#include <sstream>
#include <thread>

#include "mix.h"
#include "recipe.h"

namespace fs = std::filesystem;

namespace {
void WriteWave(const fs::path& file, const Stereo& sound) {
  const uint32_t bytes = uint32_t(sound.left.size() * 4);
  std::string out;
  const auto number = [&](uint32_t value, int size) {
    for (int i = 0; i < size; i++) out += char(value >> (8 * i));
  };
  out += "RIFF";
  number(36 + bytes, 4);
  out += "WAVEfmt ";
  number(16, 4);
  number(1, 2);  // plain samples
  number(2, 2);  // left and right
  number(SampleRate, 4);
  number(SampleRate * 4, 4);
  number(4, 2);
  number(16, 2);
  out += "data";
  number(bytes, 4);
  for (size_t i = 0; i < sound.left.size(); i++) {
    for (const float sample : {sound.left[i], sound.right[i]}) {
      number(uint32_t(int32_t(std::lround(std::clamp(sample, -1.0f, 1.0f) * 32767))), 2);
    }
  }
  fs::create_directories(file.parent_path());
  const fs::path temporary = file.string() + ".new";
  std::ofstream stream(temporary, std::ios::binary);
  stream.write(out.data(), std::streamsize(out.size()));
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
  const fs::file_time_type tool = fs::last_write_time("/proc/self/exe");
  std::vector<fs::path> due;
  for (const auto& entry : fs::recursive_directory_iterator(recipes)) {
    if (entry.path().extension() != ".txt") continue;
    const fs::path target = output / entry.path().lexically_relative(recipes).replace_extension(".wav");
    const auto changed = std::max(entry.last_write_time(), tool);
    if (!fs::exists(target) || fs::last_write_time(target) < changed) due.push_back(entry.path());
  }

  std::atomic<size_t> next = 0;
  std::atomic<bool> failed = false;
  const auto work = [&] {
    for (size_t i = next++; i < due.size(); i = next++) {
      try {
        const fs::path name = due[i].lexically_relative(recipes);
        WriteWave(output / fs::path(name).replace_extension(".wav"), Mix(ReadRecipe(ReadText(due[i]))));
      } catch (const std::exception& error) {
        std::fprintf(stderr, "%s: %s\n", due[i].c_str(), error.what());
        failed = true;
      }
    }
  };
  {
    std::vector<std::jthread> workers;
    for (unsigned i = 0; i < std::max(1u, std::thread::hardware_concurrency()); i++)
      workers.emplace_back(work);
  }
  return failed ? 1 : 0;
}
