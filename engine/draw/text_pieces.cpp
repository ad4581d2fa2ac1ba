/*
 * Turns a text and its style into a flat list of pieces, each with its advance and whether a line
 * may end after it. TextPieces answers from a store of earlier results. On a miss, TakeApart
 * splits the text into spans, cuts each span into runs at line breaks and changes of font, and has
 * AddRun shape them. Once all pieces exist, MarkBreaks compares neighbours, also across spans.
 * SinglePiece bypasses the store.
 */
#include "engine/draw/text_pieces.h"

#include <string>
#include <unordered_map>

#include "engine/draw/rich_text.h"
#include "engine/draw/sprites.h"

namespace {

using Pieces = std::vector<TextPiece>;

std::unordered_map<std::string, Pieces>& Kept() {
  static std::unordered_map<std::string, Pieces> kept;
  return kept;
}

// The name is tried as it stands, then its last part among the icons: "shop/coin" becomes
// "icons/coin". Without a slash, rfind gives npos, and adding 1 wraps to 0, so the whole name is
// kept.
const Sprite* FindTextSprite(const std::string& name) {
  if (const Sprite* sprite = Sprites::Find(name)) return sprite;
  return Sprites::Find("icons/" + name.substr(name.rfind('/') + 1));
}

// Adds pieces of one look and one font.
void AddRun(Pieces& pieces, const RichText& text, const RichSpan& span, std::uint32_t begin,
            std::uint32_t end, FontFace face, const TextStyle& style) {
  const std::string_view run = std::string_view(text.plain).substr(begin, end - begin);
  const std::vector<ShapedGlyph>& shaped = Fonts::Shape(run, face);
  const bool isJapanese = face == FontFace::Japanese;
  const float size = span.size * (isJapanese ? JapaneseSize : 1);
  for (std::size_t i = 0; i < shaped.size(); ++i) {
    const ShapedGlyph& glyph = shaped[i];
    std::size_t next = glyph.source;
    const char32_t character = NextCharacter(run, next);
    TextPiece piece;
    piece.advance = glyph.advance * size + (isJapanese ? 0 : style.letterSpacing);
    // The shaper counts bytes from the start of the run, but a source counts them in the text with
    // its marks. For a span at plain byte 4 and source 7, glyph byte 1 of a run that begins at 6
    // gets 7 + 6 - 4 + 1 = 10.
    piece.glyph = {.x = glyph.x * size,
                   .y = glyph.y * size,
                   .size = size,
                   .color = span.color,
                   .source = span.source + begin - span.begin + glyph.source,
                   .glyph = glyph.glyph,
                   .face = face,
                   .isSlanted = span.isSlanted && !isJapanese,
                   .isThickened = span.isBold && isJapanese};
    piece.isUnderlined = span.isUnderlined;
    piece.isBold = span.isBold;
    if (character == ' ' || character == U'\u3000' || character == 0x200B) piece.kind = TextPiece::Space;
    // The advance is set to 0 after the letter spacing was added, so a soft hyphen takes no room
    // at all.
    if (character == 0xAD) piece.kind = TextPiece::SoftHyphen, piece.advance = 0;
    if (style.hasEqualDigits && character >= '0' && character <= '9') {
      const float width = Fonts::DigitWidth(face) * size + style.letterSpacing;
      // The digit is centred in the common width: without letter spacing, an advance of 12 in a
      // width of 20 moves it 4 to the right.
      piece.glyph.x += (width - piece.advance) / 2;
      piece.advance = width;
    }
    pieces.push_back(piece);
  }
}

void AddSprite(Pieces& pieces, const RichSpan& span) {
  const Sprite* sprite = FindTextSprite(span.sprite);
  // A sprite that isn't found leaves no piece and no gap.
  if (!sprite) return;
  const Vector2 size = sprite->Size();
  TextPiece piece;
  piece.kind = TextPiece::Sprite;
  piece.sprite = sprite;
  piece.glyph.size = span.size;
  piece.glyph.source = span.source;
  // As high as the letters, with its own proportions: 30 by 20 at size 40 becomes 60 wide. A
  // height of 0 would divide by zero, so it counts as square.
  piece.advance = span.size * (size.y > 0 ? size.x / size.y : 1);
  pieces.push_back(piece);
}

// Whether a line may end after each piece, from the characters on both sides.
void MarkBreaks(Pieces& pieces, std::size_t first, const std::vector<char32_t>& characters) {
  for (std::size_t i = first; i + 1 < pieces.size(); ++i) {
    // Such a piece keeps Never, as does the last one, which has no neighbour. Both vectors must
    // have the same length, since one index serves them.
    if (pieces[i].glyph.source == pieces[i + 1].glyph.source) continue;  // one character of several glyphs
    pieces[i].breakAfter = BreakBetween(characters[i], characters[i + 1]);
  }
}

Pieces TakeApart(std::string_view text, const TextStyle& style) {
  RichText rich;
  if (style.isRich)
    rich = ParseRichText(text, style.size, style.isBold);
  else if (!text.empty())
    rich = {std::string(text),
            {{.end = std::uint32_t(text.size()), .size = style.size, .isBold = style.isBold}}};

  Pieces pieces;
  const std::string_view plain = rich.plain;
  for (const RichSpan& span : rich.spans) {
    if (!span.sprite.empty()) {
      AddSprite(pieces, span);
      continue;
    }
    // The open run reaches from begin to place. Count stands for no font yet, so the first
    // character closes nothing.
    std::size_t begin = span.begin, place = begin;
    FontFace face = FontFace::Count;
    const auto finish = [&](std::size_t end) {
      // Empty runs occur, for example between two line breaks in a row, and must not reach the
      // shaper.
      if (end > begin) AddRun(pieces, rich, span, std::uint32_t(begin), std::uint32_t(end), face, style);
      begin = end;
    };
    while (place < span.end) {
      const std::size_t start = place;
      const char32_t character = NextCharacter(plain.substr(0, span.end), place);
      if (character == '\n') {
        // The run before the break is closed first to keep reading order, then begin skips the
        // break itself. "ab\ncd" gives the run "ab", a LineEnd with source 2 and a run from byte
        // 3.
        finish(start);
        begin = place;
        TextPiece end;
        end.kind = TextPiece::LineEnd;
        end.glyph.size = span.size;
        end.glyph.source = span.source + std::uint32_t(start - span.begin);
        pieces.push_back(end);
        continue;
      }
      const FontFace wanted = Fonts::FaceFor(character, span.isBold);
      // Must come before face changes: finish sees face by reference and would shape the old run
      // in the new font.
      if (wanted != face && face != FontFace::Count) finish(start);
      face = wanted;
    }
    finish(span.end);
  }

  std::vector<char32_t> characters;  // that each piece begins with
  for (const TextPiece& piece : pieces) {
    std::size_t place = piece.glyph.source;
    // Sources are bytes of the text with its marks, so the characters are read from there and not
    // from plain. A sprite has no letter and counts as U+FFFC, the object replacement character.
    characters.push_back(piece.kind == TextPiece::Sprite ? U'\uFFFC' : NextCharacter(text, place));
  }
  MarkBreaks(pieces, 0, characters);
  return pieces;
}

}  // namespace

