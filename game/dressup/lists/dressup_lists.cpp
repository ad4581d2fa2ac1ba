/*
 * Decides which pieces of a category the dress-up shows, and splits them into recommended, owned
 * and for sale. Offer turns a bag entry into a DressupPiece or refuses it, and PiecesOf keeps the
 * results for each category. Of ranks them, with Recommend for clothes and DrawLooks for hair and
 * makeup, and Best searches the same store. The sections hold pointers into that store, so they
 * are good only as long as this object lives. A discount set on the way is taken back in the
 * destructor.
 */
#include "game/dressup/lists/dressup_lists.h"

#include <algorithm>
#include <tuple>

#include "engine/base/random.h"
#include "game/characters/config/avatar_config.h"
#include "game/common/asset_moments.h"
#include "game/common/dress_shops.h"
#include "game/common/dressup_switches.h"
#include "game/common/level/stylist_xp_control.h"
#include "game/common/wardrobe/game_wardrobe_module.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/dressup/dressup_save_data.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/services/experiments/s43_ab_test.h"

using Pieces = DressupLists::Pieces;
constexpr std::size_t mostRecommended = 8;

// A lent piece counts as hers everywhere in these lists: it stands among the owned and is never
// marked as on sale.
bool DressupPiece::IsOwned() const { return isLent || bag->IsGained(); }
// Two stars, three wishes and a bonus of 1 make 231, so a star outweighs wishes as long as they
// are fewer than ten.
int DressupPiece::Power() const { return bag->Star() * 100 + wishes * 10 + bonus; }

// Pieces of a collection show once the player has the collection; those of an event are sold when it is over.
static bool IsOffered(const PropBagData& bag, const WardrobeCollection* collection) {
  if (bag.IsGained()) return true;
  if (!PriceOf(*bag.dress) || DressShops::HideInDressScene(bag)) return false;
  // A piece that names a collection which wasn't found is not offered; only one that names none
  // is.
  if (!collection) return bag.dress->collectionId.empty();
  if (!collection->ShowsInDressup()) return false;
  return !collection->event || collection->event->Status() >= CollectionEventStatus::Sale;
}

// Under the clock also what she could only have later is sold, if it is on her phone.
static bool IsLockedForSale(const PropBagData& bag, const WardrobeCollection* collection) {
  // This is only for pieces of a collection that she lacks and that belongs to no event. Pieces
  // without a collection are left to IsOffered.
  if (bag.IsGained() || !collection || collection->IsGained() || collection->config->IsEvent() ||
      collection->config->displayType == CollectionDisplayType::ForceHide ||
      DressShops::HideInDressScene(bag))
    return false;
  const std::optional<Price> price = PriceOf(*bag.dress);
  return price && (price->currency == PropID::SoftCurrency || price->currency == PropID::HardCurrency) &&
         AssetMoments::IsPieceHere(bag.dress->id);
}

DressupLists::DressupLists(const DressupOrder& order) : order_(order) {
  isFantasy_ = std::ranges::any_of(order.requirements, [](const RequirementConfig& wish) {
    return wish.tag == DressTag2::Fantasy || wish.tag2 == DressTag2::Fantasy;
  });
  const AvatarConfig* client = order.role && !order.isHerself ? FindAvatar(order.role->Person()) : nullptr;
  // Offer leaves out the piece with this id, so a client isn't offered the style that she has
  // already. It stays empty when the player dresses herself.
  if (client) ownStyle_ = client->style;
}

