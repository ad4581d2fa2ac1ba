// Paints the fur of an animal where it lies on it. Its alpha says how long the hair is, as fur is drawn: none at a half.
#pragma once
#include "tools/pets/animal.h"

constexpr int coatSize = 1024;  // of the picture, in pixels
Picture PaintCoat(const std::vector<FurPart>& parts, const Eye& eye, const Words& colours);
