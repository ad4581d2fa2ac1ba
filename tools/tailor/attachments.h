// Models that hang on a bone of their own: wings, and the tags of what isn't bought yet. They are made around that bone.
#pragma once
#include "engine/draw/model_file.h"

Model MakeWing(bool isLeft);
Model MakePhone();
Model MakePriceTag(float size);
