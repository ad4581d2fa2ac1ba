// The areas of the game stand on floors: each includes only itself and those below it. So any of them can be read,
// changed or left out without the ones above. What a lower area needs from a higher one, it declares, and the
// higher one defines it.
#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <map>

#include "tests/source_folder.h"

// The first folder, and below game/events the second one: each event stands by itself, and what events share lies
// in game/events directly.
static std::string AreaOf(const std::string& path) {
  const std::size_t end = path.find('/');
  const std::string area = path.substr(0, end);
  if (area != "events") return area;
  const std::size_t inner = path.find('/', end + 1);
  return inner == std::string::npos ? area : path.substr(0, inner);
}

static int FloorOf(const std::string& area) {
  constexpr int features = 8, newer = 10;
  static const std::map<std::string, int> floors = {{"core", 0},
                                                    {"assets", 1},
                                                    {"sound", 2},
                                                    {"services", 3},
                                                    {"ui", 4},
                                                    {"items", 5},
                                                    {"characters", 6},
                                                    {"common", 7},
                                                    {"home", features},
                                                    {"missions", features},
                                                    {"dressup", features},
                                                    {"wardrobe", features},
                                                    {"shop", features},
                                                    {"avatar", features},
                                                    {"settings", features},
                                                    {"rewarded_video", features},
                                                    {"notices", features},
                                                    {"downloads", features},
                                                    {"tutorial", features},
                                                    {"role_kit", features},
                                                    {"bots", features},
                                                    {"events", 9},
                                                    {"old_games", 11},
                                                    {"debug", 11},
                                                    {"gallery", 12},
                                                    {"main.cpp", 13},
                                                    {"CMakeLists.txt", 13}};
  const auto found = floors.find(area);
  return found == floors.end() ? newer
                               : found->second;  // each event, the studios, the photo shoots: side by side
}

TEST(Floors, NoAreaIncludesOneAboveOrBesideIt) {
  const std::string root = SourceFile("/game/");
  for (const auto& file : std::filesystem::recursive_directory_iterator(root)) {
    if (!file.is_regular_file()) continue;
    const std::string path = file.path().string().substr(root.size()), area = AreaOf(path);
    std::ifstream in(file.path());
    for (std::string line; std::getline(in, line);) {
      constexpr std::string_view start = "#include \"game/";
      if (!line.starts_with(start)) continue;
      const std::string included = line.substr(start.size()), other = AreaOf(included);
      if (area != other) EXPECT_GT(FloorOf(area), FloorOf(other)) << path << " includes " << included;
    }
  }
}
