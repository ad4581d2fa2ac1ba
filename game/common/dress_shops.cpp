/*
 * Answers questions about a piece by asking the registered shops in turn: whether one sells it
 * now, gives it away or can show its popup, and how the dress-up should list it. CollectionsOf
 * stands apart and reads rewards instead.
 */
#include "game/common/dress_shops.h"

#include <algorithm>

#include "game/core/start/unowned.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/prop_bag_data.h"

// The initialiser does the work by adding the entry; its value only gives it a place to run.
static const bool isAsked = Registry<Unowned>::Add(
    {"dress shops", [] { return PlaceConfig::Without<DressShop>(&PlaceConfig::pieces); }});

bool DressShops::IsActiveShopItem(std::string_view id) {
  return std::ranges::any_of(Registry<DressShop>::All(),
                             [id](const DressShop& shop) { return shop.isActive(id); });
}

bool DressShops::IsWon(std::string_view id) {
  return std::ranges::any_of(Registry<DressShop>::All(),
                             [id](const DressShop& shop) { return shop.isGiving && shop.isActive(id); });
}

bool DressShops::ShowPopup(std::string_view id) {
  // Stops at the first shop that returns true, so those after it open nothing.
  return std::ranges::any_of(Registry<DressShop>::All(),
                             [id](const DressShop& shop) { return shop.showPopup(id); });
}

// kind selects which flag of DressShop must be set. A piece that she has already counts as sold by
// nobody.
static bool IsSoldBy(bool DressShop::*kind, const PropBagData& piece) {
  if (piece.IsGained()) return false;
  return std::ranges::any_of(Registry<DressShop>::All(), [&](const DressShop& shop) {
    return shop.*kind && shop.isActive(piece.ConfigId());
  });
}
bool DressShops::HideInDressScene(const PropBagData& piece) {
  return IsSoldBy(&DressShop::isHidingPieces, piece);
}
bool DressShops::ListFirst(const PropBagData& piece) { return IsSoldBy(&DressShop::isListedFirst, piece); }
bool DressShops::IsInDressup(const PropBagData& piece) {
  // Being listed first or by wish outweighs a shop that hides the piece.
  return ListFirst(piece) || IsSoldBy(&DressShop::isListedIfWished, piece) ||
         (IsActiveShopItem(piece.ConfigId()) && !HideInDressScene(piece));
}

std::vector<std::string> DressShops::CollectionsOf(const RewardList& rewards) {
  std::vector<std::string> collections;
  for (const Ref<GameReward>& reward : rewards) {
    const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(reward->propConfig());
    if (!dress || dress->collectionId.empty()) continue;
    // Keeps the order of the rewards: collections A, B, A give A, B.
    if (std::ranges::find(collections, dress->collectionId) == collections.end())
      collections.push_back(dress->collectionId);
  }
  return collections;
}
