#include "engine/draw/text_layout.h"

#include <algorithm>
#include <cmath>

#include "engine/draw/sprites.h"
#include "engine/draw/text_pieces.h"
#include "engine/draw/vertex_2d.h"

namespace {

using Pieces = std::vector<TextPiece>;

struct Line {
  std::size_t begin = 0, end = 0;             // pieces, without the spaces or break at the end
  float width = 0, height = 0, baseline = 0;  // the baseline below the top
  char32_t ending = 0;                        // a hyphen or "…"
  bool splitsWord = false;
};

float WidthOf(const Pieces& pieces, std::size_t begin, std::size_t end) {
  float width = 0;
  for (std::size_t i = begin; i < end; ++i) width += pieces[i].advance;
  return width;
}

void Measure(Line& line, const Pieces& pieces, const TextStyle& style) {
  float size = 0;
  bool isJapanese = false;
  for (std::size_t i = line.begin; i < line.end; ++i) {
    const TextGlyph& glyph = pieces[i].glyph;
    const bool isSmaller = glyph.face == FontFace::Japanese;
    size = std::max(size, isSmaller ? glyph.size / JapaneseSize : glyph.size);
    isJapanese |= isSmaller;
  }
  if (size == 0) size = line.begin < pieces.size() ? pieces[line.begin].glyph.size : style.size;
  const FontFace face = isJapanese ? FontFace::Japanese : style.isBold ? FontFace::Bold : FontFace::Medium;
  const float letters = isJapanese ? size * JapaneseSize : size;
  const float ascent = Fonts::Ascent(face) * letters, descent = Fonts::Descent(face) * letters;
  line.height = isJapanese             ? JapaneseLineHeight * size
                : style.lineHeight > 0 ? style.lineHeight * size
                                       : ascent + descent;
  line.baseline = (line.height - ascent - descent) / 2 + ascent;
}

// Takes as much into the line as fits, and answers where the next one begins.
std::size_t FillLine(Line& line, const Pieces& pieces, float room) {
  struct Candidate {
    std::size_t end = 0, next = 0;
    float width = 0;
    char32_t ending = 0;
  };
  Candidate good, allowed;
  float width = 0;           // with spaces
  float widthOfLetters = 0;  // up to the last letter
  std::size_t end = line.begin;
  for (std::size_t i = line.begin; i < pieces.size(); ++i) {
    const TextPiece& piece = pieces[i];
    if (piece.kind == TextPiece::LineEnd) {
      line.end = end;
      line.width = widthOfLetters;
      return i + 1;
    }
    const bool isLetter = piece.kind != TextPiece::Space;
    constexpr float rounding = 0.01f;
    if (isLetter && width + piece.advance > room + rounding) {
      const bool takesGood = good.next && (!allowed.next || good.width > allowed.width / 2);
      const Candidate& chosen = takesGood ? good : allowed;
      line.splitsWord = !chosen.next;
      if (chosen.next) {
        line.end = chosen.end;
        line.width = chosen.width;
        line.ending = chosen.ending;
        return chosen.next;
      }
      if (i > line.begin) {  // a word longer than the line
        line.end = i;
        line.width = width;
        return i;
      }
    }
    width += piece.advance;
    if (isLetter) {
      widthOfLetters = width;
      end = i + 1;
    }
    if (piece.breakAfter == LineBreak::Never) continue;
    Candidate candidate{end, i + 1, widthOfLetters, 0};
    if (piece.kind == TextPiece::SoftHyphen) {
      candidate.ending = '-';
      candidate.width += SinglePiece('-', piece).advance;
      if (candidate.width > room + rounding) continue;
    }
    (piece.breakAfter == LineBreak::Good ? good : allowed) = candidate;
  }
  line.end = end;
  line.width = widthOfLetters;
  return pieces.size();
}

std::vector<Line> BreakLines(const Pieces& pieces, const TextStyle& style, float room) {
  std::vector<Line> lines;
  std::size_t next = 0;
  while (next < pieces.size()) {
    Line line{.begin = next};
    next = FillLine(line, pieces, room);
    Measure(line, pieces, style);
    lines.push_back(line);
  }
  if (!pieces.empty() && pieces.back().kind == TextPiece::LineEnd) {  // an empty line follows
    Line line{.begin = pieces.size(), .end = pieces.size()};
    Measure(line, pieces, style);
    lines.push_back(line);
  }
  return lines;
}

Vector2 SizeOf(const std::vector<Line>& lines) {
  Vector2 size;
  for (const Line& line : lines) size = {std::max(size.x, line.width), size.y + line.height};
  return size;
}

// How much smaller than asked the text must be, in steps of half a unit.
float FittingScale(const Pieces& pieces, const TextStyle& style, Vector2 box) {
  const auto fits = [&](float scale) {
    const std::vector<Line> lines =
        BreakLines(pieces, style, style.wraps && box.x > 0 ? box.x / scale : INFINITY);
    const Vector2 size = SizeOf(lines) * scale;
    constexpr float rounding = 0.5f;
    const bool isWhole =
        std::none_of(lines.begin(), lines.end(), [](const Line& line) { return line.splitsWord; });
    return isWhole && (box.x <= 0 || size.x <= box.x + rounding) &&
           (box.y <= 0 || size.y <= box.y + rounding) &&
           (style.maxLines <= 0 || int(lines.size()) <= style.maxLines);
  };
  if (fits(1)) return 1;
  const auto scaleAfter = [&](int steps) {
    return std::max(style.smallestSize, style.size - steps * 0.5f) / style.size;
  };
  int tooFew = 0, enough = int(std::ceil((style.size - style.smallestSize) * 2));
  while (enough - tooFew > 1) {
    const int middle = (tooFew + enough) / 2;
    (fits(scaleAfter(middle)) ? enough : tooFew) = middle;
  }
  return scaleAfter(enough);
}

void CutLines(std::vector<Line>& lines, const Pieces& pieces, const TextStyle& style, float room) {
  lines.resize(style.maxLines);
  Line& last = lines.back();
  if (last.begin == last.end) return;
  const float dots = SinglePiece(U'…', pieces[last.begin]).advance;
  while (last.end > last.begin + 1 && (pieces[last.end - 1].kind == TextPiece::Space ||
                                       WidthOf(pieces, last.begin, last.end) + dots > room))
    --last.end;
  last.width = WidthOf(pieces, last.begin, last.end) + dots;
  last.ending = U'…';
}

// Puts the pieces of one line into the layout, from `pen` on the baseline.
void PlaceLine(TextLayout& layout, const Line& line, const Pieces& pieces, float scale, Vector2 pen) {
  const auto place = [&](const TextPiece& piece) {
    const float advance = piece.advance * scale;
    if (piece.kind == TextPiece::Sprite) {
      constexpr float middleOfCapitals = 0.35f;
      const float height = piece.glyph.size * scale;
      layout.sprites.push_back(
          {piece.sprite, {pen.x, pen.y + height * (middleOfCapitals - 0.5f), advance, height}});
    } else if (piece.kind != TextPiece::SoftHyphen) {
      TextGlyph glyph = piece.glyph;
      if (piece.kind == TextPiece::Space) glyph.glyph = 0;
      glyph.x = pen.x + glyph.x * scale;
      glyph.y = pen.y + glyph.y * scale;
      glyph.size *= scale;
      glyph.advance = advance;
      layout.glyphs.push_back(glyph);
    }
    if (piece.isUnderlined) {
      const float size = piece.glyph.size * scale, thickness = size * 0.07f;
      const Rect bar{pen.x, pen.y - size * 0.14f - thickness / 2, advance, thickness};
      TextBar* last = layout.bars.empty() ? nullptr : &layout.bars.back();
      const bool goesOn = last && last->color == piece.glyph.color && last->place.y == bar.y &&
                          std::abs(last->place.Right() - bar.x) < 0.01f;
      if (goesOn)
        last->place.width += advance;
      else
        layout.bars.push_back({bar, piece.glyph.color});
    }
    pen.x += advance;
  };
  for (std::size_t i = line.begin; i < line.end; ++i) place(pieces[i]);
  if (line.ending && line.end > line.begin) place(SinglePiece(line.ending, pieces[line.end - 1]));
  if (line.ending) return;
  for (std::size_t i = line.end; i < pieces.size() && pieces[i].kind == TextPiece::Space; ++i)
    place(pieces[i]);
}

}  // namespace

