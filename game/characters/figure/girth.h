#pragma once
#include "engine/draw/model_file.h"
#include "game/characters/figure/stand.h"

// How far her clothes stand off, without sleeves: hands must find her.
void MeasureGirth(Stature& stature, const std::vector<Model>& models);
