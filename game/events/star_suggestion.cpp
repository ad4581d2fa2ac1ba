/*
 * Picks a piece of clothing to upgrade from those she owns. Both entries gather candidates with
 * OwnedPieces, narrow them by kind or star, and leave the draw to PickFrom, which is random but
 * prefers what she can pay for.
 */
#include "game/events/star_suggestion.h"

#include <algorithm>

#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/basics/random_tool.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_define.h"
#include "game/items/inventory/prop_bag_data.h"

using Pieces = std::vector<const PropBagData*>;

// Both the collection and the piece have to be gained, and `dress` is tested before its type is
// read. The callers rely on that and use `dress` unchecked.
static Pieces OwnedPieces(std::initializer_list<WardrobeCollectionType> tabs) {
  Pieces pieces;
  for (const WardrobeCollectionType tab : tabs)
    for (const WardrobeCollection* collection :
         GameEntry::GetModule<GameWardrobeModule>().Collections().Of(tab))
      for (const PropBagData* piece : collection->pieces)
        if (collection->IsGained() && piece->IsGained() && piece->dress &&
            IsUpgradeEnable(piece->dress->clothesType))
          pieces.push_back(piece);
  return pieces;
}

// One that she can pay for now, if there is any.
static const PropBagData* PickFrom(const Pieces& pieces) {
  Pieces payable;
  std::ranges::copy_if(pieces, std::back_inserter(payable),
                       [](const auto* piece) { return StarUp::CanPay(*piece); });
  // If she can pay for none, the draw is among all of them, so a piece is still suggested.
  return ListUtil::GetRandomItem(payable.empty() ? pieces : payable);
}

const PropBagData* StarSuggestion::For(DressCategory kind, int stars) {
  using enum WardrobeCollectionType;
  Pieces pieces = OwnedPieces({Basic, Events, Premium});
  // None stands for no filter, not for a kind of its own.
  if (kind != DressCategory::None)
    std::erase_if(pieces, [kind](const PropBagData* piece) { return piece->dress->clothesType != kind; });
  // For 4 stars it looks among pieces with 3, then 2, then 1. The nearest star comes before the
  // price: a piece with 3 that she can't pay for yet wins over a payable one with 2. With `stars`
  // at 1 the loop doesn't run, and the answer is null.
  for (int star = stars - 1; star >= 1; --star) {
    Pieces fitting;
    std::ranges::copy_if(pieces, std::back_inserter(fitting),
                         [star](const auto* piece) { return piece->Star() == star; });
    if (!fitting.empty()) return PickFrom(fitting);
  }
  return nullptr;
}

const PropBagData* StarSuggestion::ForAny() {
  Pieces pieces = OwnedPieces({WardrobeCollectionType::Basic});
  // A piece with all its stars has no next one to suggest.
  std::erase_if(pieces, [](const PropBagData* piece) { return piece->Star() >= WardrobeDefine::MaxStar(); });
  return PickFrom(pieces);
}
