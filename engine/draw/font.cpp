/*
 * Loads three fonts, shapes runs of text with HarfBuzz and draws single glyphs with FreeType into
 * 8-bit coverage pictures. Both libraries read the same file in memory, and everything hangs on
 * one static state that Load fills and Unload empties. A glyph number from Shape goes into Draw
 * within a GlyphLook; Shape measures in multiples of the font size, Draw in pixels. A missing font
 * gives empty results and default measures instead of a failure.
 */
#include "engine/draw/font.h"

#include <ft2build.h>
#include FT_FREETYPE_H
#include FT_GLYPH_H
#include FT_OUTLINE_H
#include FT_STROKER_H
#include <hb.h>

#include <algorithm>
#include <array>
#include <cmath>
#include <cstring>
#include <unordered_map>

#include "engine/base/log.h"

struct LoadedFont {
  hb_blob_t* file = nullptr;
  hb_font_t* shaper = nullptr;
  FT_Face painter = nullptr;
  float unit = 0;  // one font unit, times the font size
  float ascent = 0.8f, descent = 0.2f, digitWidth = 0.5f;
  std::unordered_map<std::string, std::vector<ShapedGlyph>> shaped;
};

struct FontState {
  FT_Library library = nullptr;
  FT_Stroker stroker = nullptr;
  std::array<LoadedFont, std::size_t(FontFace::Count)> fonts;
};
static FontState& State() {
  static FontState state;
  return state;
}
static LoadedFont& Font(FontFace face) { return State().fonts[std::size_t(face)]; }

// On a missing file the shaper and painter stay null, which Has, Shape and Draw check for.
static void LoadFont(LoadedFont& font, const std::string& path) {
  font.file = hb_blob_create_from_file_or_fail(path.c_str());  // mapped, not read
  if (!font.file) {
    LogError("The font {0} is missing", path);
    return;
  }
  hb_face_t* face = hb_face_create(font.file, 0);
  font.shaper = hb_font_create(face);
  // HarfBuzz measures in font units here: with 1000 to the em, an advance of 600 becomes 0.6 times
  // the font size.
  font.unit = 1.0f / hb_face_get_upem(face);
  hb_face_destroy(face);

  unsigned size;
  const char* data = hb_blob_get_data(font.file, &size);
  // FreeType doesn't copy these bytes, so the blob must outlive the painter.
  FT_New_Memory_Face(State().library, reinterpret_cast<const FT_Byte*>(data), size, 0, &font.painter);

  hb_font_extents_t extents;
  if (hb_font_get_h_extents(font.shaper, &extents)) {
    font.ascent = extents.ascender * font.unit;
    // The descender is negative below the baseline: -200 of 1000 units becomes 0.2.
    font.descent = -extents.descender * font.unit;
  }
  // The widest digit is the 4, by the space around it.
  hb_codepoint_t zero;
  if (hb_font_get_nominal_glyph(font.shaper, '0', &zero))
    font.digitWidth = hb_font_get_glyph_h_advance(font.shaper, zero) * font.unit;
}

void Fonts::Load(const std::string& folder) {
  Unload();
  FontState& state = State();
  FT_Init_FreeType(&state.library);
  FT_Stroker_New(state.library, &state.stroker);
  LoadFont(Font(FontFace::Medium), folder + "/quicksand-medium.ttf");
  LoadFont(Font(FontFace::Bold), folder + "/quicksand-bold.ttf");
  LoadFont(Font(FontFace::Japanese), folder + "/motoya-maru.ttf");
}

void Fonts::Unload() {
  FontState& state = State();
  // The order matters: stroker and faces need the library, and a face reads from its blob, so both
  // are freed after it. The reset at the end also drops the shaped runs and makes a second Unload
  // harmless.
  if (state.stroker) FT_Stroker_Done(state.stroker);
  for (LoadedFont& font : state.fonts) {
    hb_font_destroy(font.shaper);
    if (font.painter) FT_Done_Face(font.painter);
    hb_blob_destroy(font.file);
  }
  if (state.library) FT_Done_FreeType(state.library);
  state = {};
}

static bool Has(FontFace face, char32_t character) {
  hb_codepoint_t glyph;
  return Font(face).shaper && hb_font_get_nominal_glyph(Font(face).shaper, character, &glyph);
}

// The Japanese font steps in only for characters that the Latin one lacks. Spaces stay Latin, and
// so does a character that neither font has.
FontFace Fonts::FaceFor(char32_t character, bool isBold) {
  const FontFace latin = isBold ? FontFace::Bold : FontFace::Medium;
  const bool isSpace = character == ' ' || character == 0xA0 || (character >= 0x2000 && character <= 0x202F);
  return !isSpace && !Has(latin, character) && Has(FontFace::Japanese, character) ? FontFace::Japanese
                                                                                  : latin;
}

const std::vector<ShapedGlyph>& Fonts::Shape(std::string_view text, FontFace face) {
  constexpr std::size_t mostKept = 4000;
  LoadedFont& font = Font(face);
  // Must come before the new entry is made, or it would be lost too. It ends references to earlier
  // results of this face.
  if (font.shaped.size() > mostKept) font.shaped.clear();
  const auto [entry, isNew] = font.shaped.try_emplace(std::string(text));
  std::vector<ShapedGlyph>& result = entry->second;
  if (!isNew || !font.shaper) return result;

  hb_buffer_t* buffer = hb_buffer_create();
  hb_buffer_add_utf8(buffer, text.data(), int(text.size()), 0, int(text.size()));
  hb_buffer_guess_segment_properties(buffer);
  hb_shape(font.shaper, buffer, nullptr, 0);
  unsigned count;
  const hb_glyph_info_t* infos = hb_buffer_get_glyph_infos(buffer, &count);
  const hb_glyph_position_t* positions = hb_buffer_get_glyph_positions(buffer, nullptr);
  result.reserve(count);
  // After shaping, `codepoint` holds the glyph number and `cluster` the byte where its characters
  // begin.
  for (unsigned i = 0; i < count; ++i)
    result.push_back({std::uint16_t(infos[i].codepoint), infos[i].cluster, positions[i].x_advance * font.unit,
                      positions[i].x_offset * font.unit, positions[i].y_offset * font.unit});
  hb_buffer_destroy(buffer);
  return result;
}

