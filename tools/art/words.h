#pragma once
// The words of one attribute of a frame: numbers first, then colours.
#include <sstream>

// Colours by name, as content/style/style.json lists them.
using Palette = std::map<std::string, std::string>;

template <class... Parts>
std::string Join(const Parts&... parts) {
  std::ostringstream text;
  (text << ... << parts);
  return text.str();
}

bool IsColour(const std::string& word);  // #RGB, #RRGGBB, either with an opacity behind it

struct Tint {
  std::array<int, 3> rgb;
  double opacity = 1;

  Tint Darker(double part) const;
  // As the attributes of a "fill", a "stroke" or a gradient's "stop".
  std::string As(const std::string& kind) const;
};

class Words {
 public:
  Words(const std::string& text, const Palette& palette);

  bool AtEnd() const { return next_ == words_.size(); }
  double Number(double otherwise = 0);
  // A name of the palette or #RRGGBB, and perhaps its opacity in per cent.
  Tint Colour();

 private:
  const Palette& palette_;
  std::vector<std::string> words_;
  size_t next_ = 0;
};
