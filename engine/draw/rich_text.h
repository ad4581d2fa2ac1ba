// Texts with marks: <color=#RRGGBB> or a colour's name, <size=40>, <size=+4>, <size=80%>, <b>, <i>, <u>,
// <br>, <sprite="sheet" name="coin"> and <sprite name="coin">. A mark ends with </color> and so on, or with
// the text. What is no known mark stays as it was written.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

struct RichSpan {
  std::uint32_t begin = 0, end = 0;  // in the plain text
  std::uint32_t source = 0;          // where it began in the marked text
  float size = 0;
  std::uint32_t color = 0;  // as PackColor gives it; 0: the text's own
  bool isBold = false, isSlanted = false, isUnderlined = false;
  std::string sprite;  // stands in place of the one character of this span
};

struct RichText {
  std::string plain;
  std::vector<RichSpan> spans;
};

RichText ParseRichText(std::string_view text, float size, bool isBold);