std::optional<DressupPiece> DressupLists::Offer(PropBagData& bag) const {
  const PropItemConfig_Dress& dress = *bag.dress;
  if (!ownStyle_.empty() && dress.id == ownStyle_) return std::nullopt;
  if (!order_.collection.empty() && dress.collectionId != order_.collection) return std::nullopt;
  const WardrobeCollection* collection =
      GameEntry::GetModule<GameWardrobeModule>().Collections().Find(dress.collectionId);
  const bool isLent = !bag.IsGained() && !order_.lent.empty() && dress.collectionId == order_.lent;
  // In an order for one collection all of its pieces count as offered, whatever their price or
  // state.
  const bool isOffered = GameDebugDressup::SortByID || isLent || !order_.collection.empty() ||
                         IsOffered(bag, collection) ||
                         (order_.sellsLocked && IsLockedForSale(bag, collection));
  // What is neither offered nor a prize comes from elsewhere, and goes on only if DressShops lists
  // it in the dress-up. Of these, what isn't won somewhere counts as in a pack and waits for the
  // player's level.
  const std::string* giver = bag.IsGained() || isLent ? nullptr : order_.prizes.Find(dress.id);
  const bool isElsewhere = !isOffered && !giver;
  if (isElsewhere && !DressShops::IsInDressup(bag)) return std::nullopt;
  DressupPiece piece{.dress = &dress, .bag = &bag, .giver = giver ? *giver : "", .isLent = isLent};
  piece.isInPack = isElsewhere && !DressShops::IsWon(dress.id);
  if (piece.isInPack &&
      GameEntry::GetModule<StylistXpControl>().Level() < S43_ABTest::GetIAPOfferUnlockLevel())
    return std::nullopt;
  const std::optional<Price> price = PriceOf(dress.lockId);
  piece.isForRubies =
      !piece.IsOwned() && !piece.isInPack && price && price->currency == PropID::ContestCurrency;
  if (const int* round = order_.resting.Find(dress.id)) piece.wornInRound = *round;
  if (collection)
    piece.collectionIndex = GameEntry::GetModule<GamePropManager>().GetSaveIndex(collection->config->id);
  piece.isOnSale = collection && collection->event && !piece.IsOwned() &&
                   collection->event->Status() == CollectionEventStatus::Sale;
  piece.isFirst = DressShops::ListFirst(bag) || (isFantasy_ && dress.Contains(DressTag2::Fantasy)) ||
                  (!order_.theme.empty() && dress.collectionId == order_.theme);
  for (const RequirementConfig& wish : order_.requirements) {
    const bool isFit = wish.IsFit(dress);
    // There is one entry for each wish, in the order of the requirements, because Recommend looks
    // them up by index. So it is added before a wish that doesn't fit is skipped.
    piece.fits.push_back(isFit);
    if (!isFit) continue;
    ++piece.wishes;
    // A wish without conditions still counts as one: two fitting wishes with three and no
    // conditions give 4.
    piece.conditions += std::max(1, wish.ConditionCount());
    piece.fitsItsKind |= wish.category == dress.clothesType;
  }
  // What has no price of its own, and nobody asks for.
  if (!isOffered && !piece.isFirst && piece.wishes == 0) return std::nullopt;
  // Each tag is asked alone, so that a piece which fits two of them gains from both.
  for (const DressTag1 tag : order_.bonusTags) piece.bonus += dress.IsFitBonus({tag});
  return piece;
}

const std::vector<DressupPiece>& DressupLists::PiecesOf(DressCategory category) {
  // The list is filled at the first call only, and never again, because sections and discounts
  // keep pointers to its elements. A category that the order goes without gets an empty list.
  const auto [entry, isNew] = pieces_.try_emplace(category);
  if (isNew && !order_.without.contains(category))
    for (PropBagData* bag : GameEntry::GetModule<GamePropManager>().GetDressBagData(category))
      if (std::optional<DressupPiece> piece = Offer(*bag)) entry->second.push_back(std::move(*piece));
  for (DressupPiece& piece : entry->second)  // she may have bought some meanwhile
    if (piece.IsOwned()) piece.isOnSale = piece.isInPack = piece.isForRubies = false;
  return entry->second;
}

// Asks Offer directly and stops at the first piece, so a menu can be built without filling the
// lists.
bool DressupLists::Has(DressCategory category) const {
  return !order_.without.contains(category) &&
         std::ranges::any_of(GameEntry::GetModule<GamePropManager>().GetDressBagData(category),
                             [this](PropBagData* bag) { return Offer(*bag).has_value(); });
}

DressupLists::~DressupLists() {
  // The mark is on the bag's own data, which the whole game shares, and would otherwise outlast
  // this order.
  for (const auto& [category, piece] : cheaper_) piece->bag->SetRecommendDiscount(false);
}

static void Remove(Pieces& from, const Pieces& what) {
  // Pieces are compared by address, so both lists must point into the same store.
  std::erase_if(from,
                [&](const DressupPiece* piece) { return std::ranges::find(what, piece) != what.end(); });
}

static std::size_t MostPacks(DressCategory category) {
  return std::size_t(category == DressCategory::HairStyle ? S43_ABTest::GetHairMaxIAPOfferCount()
                                                          : S43_ABTest::GetMaxIAPOfferCount());
}

