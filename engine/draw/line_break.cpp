#include "engine/draw/line_break.h"

#include <string_view>

using namespace std::string_view_literals;

static bool IsOneOf(char32_t character, std::u32string_view list) {
  return list.find(character) != list.npos;
}

static bool IsHiragana(char32_t c) { return c >= 0x3041 && c <= 0x309F; }

bool IsJapanese(char32_t c) {
  return (c >= 0x3000 && c <= 0x30FF) || (c >= 0x3400 && c <= 0x9FFF) || (c >= 0xF900 && c <= 0xFAFF) ||
         (c >= 0xFF00 && c <= 0xFFEF);
}

static bool IsDigit(char32_t c) { return c >= '0' && c <= '9'; }
static bool IsLetter(char32_t c) {
  return (c >= 'a' && c <= 'z') || (c >= 'A' && c <= 'Z') || (c >= 0xC0 && c < 0x250);
}

LineBreak BreakBetween(char32_t before, char32_t after) {
  constexpr auto neverFirst =
      U"、。，．・：；？！ー」』】〉》）｝］々ゝゞヽヾ〜…‥"
      U"ぁぃぅぇぉっゃゅょゎァィゥェォッャュョヮヵヶ?!,.:;)%"sv;
  constexpr auto neverLast = U"「『【〈《（｛［("sv;
  constexpr auto endsPhrase = U"、。，．？！」』】〉》）　"sv;
  constexpr auto noBreakSpaces = U"\u00A0\u202F\u2060"sv;
  constexpr char32_t emptySpace = 0x200B, softHyphen = 0xAD;

  if (IsOneOf(before, noBreakSpaces) || IsOneOf(after, noBreakSpaces) || after == ' ')
    return LineBreak::Never;
  if (before == ' ' || before == emptySpace) return LineBreak::Good;
  if (before == softHyphen) return LineBreak::Allowed;
  if ((before == '-' || before == U'–' || before == U'—') && IsLetter(after)) return LineBreak::Good;
  if (!IsJapanese(before) && !IsJapanese(after)) return LineBreak::Never;

  if (IsOneOf(after, neverFirst) || IsOneOf(before, neverLast)) return LineBreak::Never;
  if (IsDigit(before)) return LineBreak::Never;  // a number stays with what it counts
  // Particles and endings are written in hiragana, and what follows them begins a phrase.
  const bool beginsPhrase = IsOneOf(before, endsPhrase) || (IsHiragana(before) && !IsHiragana(after));
  return beginsPhrase ? LineBreak::Good : LineBreak::Allowed;
}