const std::vector<TextPiece>& TextPieces(std::string_view text, const TextStyle& style) {
  constexpr std::size_t mostKept = 2000;
  static std::string key;  // kept for its memory
  key.assign(text);
  // The key holds just the style fields that TakeApart and its helpers read. Another field that
  // changes the pieces must be added here, or texts of different looks would share one entry.
  const float numbers[] = {style.size, style.letterSpacing};
  key.append(reinterpret_cast<const char*>(numbers), sizeof numbers);
  key += char('0' + style.isBold + 2 * style.hasEqualDigits + 4 * style.isRich);
  auto& kept = Kept();
  if (const auto place = kept.find(key); place != kept.end()) return place->second;
  // A full store is emptied whole, which destroys the vectors behind references given out earlier.
  if (kept.size() >= mostKept) kept.clear();
  return kept[key] = TakeApart(text, style);
}

TextPiece SinglePiece(char32_t character, const TextPiece& like) {
  TextPiece piece = like;
  piece.kind = TextPiece::Glyph;
  piece.glyph.face = like.isBold ? FontFace::Bold : FontFace::Medium;
  piece.glyph.isThickened = false;
  // Undoes the factor from AddRun, because the new glyph comes from a font that isn't scaled.
  if (like.glyph.face == FontFace::Japanese) piece.glyph.size /= JapaneseSize;
  const std::vector<ShapedGlyph>& shaped = Fonts::Shape(character == '-' ? "-" : "…", piece.glyph.face);
  if (shaped.empty()) return piece;
  piece.glyph.glyph = shaped[0].glyph;
  piece.glyph.x = piece.glyph.y = 0;
  piece.advance = shaped[0].advance * piece.glyph.size;
  return piece;
}

// Kept pieces hold sprite pointers, glyph numbers and colours, which would be stale after such a
// change.
void ForgetTexts() { Kept().clear(); }
