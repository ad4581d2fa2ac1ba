/*
 * Adds up the score of an outfit piece by piece, as a total and by category. Add maps the kind of
 * piece to a category, books its power there and puts the share of styles that earn a bonus into a
 * category of its own. The slots in datas are indexed by the category's number, and one still
 * marked None counts as not there.
 */
#include "game/items/scoring/mission_score.h"

#include <algorithm>

#include "engine/base/math.h"

ScoreCategoryType ScoreDefine::GetScoreCategory(DressCategory category) {
  switch (category) {
    case DressCategory::Shirt:
      return ScoreCategoryType::Shirt;
    case DressCategory::Coat:
      return ScoreCategoryType::Coat;
    case DressCategory::Dress:
      return ScoreCategoryType::Dress;
    case DressCategory::Pants:
    // Trousers and skirts share one category, as do all accessories and all hair and makeup, so
    // their pieces add up in one entry.
    case DressCategory::Skirt:
      return ScoreCategoryType::Bottom;
    case DressCategory::Shoes:
      return ScoreCategoryType::Shoes;
    case DressCategory::Bag:
    case DressCategory::Earrings:
    case DressCategory::Necklace:
    case DressCategory::Ring:
    case DressCategory::Bracelet:
    case DressCategory::Shades:
      return ScoreCategoryType::Accessories;
    case DressCategory::HairColor:
    case DressCategory::HairStyle:
    case DressCategory::EyeColor:
    case DressCategory::SkinColor:
    case DressCategory::Lipstick:
    case DressCategory::EyeMakeup:
    case DressCategory::Blush:
    case DressCategory::Nails:
      return ScoreCategoryType::Hair_Makeup;
    default:
      return ScoreCategoryType::None;
  }
}

int ItemPowerData::TagPower(DressTag1 style) const {
  // A coefficient of 0.3 on a power of 124 gives 37.2 and so 37; without a row of styles the share
  // is 0.
  return tagConfig ? RoundToInt(tagConfig->Coefficient(style) * static_cast<float>(totalPower)) : 0;
}

const ScoreCategoryData* MissionScore::Find(ScoreCategoryType category) const {
  const auto index = static_cast<std::size_t>(category);
  const bool isThere = index < datas.size() && datas[index].scoreCategory != ScoreCategoryType::None;
  return isThere ? &datas[index] : nullptr;
}

ScoreCategoryData& MissionScore::Entry(ScoreCategoryType category) {
  // Marking the slot is what makes Find see it. at() throws for a category beyond the slots.
  ScoreCategoryData& entry = datas.at(static_cast<std::size_t>(category));
  entry.scoreCategory = category;
  return entry;
}

void MissionScore::Add(const ItemPowerData& item, const std::vector<DressTag1>& bonusTags) {
  totalScore += item.totalPower;
  const ScoreCategoryType category = ScoreDefine::GetScoreCategory(item.dressCategory);
  // A piece without a category has already counted in the total, but gets no entry and no bonus.
  if (category == ScoreCategoryType::None) return;
  ScoreCategoryData& entry = Entry(category);
  // Where several pieces share a category, the last one added stays here.
  entry.des = item.dressCategory;
  entry.score += item.totalPower;
  if (!item.tagConfig) return;
  // Going through the styles and not through bonusTags makes a tag that is listed twice count
  // once. A piece of power 100 with 0.6 for Trendy, when only Trendy earns a bonus, adds 100 to
  // its category, 60 to Bonus and 160 to the total.
  for (const DressTag1 style : AllStyles) {
    if (std::ranges::find(bonusTags, style) == bonusTags.end()) continue;
    const int power = item.TagPower(style);
    Entry(ScoreCategoryType::Bonus).score += power;
    totalScore += power;
  }
}
