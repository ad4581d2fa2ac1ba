// What each kind of clothing covers, on which layer. Two pieces that cover the same part on one layer can't be worn
// together: a dress takes the skirt off, a coat goes over both.
#pragma once
#include "engine/base/enumeration.h"
#include "game/core/tables/static_data.h"
#include "game/items/catalogue/dress_category.h"

ENUM(CoverLayer, int, None = 0, Surface = 1, Inner = 2, Middle = 3, Outer = 4, Extra = 5)
ENUM(CoverPart, int, None, Hair, Eyes, Ears, Neck, Chest, Waist, Hip, HandLeft, HandRight, WristRight, Hands,
     Feet)

struct DressCoverConfig : GameStaticData {  // by the name of its DressCategory
  std::vector<CoverLayer> layers;
  std::vector<CoverPart> parts;
  RECORD_OF(GameStaticData, layers, parts)
  bool Covers(CoverLayer layer, CoverPart part) const;
};

struct DressCoverConfigJson {
  Dict<std::string, DressCoverConfig> dressCoverConfig;
  RECORD(dressCoverConfig)
};

bool AreInConflict(const DressCoverConfig& a, const DressCoverConfig& b);
bool AreInConflict(DressCategory a, DressCategory b);

struct DressedParts {  // what clothes cover at a layer
  bool upper = false, lower = false, shoes = false;
  bool IsAll() const { return upper && lower && shoes; }
};
DressedParts PartsCovered(const std::vector<DressCategory>& worn, CoverLayer layer = CoverLayer::Middle);
