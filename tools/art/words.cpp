#include "words.h"

bool IsColour(const std::string& word) {
  const size_t digits = word.size() - 1;
  return word.starts_with('#') && (digits == 3 || digits == 4 || digits == 6 || digits == 8) &&
         word.find_first_not_of("0123456789ABCDEFabcdef", 1) == word.npos;
}

Tint Tint::Darker(double part) const {
  Tint darker = *this;
  for (int& value : darker.rgb) value = std::lround(value * (1 - part));
  return darker;
}

std::string Tint::As(const std::string& kind) const {
  return Join(" ", kind, kind == "stop" ? "-color" : "", "=\"rgb(", rgb[0], ",", rgb[1], ",", rgb[2], ")\" ",
              kind, "-opacity=\"", opacity, "\"");
}

Words::Words(const std::string& text, const Palette& palette) : palette_(palette) {
  std::istringstream stream(text);
  for (std::string word; stream >> word;) words_.push_back(word);
}

double Words::Number(double otherwise) {
  if (AtEnd()) return otherwise;
  char* end = nullptr;
  const double value = std::strtod(words_[next_].c_str(), &end);
  if (*end) throw std::runtime_error("\"" + words_[next_] + "\" is not a number");
  next_++;
  return value;
}

Tint Words::Colour() {
  if (AtEnd()) throw std::runtime_error("a colour is missing");
  std::string word = words_[next_++];
  if (const auto named = palette_.find(word); named != palette_.end()) word = named->second;
  if (word.size() < 7 || !IsColour(word)) throw std::runtime_error("unknown colour \"" + word + "\"");
  Tint tint;
  for (int i = 0; i < 3; i++) tint.rgb[i] = std::stoi(word.substr(1 + 2 * i, 2), nullptr, 16);
  if (word.size() == 9) tint.opacity = std::stoi(word.substr(7), nullptr, 16) / 255.0;
  if (!AtEnd() && words_[next_].back() == '%') tint.opacity *= std::stod(words_[next_++]) / 100;
  return tint;
}
