#include "engine/draw/rich_text.h"

#include <algorithm>
#include <utility>

#include "engine/base/named_color.h"
#include "engine/base/text.h"
#include "engine/draw/vertex_2d.h"

namespace {

struct Looks {  // the marks that are open, innermost last
  std::vector<float> sizes;
  std::vector<std::uint32_t> colors;
  int bold = 0, slanted = 0, underlined = 0;
};

std::string_view WithoutQuotes(std::string_view text) {
  text = Trim(text);
  const bool isQuoted = text.size() >= 2 && (text[0] == '"' || text[0] == '\'') && text.back() == text[0];
  return isQuoted ? text.substr(1, text.size() - 2) : text;
}

bool OpenColor(std::string_view value, Looks& looks) {
  Color color;
  if (!Color::Parse(value, color) && !FindNamedColor(value, color)) return false;
  looks.colors.push_back(PackColor(color));
  return true;
}

bool OpenSize(std::string_view value, Looks& looks) {
  if (value.empty()) return false;
  const float current = looks.sizes.back(), whole = looks.sizes.front();
  const bool isPercentage = value.back() == '%', isStep = value[0] == '+' || value[0] == '-';
  float number;
  if (!ParseFloat(isPercentage ? value.substr(0, value.size() - 1) : value, number)) return false;
  looks.sizes.push_back(std::max(1.0f, isPercentage ? whole * number / 100
                                       : isStep     ? current + number
                                                    : number));
  return true;
}

// "sprite="sheet" name="coin"" and "sprite name="coin"" both give a name; the sheet stands before it.
std::string SpriteName(std::string_view mark) {
  const std::size_t name = mark.find("name=");
  if (name == mark.npos) return {};
  std::string_view sheet = mark.substr(6, name - 6);
  sheet = sheet.starts_with('=') ? WithoutQuotes(sheet.substr(1)) : std::string_view();
  const std::string_view word = WithoutQuotes(mark.substr(name + 5));
  return sheet.empty() ? std::string(word) : std::string(sheet) + '/' + std::string(word);
}

bool Close(std::string_view name, Looks& looks) {
  const auto drop = [](int& count) { return count > 0 && count--; };
  if (name == "b") return drop(looks.bold);
  if (name == "i") return drop(looks.slanted);
  if (name == "u") return drop(looks.underlined);
  if (name == "color" && looks.colors.size() > 1) return looks.colors.pop_back(), true;
  if (name == "size" && looks.sizes.size() > 1) return looks.sizes.pop_back(), true;
  return false;
}

bool Open(std::string_view mark, Looks& looks) {
  if (mark == "b") return ++looks.bold;
  if (mark == "i") return ++looks.slanted;
  if (mark == "u") return ++looks.underlined;
  if (mark.starts_with("color=")) return OpenColor(WithoutQuotes(mark.substr(6)), looks);
  if (mark.starts_with("size=")) return OpenSize(WithoutQuotes(mark.substr(5)), looks);
  return false;
}

}  // namespace

RichText ParseRichText(std::string_view text, float size, bool isBold) {
  constexpr std::string_view objectCharacter = "\uFFFC";
  RichText result;
  Looks looks{.sizes = {size}, .colors = {0}, .bold = isBold};
  const auto add = [&](std::string_view plain, std::size_t source, std::string sprite = {}) {
    if (plain.empty()) return;
    const auto begin = std::uint32_t(result.plain.size());
    result.plain += plain;
    result.spans.push_back({begin, std::uint32_t(result.plain.size()), std::uint32_t(source),
                            looks.sizes.back(), looks.colors.back(), looks.bold > 0, looks.slanted > 0,
                            looks.underlined > 0, std::move(sprite)});
  };
  std::size_t written = 0, place = 0;  // what lies between them belongs to the current look
  while ((place = text.find('<', place)) != text.npos) {
    const std::size_t end = text.find('>', place);
    if (end == text.npos) break;
    const std::string_view mark = text.substr(place + 1, end - place - 1);
    const Looks before = looks;
    const std::string sprite = mark.starts_with("sprite") ? SpriteName(mark) : std::string();
    const bool isKnown = mark == "br" || !sprite.empty() ||
                         (mark.starts_with('/') ? Close(mark.substr(1), looks) : Open(mark, looks));
    if (!isKnown) {
      ++place;
      continue;
    }
    const Looks after = std::exchange(looks, before);
    add(text.substr(written, place - written), written);
    looks = after;
    if (mark == "br") add("\n", place);
    if (!sprite.empty()) add(objectCharacter, place, sprite);
    written = place = end + 1;
  }
  add(text.substr(written), written);
  return result;
}
