// Colours by name: those of the game's style, of the furniture, and the words of a piece itself.
#pragma once
#include <map>
#include <string>

#include "tools/joiner/line.h"

using ColourWords = std::map<std::string, std::string>;

class NamedColours {
 public:
  void Add(const std::string& name, const std::string& hex) { known_[name] = hex; }
  // A name or #RRGGBB; "main+20" is lighter, "main-20" darker by 20 %. `own` are the words of the piece.
  vec3 ColourOf(std::string name, const ColourWords& own = {}) const;
  // What a word of the outer piece means, for an inner one that may use the same names.
  std::string Passed(const std::string& value, const ColourWords& own) const;

 private:
  ColourWords known_;
};
