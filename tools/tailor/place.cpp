#include "tools/tailor/place.h"

#include <filesystem>
#include <fstream>

std::string PlaceOf(const std::string& name, const std::vector<std::string>& folders) {
  for (const std::string& folder : folders)
    for (const auto& file : std::filesystem::directory_iterator(folder)) {
      std::ifstream lines(file.path());
      int number = 1;
      for (std::string line; file.path().extension() == ".txt" && std::getline(lines, line); ++number)
        if (line.starts_with(name) && (line.size() == name.size() || line[name.size()] == ' '))
          return file.path().string() + ":" + std::to_string(number) + ": ";
    }
  return name + ": ";
}
