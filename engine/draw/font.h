// The fonts: which one has a character, how a run of characters is shaped, and how a glyph looks at a size.
// Measuring works without a GPU. font.cpp alone knows the font libraries.
#pragma once
#include <cstdint>
#include <string>
#include <string_view>
#include <vector>

enum class FontFace : std::uint8_t { Medium, Bold, Japanese, Count };

// The Japanese font is drawn a little smaller, on higher lines, and has one weight: an outline makes it bold.
constexpr float JapaneseSize = 0.92f, JapaneseLineHeight = 1.6f * JapaneseSize, JapaneseBold = 0.03f;

struct ShapedGlyph {
  std::uint16_t glyph = 0;
  std::uint32_t source = 0;         // byte of the text that it stands for
  float advance = 0, x = 0, y = 0;  // times the font size
};

struct GlyphLook {
  FontFace face = FontFace::Medium;
  std::uint16_t glyph = 0;
  float size = 0;     // in pixels, as all that follows
  float shift = 0;    // 0 to 1, to the right
  float outline = 0;  // grows the glyph to all sides
  float blur = 0;
  bool isSlanted = false;
};

struct GlyphPicture {
  int width = 0, height = 0;
  int left = 0, top = 0;  // of the upper left corner, from the glyph's origin on the baseline
  std::vector<std::uint8_t> coverage;
};

namespace Fonts {

void Load(const std::string& folder);  // with quicksand-medium.ttf, quicksand-bold.ttf and motoya-maru.ttf
void Unload();

FontFace FaceFor(char32_t character, bool isBold);
const std::vector<ShapedGlyph>& Shape(std::string_view text, FontFace face);  // valid until the next call
float DigitWidth(FontFace face);                                              // times the font size
float Ascent(FontFace face);   // above the baseline, times the font size
float Descent(FontFace face);  // below it, positive

GlyphPicture Draw(const GlyphLook& look);

}  // namespace Fonts

// Reads one character of UTF-8 at `place` and moves on; broken bytes read as U+FFFD.
char32_t NextCharacter(std::string_view text, std::size_t& place);
