#pragma once
#include "game/items/catalogue/prop_category.h"

struct Sprite;

struct PropIconAsset {
  // The sign of a currency; null for a category that has none of its own.
  static const Sprite* GetCurrencySprite(PropCategory category);
};
