#include "tools/joiner/named_colours.h"

#include <stdexcept>

#include "tools/tailor/table/colour.h"

vec3 NamedColours::ColourOf(std::string name, const ColourWords& own) const {
  float lighter = 0;
  for (int i = 0; i < 8 && !name.starts_with('#'); ++i) {
    size_t sign = name.find_first_of("+-");
    if (sign != name.npos) {
      lighter += std::stof(name.substr(sign));
      name.resize(sign);
    }
    auto mine = own.find(name);
    auto known = known_.find(name);
    if (mine != own.end() && mine->second != name) {
      name = mine->second;
    } else if (known != known_.end()) {
      name = known->second;
    } else {
      throw std::runtime_error("there is no colour called " + name);
    }
  }
  vec3 colour = ::ColourOf(name);
  return lighter > 0 ? glm::mix(colour, vec3(1, .992f, .98f), lighter / 100)
                     : glm::mix(colour, vec3(.34f, .12f, .20f), -lighter / 100);
}

std::string NamedColours::Passed(const std::string& value, const ColourWords& own) const {
  size_t sign = value.find_first_of("+-");
  auto mine = own.find(value.substr(0, sign));
  if (mine == own.end() || mine->second == value) return value;
  bool isColour = mine->second.starts_with('#') || sign != value.npos;
  return isColour ? HexOf(ColourOf(value, own)) : Passed(mine->second, own);
}
