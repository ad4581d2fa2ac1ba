// The signs of a piece, each with its name: colour, themes, styles. They are what missions ask for.
#pragma once
#include <vector>

#include "engine/base/ref.h"

class SceneObject;
struct PropItemConfig_Dress;

// Fills five copies of the part Chip; a piece without that sign hides its chip.
void ShowSigns(const std::vector<Ref<SceneObject>>& chips, const PropItemConfig_Dress& dress);