static void KeepFirst(Pieces& pieces, bool DressupPiece::*kind, std::size_t most) {
  std::size_t kept = 0;
  // Only pieces of the kind are counted; the others pass untouched. With most = 2, the third of
  // the kind and all later ones go, so the list must be sorted before.
  std::erase_if(pieces, [&](const DressupPiece* piece) { return piece->*kind && ++kept > most; });
}

DressupLists::Sections DressupLists::Of(DressCategory category) {
  Sections sections;
  Pieces all;
  for (const DressupPiece& piece : PiecesOf(category)) all.push_back(&piece);
  if (GameDebugDressup::SortByID) {
    std::ranges::sort(all, {}, [](const DressupPiece* piece) { return piece->dress->id; });
    if (GameDebugDressup::SortReverse) std::ranges::reverse(all);
    return {.owned = all};
  }
  if (!order_.isHerself && IsDressRecommend(category)) {
    sections.recommended = Recommend(all, category);
    MakeOneCheaper(sections.recommended, category);
  } else if (!order_.isHerself && IsMakeupRecommend(category)) {
    // The draw is random and is kept, or the recommended looks would change each time the category
    // is opened.
    if (!looks_.contains(category)) looks_[category] = DrawLooks(all, MostPacks(category));
    sections.recommended = looks_[category];
  }
  // What is recommended doesn't appear a second time below.
  Remove(all, sections.recommended);
  const bool isLook = !IsUpgradeEnable(category);
  // False sorts before true and small before large, hence the negations: lent pieces come first,
  // then those to be listed first, then those not worn in any round. After these come sales, and
  // then power, or the menu's index for looks. Equal ones keep the order of the bag.
  std::ranges::stable_sort(all, {}, [isLook](const DressupPiece* piece) {
    return std::tuple(!piece->isLent, !piece->isFirst, piece->wornInRound, !piece->isOnSale,
                      isLook ? -piece->dress->UIIndex : -piece->Power(),
                      isLook ? 0 : -piece->collectionIndex);
  });
  for (const DressupPiece* piece : all)
    (piece->IsOwned() ? sections.owned : sections.forSale).push_back(piece);
  if (order_.collection.empty()) {  // it is there to be bought as a whole
    constexpr std::size_t mostForRubies = 2;
    // This comes after sorting, so that the best ones stay. Hair keeps all its packs here; its
    // limit holds only for what is recommended.
    KeepFirst(sections.forSale, &DressupPiece::isForRubies, mostForRubies);
    if (category != DressCategory::HairStyle)
      KeepFirst(sections.forSale, &DressupPiece::isInPack, MostPacks(category));
  }
  return sections;
}

const DressupPiece* DressupLists::Best(const std::vector<DressCategory>& kinds,
                                       const std::function<int(const DressupPiece&)>& worth) {
  const DressupPiece* best = nullptr;
  // A piece has to be worth more than 0, so the result is null if nothing is. Worn pieces count as
  // 0, and among equals the first one found stays.
  int most = 0;
  for (const DressCategory category : kinds)
    for (const DressupPiece& piece : PiecesOf(category)) {
      const int value = piece.wornInRound ? 0 : worth(piece);
      if (value <= most) continue;
      most = value;
      best = &piece;
    }
  return best;
}

// Each wish in turn names its best piece. The last place is kept for something to buy. A few things from packs come before
// all turns, and one piece for rubies is enough.
static Pieces ChooseInTurns(std::vector<Pieces> candidates, std::size_t mostPacks) {
  Pieces chosen;
  const auto isChosen = [&chosen](const DressupPiece* piece) {
    return std::ranges::find(chosen, piece) != chosen.end();
  };
  for (const Pieces& list : candidates)
    for (const DressupPiece* piece : list)
      if (piece->isInPack && !isChosen(piece) && chosen.size() < mostPacks) chosen.push_back(piece);
  bool hasOneToBuy = !chosen.empty(), hasOneForRubies = false;
  // Left counts what the lists still hold after a round, and the 1 only lets the first round
  // begin. With the lists {a, b} and {a, c} the first round takes a and c, as the second list
  // skips a, and the next round takes b.
  for (std::size_t left = 1; left > 0 && chosen.size() < mostRecommended;) {
    left = 0;
    for (Pieces& list : candidates) {
      while (!list.empty() && chosen.size() < mostRecommended) {
        const DressupPiece* piece = list.front();
        list.erase(list.begin());
        const bool isLastPlace = chosen.size() + 1 == mostRecommended;
        if (isChosen(piece) || piece->isInPack || (piece->isForRubies && hasOneForRubies)) continue;
        // With seven chosen and all of them hers, an owned piece is passed over for the eighth
        // place. If nothing to buy turns up, the result stays at seven, which Recommend looks for.
        if (piece->IsOwned() && isLastPlace && !hasOneToBuy) continue;
        chosen.push_back(piece);
        hasOneToBuy |= !piece->IsOwned();
        hasOneForRubies |= piece->isForRubies;
        break;
      }
      left += list.size();
    }
  }
  return chosen;
}