TextLayout LayOutText(std::string_view text, const TextStyle& style, Vector2 box) {
  const Pieces& pieces = TextPieces(text, style);
  const float scale =
      style.smallestSize > 0 && style.smallestSize < style.size ? FittingScale(pieces, style, box) : 1;
  const float room = style.wraps && box.x > 0 ? box.x / scale : INFINITY;
  std::vector<Line> lines = BreakLines(pieces, style, room);

  TextLayout layout;
  layout.fontSize = style.size * scale;
  if (style.maxLines > 0 && int(lines.size()) > style.maxLines) {
    layout.isCut = true;
    CutLines(lines, pieces, style, room);
  }
  layout.size = SizeOf(lines) * scale;
  layout.glyphs.reserve(pieces.size());
  float top = style.upright == TextUpright::Top      ? box.y
              : style.upright == TextUpright::Middle ? (box.y + layout.size.y) / 2
                                                     : layout.size.y;
  for (const Line& line : lines) {
    const float width = line.width * scale, height = line.height * scale;
    const float left = style.across == TextAcross::Left     ? 0
                       : style.across == TextAcross::Center ? (box.x - width) / 2
                                                            : box.x - width;
    PlaceLine(layout, line, pieces, scale, {left, top - line.baseline * scale});
    const auto source = [&](std::size_t piece) {
      return piece < pieces.size() ? pieces[piece].glyph.source : std::uint32_t(text.size());
    };
    layout.lines.push_back({{left, top - height, width, height}, source(line.begin), source(line.end)});
    top -= height;
  }
  return layout;
}

float PreferredWidth(std::string_view text, const TextStyle& style) {
  return SizeOf(BreakLines(TextPieces(text, style), style, INFINITY)).x;
}

float PreferredHeight(std::string_view text, const TextStyle& style, float width) {
  const bool wraps = style.wraps && width > 0;
  std::vector<Line> lines = BreakLines(TextPieces(text, style), style, wraps ? width : INFINITY);
  if (style.maxLines > 0 && int(lines.size()) > style.maxLines) lines.resize(style.maxLines);
  return SizeOf(lines).y;
}

Vector2 CursorPlace(const TextLayout& layout, std::uint32_t source) {
  const TextLine* line = nullptr;
  for (const TextLine& candidate : layout.lines)
    if (!line || candidate.source <= source) line = &candidate;
  if (!line) return {};
  Vector2 place = {line->place.x, line->place.y};
  for (const TextGlyph& glyph : layout.glyphs)
    if (glyph.source >= line->source && glyph.source < source) place.x = glyph.x + glyph.advance;
  return place;
}
