// How much a piece is worth: the tables of powers, by kind of piece and by its styles.
#pragma once
#include "game/core/tables/static_data.h"
#include "game/items/catalogue/dress_category.h"
#include "game/items/catalogue/dress_traits.h"

struct ItemPowerConfig : GameStaticData {
  DressCategory category = DressCategory::None;
  int defaultPower = 0;
  float starCoeff1 = 0, starCoeff2 = 0, starCoeff3 = 0, starCoeff4 = 0, starCoeff5 = 0, starCoeff6 = 0,
        starCoeff7 = 0, starCoeff8 = 0;
  RECORD_OF(GameStaticData, category, defaultPower, starCoeff1, starCoeff2, starCoeff3, starCoeff4,
            starCoeff5, starCoeff6, starCoeff7, starCoeff8)
};
struct ItemPowerConfigJson {
  Dict<std::string, ItemPowerConfig> itemPowerConfig;
  RECORD(itemPowerConfig)
};

// For pieces with these two styles, in this order: how much of their power counts for each style.
struct ItemPowerTagConfig : GameStaticData {
  DressTag1 tag1 = DressTag1::None, tag2 = DressTag1::None;
  float trendy = 0, simple = 0, fresh = 0, cute = 0, sexy = 0;
  RECORD_OF(GameStaticData, tag1, tag2, trendy, simple, fresh, cute, sexy)

  float Coefficient(DressTag1 style) const;
};
struct ItemPowerTagConfigJson {
  Dict<std::string, ItemPowerTagConfig> itemPowerTagConfig;
  RECORD(itemPowerTagConfig)
};
