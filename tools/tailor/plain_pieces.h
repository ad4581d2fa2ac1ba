// What is made without an icon of its own: underwear, and jewels, whose icons are drawn. A jewel takes its shape and colours from
// that drawing.
#pragma once
#include <string>
#include <vector>

#include "tools/tailor/table/description.h"

std::vector<Description> PlainPieces(const std::string& content);
