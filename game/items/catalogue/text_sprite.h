// Prices inside a text: the sprite of a currency and an amount, as marks of the text.
#pragma once
#include <string>
#include <vector>

#include "engine/base/math.h"
#include "engine/base/record.h"

struct TextSpriteConfig {
  bool colorEnable = false;  // else the amount has the text's own colour
  Color color;
  int count = 0;
  std::string name;        // the id of a currency, or of any other thing that has an icon
  int textureSizeAdd = 2;  // how much larger than the letters it is drawn
  RECORD(colorEnable, color, count, name, textureSizeAdd)

  std::string GetSpriteText() const;
  std::string GetPriceText() const;
};

struct TextSpriteHandle {
  static std::string GetPriceText(const std::vector<TextSpriteConfig>& parts);  // one beside the other
};
