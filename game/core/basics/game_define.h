// The colours that code gives to labels and prices. Their values stand with the others of the style.
#pragma once
#include "engine/base/math.h"

struct GameDefine {
  static Color Color_Purple_1();
  static Color Color_Purple_2();
  static Color Color_Green_1();
  static Color Color_Green_2();
  static Color Color_Blue_1();
  static Color Color_Blue_2();
  static Color Color_Grey_1();
  static Color Color_Grey_2();
  static Color Color_Grey_3();
  static Color Color_PriceText_Grey();
  static Color Color_PriceText_Insufficient();
  static Color Color_Price_Normal();
  static Color Color_Price_Purple() { return Color_Purple_1(); }
  static Color Color_Price_Blue() { return Color_Blue_1(); }

  // For rich text. In spite of its name it marks a price that the player can't pay.
  static constexpr const char* string_PriceText_Sufficient = "#F4376C";
};
