// StarSuggestion: a piece whose next star a task asks for, so that its button "Go" leads right to it. Null when she has none.
#pragma once
#include "game/items/catalogue/dress_category.h"

class PropBagData;

struct StarSuggestion {
  // One that the next upgrade brings to so many stars; failing that, the nearest below. None: of any kind.
  static const PropBagData* For(DressCategory kind, int stars);
  static const PropBagData* ForAny();  // of the collections that everybody can get
};
