/*
 * Prints values into texts with placeholders, reads numbers back, and cuts, joins and searches
 * texts. FormatArguments finds each placeholder and hands its argument and pattern to ToText,
 * which passes numbers with a pattern on to Number. There Fixed rounds first, and AtLeast and
 * Grouped then work on the finished digits. ParseInt and ParseFloat share Parse, which writes its
 * result only when the whole text was a number.
 */
#include "engine/base/text.h"

#include <charconv>
#include <cmath>
#include <regex>
#include <stdexcept>

#include "engine/base/enumeration.h"

static bool IsDigit(char c) { return c >= '0' && c <= '9'; }

// Rounds before printing because to_chars takes an exact half to the even digit: 2.5 without
// decimals would become 2, while std::round makes it 3.
static std::string Fixed(double value, int decimals) {
  if (!std::isfinite(value)) return std::isnan(value) ? "NaN" : value > 0 ? "Infinity" : "-Infinity";
  const double scale = std::pow(10.0, decimals);
  // A larger one has no such decimals.
  if (std::abs(value) * scale < 9e15) value = std::round(value * scale) / scale;
  char buffer[400];
  std::string text(
      buffer, std::to_chars(buffer, buffer + sizeof buffer, value, std::chars_format::fixed, decimals).ptr);
  // A small negative value may round to zero: -0.001 with two decimals prints as -0.00, and loses
  // its sign here.
  if (text.starts_with('-') && text.find_first_not_of("-0.") == text.npos) text.erase(0, 1);
  return text;
}

static std::string Shortest(const FormatArgument& argument) {
  char buffer[64];
  const double value = argument.kind == FormatArgument::Float ? argument.single : argument.real;
  if (!std::isfinite(value)) return Fixed(value, 0);
  // A float must be printed as a float. Widened to double, 0.1f would come out as
  // 0.10000000149011612.
  const auto end = argument.kind == FormatArgument::Float
                       ? std::to_chars(buffer, buffer + sizeof buffer, argument.single)
                       : std::to_chars(buffer, buffer + sizeof buffer, argument.real);
  return std::string(buffer, end.ptr);
}

static std::string Grouped(std::string digits) {
  const std::size_t start = digits.starts_with('-');
  const std::size_t point = std::min(digits.find('.'), digits.size());
  // Goes from the point to the left, so an insertion never shifts a place still to be visited. In
  // -1234567.5 the point is at 8, commas go in at 5 and 2, and the result is -1,234,567.5. The
  // sign counts in start, so no comma follows it directly.
  for (std::size_t i = point; i > start + 3;) digits.insert(i -= 3, 1, ',');
  return digits;
}

// Puts the zeros between sign and digits and counts only what stands before the point: -7.5 with a
// count of 3 becomes -007.5. A count of -1 adds nothing.
static std::string AtLeast(std::string digits, int count) {
  const std::size_t start = digits.starts_with('-');
  const int have = static_cast<int>(std::min(digits.find('.'), digits.size()) - start);
  if (have < count) digits.insert(start, count - have, '0');
  return digits;
}

static std::string Number(const FormatArgument& argument, std::string_view pattern) {
  const bool whole = argument.kind == FormatArgument::Signed || argument.kind == FormatArgument::Unsigned;
  const double value = argument.kind == FormatArgument::Float      ? argument.single
                       : argument.kind == FormatArgument::Double   ? argument.real
                       : argument.kind == FormatArgument::Unsigned ? static_cast<double>(argument.natural)
                                                                   : static_cast<double>(argument.integer);
  // Whole numbers without decimals are printed from the integer itself, since a double holds them
  // exactly only up to 2 to the power of 53.
  const auto digits = [&](int decimals) {
    if (!whole || decimals > 0) return Fixed(value, decimals);
    return argument.kind == FormatArgument::Unsigned ? std::to_string(argument.natural)
                                                     : std::to_string(argument.integer);
  };
  // Setting this bit makes a letter lower case, so F2 equals f2. Digits and the point have it set
  // already and stay outside a to z. The pattern must not be empty, which ToText ensures.
  const char kind = pattern[0] | 32;
  if (kind >= 'a' && kind <= 'z') {
    // Stays -1 when no number follows the letter: f, n and p then take two decimals, d and x add
    // no zeros.
    int count = -1;
    std::from_chars(pattern.data() + 1, pattern.data() + pattern.size(), count);
    switch (kind) {
      case 'd':
        return AtLeast(digits(0), count);
      case 'f':
        return digits(count < 0 ? 2 : count);
      case 'n':
        return Grouped(digits(count < 0 ? 2 : count));
      case 'p':
        // The value is a fraction of one: 0.256 with p1 gives 25.6 %.
        return Fixed(value * 100, count < 0 ? 2 : count) + " %";
      case 'x': {
        char buffer[20];
        std::string hex(buffer, std::to_chars(buffer, buffer + sizeof buffer, argument.natural, 16).ptr);
        return AtLeast(std::move(hex), count);
      }
    }
    throw std::invalid_argument("unknown number pattern: " + std::string(pattern));
  }
  const std::size_t point = pattern.find('.');
  // The length of each side of the point is what counts. 00.0 asks for two digits and one decimal,
  // so 7.25 is rounded to 7.3 and filled up to 07.3.
  const int before = static_cast<int>(std::min(point, pattern.size()));
  const int decimals = point == pattern.npos ? 0 : static_cast<int>(pattern.size() - point) - 1;
  std::string text = AtLeast(digits(decimals), before);
  // A pattern that begins with the point drops the leading zero: .0 prints 0.5 as .5.
  if (before == 0 && text.starts_with("0.")) text.erase(0, 1);
  return text;
}

