#include "game/dressup/lists/dressup_lists.h"

#include <algorithm>
#include <tuple>

#include "engine/base/random.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"

using Pieces = std::vector<const DressupPiece*>;
constexpr std::size_t mostRecommended = 8, halfOfThem = 4;

bool DressupPiece::IsOwned() const { return bag->IsGained(); }

// Pieces of a collection show once the player has the collection.
static bool IsOffered(const PropItemConfig_Dress& dress, const PropBagData& bag) {
  if (bag.IsGained()) return true;
  if (!PriceOf(dress)) return false;
  return dress.collectionId.empty() || GameEntry::PropManager().GetItemCount(dress.collectionId) > 0;
}

DressupLists::DressupLists(const DressupOrder& order)
    : requirements_(order.requirements), recommends_(!order.isHerself) {
  for (const DressCategory category : AllOf<DressCategory>()) {
    for (PropBagData* bag : GameEntry::PropManager().GetDressBagData(category)) {
      if (!IsOffered(*bag->dress, *bag)) continue;
      DressupPiece piece{.dress = bag->dress, .bag = bag};
      for (const RequirementConfig& wish : requirements_) {
        const bool isFit = wish.IsFit(*bag->dress);
        piece.fits.push_back(isFit);
        if (!isFit) continue;
        ++piece.wishes;
        piece.conditions += wish.ConditionCount();
        piece.fitsItsKind |= wish.category == category;
      }
      for (const DressTag1 tag : order.bonusTags) piece.bonus += bag->dress->IsFitBonus({tag});
      pieces_[category].push_back(std::move(piece));
    }
  }
}

static void Remove(Pieces& from, const Pieces& what) {
  std::erase_if(from,
                [&](const DressupPiece* piece) { return std::ranges::find(what, piece) != what.end(); });
}

DressupLists::Sections DressupLists::Of(DressCategory category) {
  Sections sections;
  Pieces all;
  for (const DressupPiece& piece : pieces_[category]) all.push_back(&piece);
  if (recommends_ && IsDressRecommend(category)) {
    sections.recommended = Recommend(all, category);
  } else if (recommends_ && IsMakeupRecommend(category)) {
    if (!looks_.contains(category)) looks_[category] = DrawLooks(all);
    sections.recommended = looks_[category];
  }
  Remove(all, sections.recommended);
  std::ranges::stable_sort(all, {}, [](const DressupPiece* piece) {
    return std::tuple(-piece->bag->Star(), -piece->wishes, -piece->bonus, -piece->dress->UIIndex);
  });
  for (const DressupPiece* piece : all)
    (piece->IsOwned() ? sections.owned : sections.forSale).push_back(piece);
  return sections;
}

// Each wish in turn names its best piece. The last place is kept for something to buy.
Pieces DressupLists::Recommend(Pieces all, DressCategory category) const {
  std::ranges::stable_sort(all, {}, [](const DressupPiece* piece) {
    return std::tuple(-int(piece->fitsItsKind), -piece->wishes, -piece->conditions,
                      -(piece->bonus + piece->bag->Star() * 10), -int(piece->dress->rarity));
  });
  // When the kind itself is the only wish, all of it fits: that recommends nothing.
  const bool isWholeKind = requirements_.size() == 1 && requirements_[0].ConditionCount() == 1 &&
                           requirements_[0].category == category;
  const bool isForced =
      std::ranges::any_of(requirements_, [&](auto& wish) { return wish.category == category; });
  std::vector<Pieces> candidates(requirements_.size());
  for (const DressupPiece* piece : all)
    for (std::size_t i = 0; i < candidates.size(); ++i)
      if (piece->fits[i] && (piece->wishes > int(isWholeKind) || piece->bonus > 0) &&
          (!isForced || piece->fitsItsKind))
        candidates[i].push_back(piece);

  Pieces chosen;
  bool hasOneToBuy = false;
  for (std::size_t left = 1; left > 0 && chosen.size() < mostRecommended;) {
    left = 0;
    for (Pieces& list : candidates) {
      while (!list.empty() && chosen.size() < mostRecommended) {
        const DressupPiece* piece = list.front();
        list.erase(list.begin());
        const bool isLastPlace = chosen.size() + 1 == mostRecommended;
        if (std::ranges::find(chosen, piece) != chosen.end()) continue;
        if (piece->IsOwned() && isLastPlace && !hasOneToBuy) continue;
        chosen.push_back(piece);
        hasOneToBuy |= !piece->IsOwned();
        break;
      }
      left += list.size();
    }
  }
  std::ranges::stable_sort(chosen, {}, [](const DressupPiece* piece) { return !piece->IsOwned(); });
  return chosen;
}

// Hair and makeup fit no wish: a few that she has and a few that she doesn't, drawn once.
Pieces DressupLists::DrawLooks(const Pieces& all) const {
  Pieces owned, others;
  for (const DressupPiece* piece : all) (piece->IsOwned() ? owned : others).push_back(piece);
  const auto draw = [](Pieces& from, std::size_t count, Pieces& to) {
    for (; count > 0 && !from.empty(); --count) {
      const auto place = from.begin() + GameRandom().Range(0, int(from.size()));
      to.push_back(*place);
      from.erase(place);
    }
  };
  const std::size_t toBuy = std::min(
      others.size(), std::max(halfOfThem, mostRecommended - std::min(owned.size(), mostRecommended)));
  Pieces drawn;
  draw(owned, mostRecommended - toBuy, drawn);
  draw(others, toBuy, drawn);
  return drawn;
}
