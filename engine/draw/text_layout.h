// Text as it will stand on the screen: broken into lines, aligned, made smaller where it must be. Works
// without a GPU, and is cheap enough to be asked again whenever a text changes.
//
//   TextStyle style{.size = 40, .across = TextAcross::Center, .upright = TextUpright::Middle};
//   TextLayout label = LayOutText("Submit look", style, {300, 112});
//   batch.Text(label, {x, y}, ink);   // x, y: the lower left corner of the box
#pragma once
#include <cstdint>
#include <string_view>
#include <vector>

#include "engine/base/math.h"
#include "engine/draw/font.h"

struct Sprite;

enum class TextAcross : char { Left, Center, Right };
enum class TextUpright : char { Top, Middle, Bottom };

struct TextStyle {
  float size = 32;
  bool isBold = true;
  TextAcross across = TextAcross::Left;
  TextUpright upright = TextUpright::Top;
  float lineHeight = 0;     // times the size; 0: as the font wants it. Japanese lines have their own
  float letterSpacing = 0;  // not in Japanese
  float smallestSize = 0;   // above 0: the text shrinks down to it until it fits its box
  int maxLines = 0;         // above 0: what does not fit into them ends with "…"
  bool wraps = true;
  bool hasEqualDigits = false;  // all digits as wide as a 0, so that counters don't wobble
  bool isRich = true;           // marks are obeyed, see rich_text.h
  friend bool operator==(const TextStyle&, const TextStyle&) = default;
};

struct TextGlyph {
  float x = 0, y = 0;  // its origin on the baseline, from the lower left corner of the box
  float size = 0, advance = 0;
  std::uint32_t color = 0;   // as PackColor gives it; 0: the text's own
  std::uint32_t source = 0;  // byte of the text that it stands for
  std::uint16_t glyph = 0;   // 0: a space
  FontFace face = FontFace::Medium;
  bool isSlanted = false;
  bool isThickened = false;  // the bold of a font that has none
};

struct TextSprite {
  const Sprite* sprite;
  Rect place;
};

struct TextBar {  // an underline
  Rect place;
  std::uint32_t color;
};

struct TextLine {
  Rect place;                               // of its letters; the height is the line's
  std::uint32_t source = 0, sourceEnd = 0;  // bytes of the text, without the space or break at the end
};

struct TextLayout {
  std::vector<TextGlyph> glyphs;  // in reading order
  std::vector<TextSprite> sprites;
  std::vector<TextBar> bars;
  std::vector<TextLine> lines;
  Vector2 size;        // of all lines together
  float fontSize = 0;  // that it came down to
  bool isCut = false;  // it did not fit and ends with "…"

  // While a text moves or grows its glyphs are not drawn anew for each frame. This is kept by Batch2D.
  struct Shown {
    Vector2 place;
    float scale = 0, glyphScale = 0;
  };
  mutable Shown shown;
};

// A box of width 0 never breaks lines; the text is aligned around its corner.
TextLayout LayOutText(std::string_view text, const TextStyle& style, Vector2 box);

float PreferredWidth(std::string_view text, const TextStyle& style);  // with no line broken
float PreferredHeight(std::string_view text, const TextStyle& style, float width);

// The place of a cursor before the given byte of the text: the foot of the line.
Vector2 CursorPlace(const TextLayout& layout, std::uint32_t source);

void ForgetTexts();  // when fonts, sprites or named colours change