// Truth values, texts and enumerations ignore the pattern; only numbers use it.
static std::string ToText(const FormatArgument& argument, std::string_view pattern) {
  switch (argument.kind) {
    case FormatArgument::None:
      return {};
    case FormatArgument::Bool:
      return argument.integer ? "True" : "False";
    case FormatArgument::Text:
      return std::string(argument.text);
    case FormatArgument::Enumeration:
      return EnumName(argument.enumeration.names, argument.enumeration.value);
    default:
      break;
  }
  if (!pattern.empty()) return Number(argument, pattern);
  if (argument.kind == FormatArgument::Signed) return std::to_string(argument.integer);
  if (argument.kind == FormatArgument::Unsigned) return std::to_string(argument.natural);
  return Shortest(argument);
}

std::string FormatArguments(std::string_view text, const FormatArgument* arguments, int count) {
  std::string out;
  out.reserve(text.size() + 16 * count);
  for (std::size_t i = 0; i < text.size(); ++i) {
    const char c = text[i];
    if (c != '{' && c != '}') {
      out += c;
      continue;
    }
    // A doubled brace is tested first, so it never starts a placeholder.
    if (i + 1 < text.size() && text[i + 1] == c) {
      out += c;
      ++i;
      continue;
    }
    // A single closing brace gets no end, just like an opening one that is never closed. The index
    // then stays -1, and both throw below.
    const std::size_t end = c == '{' ? text.find('}', i) : text.npos;
    int index = -1;
    // Reading stops at the first character that is no digit, so 1:00 gives index 1 and the rest
    // remains for the pattern.
    if (end != text.npos) std::from_chars(text.data() + i + 1, text.data() + end, index);
    if (index < 0 || index >= count)
      throw std::invalid_argument("no argument for a placeholder in: " + std::string(text));
    const std::string_view inside = text.substr(i + 1, end - i - 1);
    const std::size_t colon = inside.find(':');
    out += ToText(arguments[index], colon == inside.npos ? "" : inside.substr(colon + 1));
    // Moves to the closing brace; the loop's own step then passes it.
    i = end;
  }
  return out;
}

std::string_view Trim(std::string_view text) {
  constexpr std::string_view space = " \t\r\n\v\f";
  const std::size_t first = text.find_first_not_of(space);
  return first == text.npos ? std::string_view()
                            : text.substr(first, text.find_last_not_of(space) - first + 1);
}

std::vector<std::string> Split(std::string_view text, char separator) {
  std::vector<std::string> parts;
  for (;;) {
    const std::size_t end = text.find(separator);
    // Without a further separator this takes the whole rest, even an empty one: "a," gives "a" and
    // "".
    parts.emplace_back(text.substr(0, end));
    if (end == text.npos) return parts;
    text.remove_prefix(end + 1);
  }
}

std::string Join(const std::vector<std::string>& parts, std::string_view separator) {
  std::string out;
  for (std::size_t i = 0; i < parts.size(); ++i) {
    if (i > 0) out += separator;
    out += parts[i];
  }
  return out;
}

std::string Replace(std::string_view text, std::string_view what, std::string_view with) {
  std::string out;
  // An empty text would be found at position 0 again and again without using up anything, and the
  // loop would not end.
  if (what.empty()) return std::string(text);
  for (;;) {
    const std::size_t at = text.find(what);
    out += text.substr(0, at);
    if (at == text.npos) return out;
    // The replacement goes straight to the output and is not searched again, so replacing a by aa
    // ends.
    out += with;
    text.remove_prefix(at + what.size());
  }
}

// Builds the expression anew at each call, and std::regex throws when it is malformed.
bool MatchesAnywhere(std::string_view text, const std::string& regularExpression) {
  return std::regex_search(text.begin(), text.end(), std::regex(regularExpression));
}

template <class T>
static bool Parse(std::string_view text, T& out, bool groups) {
  std::string plain(Trim(text));
  // Removes commas wherever they stand, without checking the size of the groups: 1,23 reads as
  // 123.
  if (groups) std::erase(plain, ',');
  // from_chars accepts no plus sign, so it is skipped here.
  const char* first = plain.data() + (plain.starts_with('+') ? 1 : 0);
  const char* last = plain.data() + plain.size();
  // Turns away empty texts, and words such as inf and nan, which from_chars would accept for
  // floating-point types.
  if (first == last || !(IsDigit(*first) || *first == '-' || *first == '.')) return false;
  T value{};
  const auto result = std::from_chars(first, last, value);
  // Fails on a number out of range and on anything left after it, such as the x in 12x.
  if (result.ec != std::errc() || result.ptr != last) return false;
  if constexpr (std::is_floating_point_v<T>)
    if (!std::isfinite(value)) return false;  // "-nan" is no number
  out = value;
  return true;
}
bool ParseInt(std::string_view text, std::int64_t& out, bool groups) { return Parse(text, out, groups); }
bool ParseFloat(std::string_view text, double& out, bool groups) { return Parse(text, out, groups); }
bool ParseFloat(std::string_view text, float& out, bool groups) { return Parse(text, out, groups); }
