// Makes everything that content/garments and content/figure describe, and leaves alone what is up to date.
#pragma once
#include <string>

struct Workplace {
  std::string content;  // descriptions and drawings
  std::string built;    // models, textures, icons
  std::string tools;    // the tailor's own source: a change of it makes everything anew
  std::string engine;   // its source, for the same reason
};

void MakeAll(const Workplace& place);
std::string ReadText(const std::string& path);
