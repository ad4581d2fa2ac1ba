// Makes everything that content/garments and content/figure describe, and leaves alone what is up to date.
#pragma once
#include <string>

struct Workplace {
  std::string content;  // descriptions and drawings
  std::string built;    // models, textures, icons
  std::string tools;    // the tailor's own source: what it makes depends on it
};

void MakeAll(const Workplace& folders);
std::string ReadText(const std::string& path);
