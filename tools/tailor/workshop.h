// Makes everything that content/garments and content/figure describe, and leaves alone what is up to date.
#pragma once
#include <string>

struct Workplace {
  std::string project;  // its folder
  std::string content;  // descriptions and drawings
  std::string built;    // models, textures, icons
  explicit Workplace(const std::string& project)
      : project(project), content(project + "/content"), built(project + "/build/content") {}
};

void MakeAll(const Workplace& place);
