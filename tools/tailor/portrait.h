// Pictures of dressed figures, to look at what was made.
#pragma once
#include "description.h"
#include "picture.h"
#include "workshop.h"

struct Sitter {
  std::string person = "Mila", pose = "look";
  float full = 0, turn = 0;
  std::vector<std::string> clothes;  // ids
};
Picture Portrait(const Workplace& place, const std::vector<Sitter>& sitters, int width, int height);
