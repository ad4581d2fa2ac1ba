/*
 * Decides which kinds of clothing get in each other's way and which parts of the body an outfit
 * covers, by table rows found under the name of the category. Both answers rest on Covers. A
 * category without a row conflicts with nothing and covers nothing.
 */
#include "game/characters/config/dress_cover.h"

#include <algorithm>

#include "engine/base/type_info.h"

REGISTER_TYPE(DressCoverConfig)
TABLE_HOLDER(DressCoverConfigJson)

static const DressCoverConfig* CoverOf(DressCategory category) {
  const auto& covers = StaticDataService<DressCoverConfigJson>::Instance().GameData.dressCoverConfig;
  return covers.Find(NameOf(category));
}

// Each listed layer goes with each listed part: Middle and Outer with Chest and Hip make four
// covered places.
bool DressCoverConfig::Covers(CoverLayer layer, CoverPart part) const {
  return std::ranges::count(layers, layer) > 0 && std::ranges::count(parts, part) > 0;
}

bool AreInConflict(const DressCoverConfig& a, const DressCoverConfig& b) {
  for (const CoverLayer layer : a.layers)
    for (const CoverPart part : a.parts)
      if (b.Covers(layer, part)) return true;
  return false;
}

bool AreInConflict(DressCategory a, DressCategory b) {
  const DressCoverConfig *first = CoverOf(a), *second = CoverOf(b);
  return first && second && AreInConflict(*first, *second);
}

DressedParts PartsCovered(const std::vector<DressCategory>& worn, CoverLayer layer) {
  DressedParts covered;
  for (const DressCategory category : worn) {
    const DressCoverConfig* cover = CoverOf(category);
    if (!cover) continue;
    covered.upper |= cover->Covers(layer, CoverPart::Chest);
    covered.lower |= cover->Covers(layer, CoverPart::Hip);
    covered.shoes |= cover->Covers(layer, CoverPart::Feet);
  }
  return covered;
}
