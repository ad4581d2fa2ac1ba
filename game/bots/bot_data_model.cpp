/*
 * Holds the pieces that rivals can wear, and the three combinations of kinds that make an outfit.
 * Initialize() filters the items, stores them in one vector and builds two indexes over it: places
 * by kind and place by id. Both indexes hold places in that vector, so they are cleared and filled
 * together with it.
 */
#include "game/bots/bot_data_model.h"

using enum DressCategory;

// Coat is left out here because it goes only with a shirt, not with a dress.
static constexpr BotKinds additions = KindsOf(Bag, Earrings, Necklace, Ring, Bracelet, Shades, HairColor,
                                              EyeColor, SkinColor, Lipstick, EyeMakeup, Blush, Nails);
const std::array<BotCombination, 3> botCombinations{
    {{"Combination_Dress", KindsOf(Dress, Shoes, HairStyle), additions},
     {"Combination_Skirt", KindsOf(Shirt, Skirt, Shoes, HairStyle), additions | KindsOf(Coat)},
     {"Combination_Pants", KindsOf(Shirt, Pants, Shoes, HairStyle), additions | KindsOf(Coat)}}};

bool BotDataModel::Initialize(std::vector<BotItem> items) {
  items_.clear();
  places_.clear();
  for (std::vector<int>& places : byKind_) places.clear();
  items_.reserve(items.size());  // the index below reads their ids where they are
  for (BotItem& item : items) {
    const auto kind = std::ranges::find(botKinds, item.category);
    if (kind == botKinds.end() || item.powers.empty() || item.powers.front() < 1) continue;
    // The first item with an id wins. The check comes before the move, which would leave item.id
    // unusable.
    if (places_.contains(item.id)) {
      LogUtil::LogWarning(this, "InitItemInfos", "item [" + item.id + "]: already exists");
      continue;
    }
    item.kind = static_cast<int>(kind - botKinds.begin());
    const int place = static_cast<int>(items_.size());
    byKind_[item.kind].push_back(place);
    items_.push_back(std::move(item));
    // The key is a view, so it must point at the id stored in items_ and not at the one moved
    // from.
    places_[items_.back().id] = place;
  }
  if (items_.empty()) LogUtil::LogWarning(this, "InitItemInfos", "items configuration is null");
  return !items_.empty();
}

int BotDataModel::Find(std::string_view id) const {
  const auto found = places_.find(id);
  return found == places_.end() ? -1 : found->second;
}