// What was worn lately doesn't come first, if something else of hers does as well.
static void VaryFirst(Pieces& chosen) {
  const DressupSaveData& saved =
      *std::as_const(GameEntry::GetModule<StorageManager>()).StorageData().dressupData;
  const auto worth = [](const DressupPiece* piece) {
    return std::tuple(piece->isFirst, piece->wishes, piece->conditions,
                      piece->bonus + piece->bag->Star() * 10);
  };
  const auto rest = [&saved](const DressupPiece* piece) { return saved.RestOf(piece->dress->id); };
  // The list has hers in front, so if the second is hers the first is too. They change places only
  // if the second has rested longer and is worth no less: of two equals at places 0 and 12 in the
  // last looks, the one at 12 comes first.
  const bool hasRested = chosen.size() > 1 && chosen[1]->IsOwned() && rest(chosen[1]) > rest(chosen[0]) &&
                         worth(chosen[1]) >= worth(chosen[0]);
  if (hasRested) std::swap(chosen[0], chosen[1]);
}

Pieces DressupLists::Recommend(Pieces all, DressCategory category) const {
  // The list is a copy, so it can be cut and sorted freely. Worn pieces are only not recommended;
  // they still stand in the other sections.
  std::erase_if(all, [](const DressupPiece* piece) { return piece->wornInRound > 0; });
  const auto names = [category](const RequirementConfig& wish) { return wish.category == category; };
  const bool isForced = std::ranges::any_of(order_.requirements, names);
  // A wish for the kind and nothing else fits all of it: that recommends nothing.
  const bool isWholeKind =
      order_.requirements.size() == 1 && isForced && order_.requirements[0].ConditionCount() == 1;
  // For a wish that names this kind, the kind itself is one condition, so it takes a second to be
  // choosy. An open wish needs just one.
  const bool isChoosy = std::ranges::any_of(order_.requirements, [&](const RequirementConfig& wish) {
    const bool isOpen = wish.category == DressCategory::None;
    return (isOpen || names(wish)) && wish.ConditionCount() > int(!isOpen);
  });
  // The candidate lists below take over this order. Pieces that fit a wish for their own kind rise
  // above those with more wishes only if some wish is choosy.
  std::ranges::stable_sort(all, {}, [isChoosy](const DressupPiece* piece) {
    return std::tuple(!piece->isFirst, -int(isChoosy && piece->fitsItsKind), -piece->wishes,
                      -piece->conditions, -(piece->bonus + piece->bag->Star() * 10),
                      -int(piece->dress->rarity), -piece->collectionIndex);
  });

  std::vector<std::size_t> wishes(order_.requirements.size());  // those with the most conditions choose first
  for (std::size_t i = 0; i < wishes.size(); ++i) wishes[i] = i;
  std::ranges::stable_sort(wishes, std::greater(),
                           [&](std::size_t i) { return order_.requirements[i].ConditionCount(); });
  std::vector<Pieces> candidates;
  for (const std::size_t wish : wishes) {
    Pieces& list = candidates.emplace_back();
    // If the only wish is for the whole kind, a piece has one wish at most and fails 1 > 1, so
    // only a bonus brings it in. If this kind is asked for by name, pieces that merely fit other
    // wishes stay out.
    for (const DressupPiece* piece : all)
      if (piece->fits[wish] && (piece->wishes > int(isWholeKind) || piece->bonus > 0) &&
          (!isForced || piece->fitsItsKind))
        list.push_back(piece);
  }

  Pieces chosen = ChooseInTurns(std::move(candidates), MostPacks(category));
  const auto isHers = [](const DressupPiece* piece) { return piece->IsOwned(); };
  // Seven pieces, all hers, are what ChooseInTurns leaves when it kept the last place in vain.
  if (chosen.size() + 1 == mostRecommended && std::ranges::all_of(chosen, isHers)) {
    // Nothing is for sale: then one more of hers.
    Remove(all, chosen);
    const auto next = std::ranges::find_if(
        all, [&](const DressupPiece* piece) { return !piece->isInPack && piece->wishes > int(isWholeKind); });
    if (next != all.end()) chosen.push_back(*next);
  }
  // Who is asked for a kind sees one of hers, however plain it is.
  if (isForced && !chosen.empty() && std::ranges::none_of(chosen, isHers)) {
    const auto own = std::ranges::find_if(
        all, [&](const DressupPiece* piece) { return isHers(piece) && piece->fitsItsKind; });
    if (own != all.end()) {
      // With eight chosen, the one named last makes room, so the limit holds.
      if (chosen.size() == mostRecommended) chosen.pop_back();
      chosen.push_back(*own);
    }
  }
  // Hers come first, then sales, and otherwise the order of the turns stays. VaryFirst relies on
  // hers being in front.
  std::ranges::stable_sort(
      chosen, {}, [](const DressupPiece* piece) { return std::tuple(!piece->IsOwned(), !piece->isOnSale); });
  VaryFirst(chosen);
  return chosen;
}

