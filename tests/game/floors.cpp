// The areas of the game stand on floors: each includes only itself and those below it. So any of them can be read,
// changed or left out without the ones above. What a lower area needs from a higher one, it declares, and the
// higher one defines it.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>

static int FloorOf(const std::string& area) {
  static const std::map<std::string, int> floors = {
      {"core", 0},  {"assets", 1},   {"sound", 2},      {"services", 3},
      {"ui", 4},    {"items", 5},    {"characters", 6}, {"common", 7},
      {"debug", 9}, {"gallery", 10}, {"main.cpp", 11},  {"CMakeLists.txt", 11}};
  const auto found = floors.find(area);
  return found == floors.end() ? 8 : found->second;  // the features, side by side
}

TEST(Floors, NoAreaIncludesOneAboveOrBesideIt) {
  const std::string root = SOURCE_DIR "/game/";
  for (const auto& file : std::filesystem::recursive_directory_iterator(root)) {
    if (!file.is_regular_file()) continue;
    const std::string path = file.path().string().substr(root.size()), area = path.substr(0, path.find('/'));
    std::ifstream in(file.path());
    for (std::string line; std::getline(in, line);) {
      constexpr std::string_view start = "#include \"game/";
      if (!line.starts_with(start)) continue;
      const std::string included = line.substr(start.size()), other = included.substr(0, included.find('/'));
      if (area != other) EXPECT_GT(FloorOf(area), FloorOf(other)) << path << " includes " << included;
    }
  }
}