float Fonts::DigitWidth(FontFace face) { return Font(face).digitWidth; }
float Fonts::Ascent(FontFace face) { return Font(face).ascent; }
float Fonts::Descent(FontFace face) { return Font(face).descent; }

// Three runs of a running mean come close to a true blur.
static void Blur(GlyphPicture& picture, int radius) {
  std::vector<std::uint8_t> line(std::max(picture.width, picture.height));
  const auto blurLine = [&](std::uint8_t* start, int count, int step) {
    // The line is copied first, since the results overwrite the picture in place.
    for (int i = 0; i < count; ++i) line[i] = start[i * step];
    int sum = 0;
    for (int i = 0; i < std::min(radius, count); ++i) sum += line[i];
    for (int i = 0; i < count; ++i) {
      if (i + radius < count) sum += line[i + radius];
      start[i * step] = std::uint8_t(sum / (2 * radius + 1));
      if (i >= radius) sum -= line[i - radius];
    }
  };
  for (int run = 0; run < 3; ++run) {
    for (int y = 0; y < picture.height; ++y) blurLine(&picture.coverage[y * picture.width], picture.width, 1);
    for (int x = 0; x < picture.width; ++x) blurLine(&picture.coverage[x], picture.height, picture.width);
  }
}

GlyphPicture Fonts::Draw(const GlyphLook& look) {
  GlyphPicture picture;
  const FT_Face face = Font(look.face).painter;
  // FreeType's unit of length: 1.5 pixels are 96. At 72 dots per inch a point is one pixel, and
  // the size never goes below one.
  const auto sixtyFourths = [](float pixels) { return FT_Pos(std::lround(pixels * 64)); };
  if (!face || FT_Set_Char_Size(face, 0, std::max<FT_Pos>(64, sixtyFourths(look.size)), 72, 72) != 0)
    return picture;
  if (FT_Load_Glyph(face, look.glyph, FT_LOAD_NO_HINTING | FT_LOAD_NO_BITMAP) != 0) return picture;

  if (look.isSlanted) {
    // In 16.16 numbers, 0x3333 is about 0.2: a point 10 above the baseline moves 2 to the right.
    const FT_Matrix slant = {0x10000, 0x3333, 0, 0x10000};  // a fifth
    FT_Outline_Transform(&face->glyph->outline, &slant);
  }
  FT_Outline_Translate(&face->glyph->outline, sixtyFourths(look.shift), 0);
  FT_Glyph glyph;
  if (FT_Get_Glyph(face->glyph, &glyph) != 0) return picture;
  if (look.outline > 0) {
    FT_Stroker_Set(State().stroker, sixtyFourths(look.outline), FT_STROKER_LINECAP_ROUND,
                   FT_STROKER_LINEJOIN_ROUND, 0);
    // Only the outer border is kept, so the glyph is filled and grown, not hollow. The `true`
    // frees the glyph it replaces, as it does in the call below.
    FT_Glyph_StrokeBorder(&glyph, State().stroker, false, true);
  }
  if (FT_Glyph_To_Bitmap(&glyph, FT_RENDER_MODE_NORMAL, nullptr, true) == 0) {
    const auto* drawn = reinterpret_cast<FT_BitmapGlyph>(glyph);
    const FT_Bitmap& bitmap = drawn->bitmap;
    // Three runs of the blur each reach `radius` further: a blur of 4 gives radius 2 and margin 6.
    // An empty glyph gets no margin, so its width stays 0 and AddGlyphs skips it.
    const int radius = int(std::lround(look.blur / 2)), margin = bitmap.width ? radius * 3 : 0;
    picture.width = int(bitmap.width) + 2 * margin;
    picture.height = int(bitmap.rows) + 2 * margin;
    picture.left = drawn->left - margin;
    picture.top = drawn->top + margin;
    picture.coverage.resize(std::size_t(picture.width) * picture.height);
    for (unsigned y = 0; y < bitmap.rows; ++y)
      std::memcpy(&picture.coverage[(y + margin) * picture.width + margin], bitmap.buffer + y * bitmap.pitch,
                  bitmap.width);
    if (radius && !picture.coverage.empty()) Blur(picture, radius);
  }
  FT_Done_Glyph(glyph);
  return picture;
}

// `place` must be within the text. A wrong following byte is not consumed, so the next call reads
// it as a start.
char32_t NextCharacter(std::string_view text, std::size_t& place) {
  const unsigned char first = text[place++];
  if (first < 0x80) return first;
  const int more = first >= 0xF0 ? 3 : first >= 0xE0 ? 2 : first >= 0xC0 ? 1 : 0;
  if (!more || first >= 0xF8) return 0xFFFD;
  // Masks off the length bits of the first byte: E3 81 82 starts with 3, goes on to 0xC1 and ends
  // as U+3042.
  char32_t character = first & (0x3F >> more);
  for (int i = 0; i < more; ++i) {
    if (place >= text.size() || (text[place] & 0xC0) != 0x80) return 0xFFFD;
    character = character << 6 | (text[place++] & 0x3F);
  }
  return character;
}
