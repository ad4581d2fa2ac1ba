// Makes everything that content/garments and content/figure describe, and leaves alone what is up to date.
#pragma once
#include <string>
#include <vector>

struct Workplace {
  std::string project;  // its folder
  std::string content;  // descriptions and drawings
  std::string built;    // models, textures, icons
  explicit Workplace(const std::string& project)
      : project(project), content(project + "/content"), built(project + "/build/content") {}
};

// `only` names models and people; none: everything, icons and portraits too.
void MakeAll(const Workplace& place, const std::vector<std::string>& only = {});
