#pragma once
#include "engine/draw/model_file.h"

Model MakeBodyModel();  // her skin, with the skeleton
