// A text taken apart into shaped glyphs, sprites, spaces and line ends: what lines are made of. It doesn't
// depend on the box, so it is made once and kept.
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/draw/line_break.h"
#include "engine/draw/text_layout.h"

struct TextPiece {
  enum Kind : char { Glyph, Space, SoftHyphen, LineEnd, Sprite } kind = Glyph;
  LineBreak breakAfter = LineBreak::Never;
  float advance = 0;
  TextGlyph glyph;  // x, y: its offset from the pen
  const ::Sprite* sprite = nullptr;
  bool isUnderlined = false, isBold = false;
};

// Valid until the next call.
const std::vector<TextPiece>& TextPieces(std::string_view text, const TextStyle& style);

TextPiece SinglePiece(char32_t character, const TextPiece& like);  // a hyphen or "…" in the look of another