// It follows her own pieces. Once she has bought one of a kind, that kind costs what it costs. Where an event has its sale,
// that is cheap enough.
void DressupLists::MakeOneCheaper(Pieces& recommended, DressCategory category) {
  if (std::ranges::any_of(recommended, &DressupPiece::isOnSale)) return;
  // The choice is made once for a category and kept after she has bought it, so no other piece
  // takes over the discount.
  if (!cheaper_.contains(category)) {
    const auto found = std::ranges::find_if(recommended, [](const DressupPiece* piece) {
      return !piece->IsOwned() && !piece->isInPack && piece->dress->saleDiscount > 0;
    });
    // Nothing is remembered here, so a later call tries again, for instance once the shop's stage
    // is open.
    if (found == recommended.end() || !NewFTUESaveData::IsOpen(EFtueStageType::Home_ShopIconDisplay)) return;
    cheaper_[category] = *found;
    (*found)->bag->SetRecommendDiscount(true);
  }
  const DressupPiece* cheaper = cheaper_[category];
  std::ranges::stable_sort(recommended, {}, [cheaper](const DressupPiece* piece) {
    return piece->IsOwned() ? 0 : piece == cheaper ? 1 : 2;
  });
}

// Hair and makeup fit no wish: a few that she has and a few that she doesn't, drawn once.
Pieces DressupLists::DrawLooks(const Pieces& all, std::size_t mostPacks) const {
  Pieces owned, others, packs;
  Pieces drawn;
  // The pack is asked about first, so even a piece to be listed first goes to the packs if it is
  // in one. The others to be listed first are drawn at once and take none of the places counted
  // below.
  for (const DressupPiece* piece : all)
    (piece->isInPack ? packs : piece->isFirst ? drawn : piece->IsOwned() ? owned : others).push_back(piece);
  const auto draw = [](Pieces& from, std::size_t count, Pieces& to) {
    for (; count > 0 && !from.empty(); --count) {
      const auto place = from.begin() + GameRandom().Range(0, int(from.size()));
      to.push_back(*place);
      from.erase(place);
    }
  };
  // Twelve pieces give four places, and from 24 on it is eight.
  const std::size_t places = std::min(mostRecommended, all.size() / 3);  // more would say nothing
  // Half of the places are for things to buy, and more if she owns too little: with 8 places, 2
  // owned and 20 others it is 6. If there is only one to buy, it is 1, and up to seven of hers are
  // drawn. It never exceeds the places, so the unsigned subtraction below can't wrap.
  const std::size_t toBuy =
      std::min(others.size() + packs.size(), std::max(places / 2, places - std::min(owned.size(), places)));
  draw(owned, places - toBuy, drawn);
  // Packs take their share of what is to buy first, up to their limit, and the others fill the
  // rest. A draw from too short a list just ends early.
  const std::size_t fromPacks = std::min({mostPacks, packs.size(), toBuy});
  draw(packs, fromPacks, drawn);
  draw(others, toBuy - fromPacks, drawn);
  // The chance decides only which pieces are shown; their order is fixed again here.
  std::ranges::stable_sort(drawn, {}, [](const DressupPiece* piece) {
    return std::tuple(!piece->isFirst, !piece->IsOwned(), -piece->dress->UIIndex);
  });
  return drawn;
}
