// The look of the game by name, from content/style/style.json: colours (color="ink"), roles of text
// (type="heading"), lengths and durations. Templates and code use the names, so that the look is one.
#pragma once
#include <string>
#include <string_view>

struct TypeRole {
  float size = 32, lineHeight = 0;  // in authored units
  bool isBold = true;
  bool hasEqualDigits = false;
};

namespace Style {
void Load(const std::string& file);  // also fills the named colours
const TypeRole* FindType(std::string_view role);
float Length(std::string_view name);    // of "sizes"; 0 when unknown
float Duration(std::string_view name);  // of "seconds"
}  // namespace Style
