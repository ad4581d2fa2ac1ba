// Where a line of text may end.
#pragma once

enum class LineBreak : char {
  Never,
  Allowed,  // inside a Japanese phrase, or at a soft hyphen: only when nothing better is near
  Good      // between words or phrases
};

LineBreak BreakBetween(char32_t before, char32_t after);
bool IsJapanese(char32_t character);
