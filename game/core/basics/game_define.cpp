/*
 * Looks the colours up by name in the style. Nothing is kept between calls, so each one asks the
 * style anew.
 */
#include "game/core/basics/game_define.h"

#include "engine/base/named_color.h"

static Color Named(std::string_view name) {
  Color color;  // white when the style lacks it
  FindNamedColor(name, color);
  return color;
}

// Color_Price_Purple and Color_Price_Blue are answered by the first purple and the first blue, so
// a change to "purple1" or "blue1" recolours those prices too.
Color GameDefine::Color_Purple_1() { return Named("purple1"); }
Color GameDefine::Color_Purple_2() { return Named("purple2"); }
Color GameDefine::Color_Green_1() { return Named("green1"); }
Color GameDefine::Color_Green_2() { return Named("green2"); }
Color GameDefine::Color_Blue_1() { return Named("blue1"); }
Color GameDefine::Color_Blue_2() { return Named("blue2"); }
Color GameDefine::Color_Grey_1() { return Named("grey1"); }
Color GameDefine::Color_Grey_2() { return Named("grey2"); }
Color GameDefine::Color_Grey_3() { return Named("grey3"); }
Color GameDefine::Color_PriceText_Grey() { return Named("priceGrey"); }
Color GameDefine::Color_PriceText_Insufficient() { return Named("priceInsufficient"); }
// The normal price has no entry of its own and shares the style's "white".
Color GameDefine::Color_Price_Normal() { return Named("white"); }
