// What tells one piece of clothing from another: its colour, its styles and its themes.
#pragma once
#include "engine/base/enumeration.h"

ENUM(DressColor, int, None = 0, Black = 1, Blue = 2, Brown = 3, Gold = 4, Green = 5, Grey = 6, Orange = 7,
     Pink = 8, Purple = 9, Red = 10, Silver = 11, White = 12, Yellow = 13, Burgundy = 14, Copper = 15,
     Coral = 16, Cream = 17, Lavender = 18, Rose = 19, Turquoise = 20, Multicolor = 99)

// Styles: missions give a bonus for them.
ENUM(DressTag1, int, None = 0, Trendy = 1, Simple = 2, Fresh = 3, Cute = 4, Sexy = 5)
constexpr DressTag1 AllStyles[] = {DressTag1::Trendy, DressTag1::Simple, DressTag1::Fresh, DressTag1::Cute,
                                   DressTag1::Sexy};

// Themes: missions require them.
ENUM(DressTag2, int, None = 0, Romantic = 1, Glam = 2, Sparkle = 3, Street = 4, Casual = 5, Party = 6,
     Denim = 7, Sporty = 8, Elegant = 9, Designer = 10, Fantasy = 11)
