// What helps a look that isn't complete yet, or wins less than two stars.
#include <algorithm>

#include "game/common/analytics/mission_attempt.h"
#include "game/common/mission/client_missions.h"
#include "game/common/wardrobe/star_up.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/dressup/dressup_save_data.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/wish_card.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/items/scoring/score_manager.h"
#include "game/ui/panels/ui_manager.h"

DressupHint Dressup::Hint() {
  const DressupMainControl* view = GameEntry::GetModule<UIManager>().GetUIByType<DressupMainControl>();
  return view ? view->Hint() : DressupHint();
}

// Each list names kinds that exclude one another, and both must be in the same one: Skirt and
// Pants do, Shirt and Skirt don't, and Dress excludes all three.
static bool TakesPlaceOf(DressCategory one, DressCategory other) {
  using enum DressCategory;
  const auto isOneOf = [&](std::initializer_list<DressCategory> kinds) {
    return std::ranges::count(kinds, one) > 0 && std::ranges::count(kinds, other) > 0;
  };
  return one == other || isOneOf({Dress, Shirt}) || isOneOf({Dress, Skirt, Pants});
}

// Whether putting it on would take off what she asked for.
bool DressupMainControl::Undoes(const DressupPiece& piece) const {
  // A worn piece counts as soon as it meets any wish, even one that the new piece would meet as
  // well. That is strict, so Hint searches again without this test when it finds nothing.
  return std::ranges::any_of(Worn(), [&](const PropItemConfig_Dress* worn) {
    return TakesPlaceOf(piece.dress->clothesType, worn->clothesType) &&
           std::ranges::any_of(order_.requirements,
                               [worn](const RequirementConfig& wish) { return wish.IsFit(*worn); });
  });
}

int DressupMainControl::ScoreOf(PropBagData& piece) const {
  return GameEntry::GetModule<ScoreManager>()
      .GetCalculateTotalPowerByBagList({&piece}, order_.bonusTags)
      .totalScore;
}

// What nobody wore for long comes first, so that not all leave in the same coat.
int DressupMainControl::WorthOf(PropBagData& piece) const {
  constexpr int restWorth = 10000;  // more than any score
  const DressupSaveData& saved =
      *std::as_const(GameEntry::GetModule<StorageManager>()).StorageData().dressupData;
  // Rest decides before the score: a rest of 2 with a score of 300 makes 20300 and beats a rest of
  // 1 with 9000, which makes 19000.
  return saved.RestOf(piece.ConfigId()) * restWorth + ScoreOf(piece);
}

// Compares only with the worn piece of the same kind: 450 in place of 300 gains 150, and a weaker
// piece gives a negative number. For a kind that she doesn't wear, only additions count, with
// their full score; a dress might push off a shirt, whose loss isn't reckoned here.
int DressupMainControl::GainOf(const DressupPiece& piece) const {
  using enum DressCategory;
  constexpr DressCategory additions[] = {Coat,      Bag,       Earrings, Necklace,  Ring,  Bracelet, Shades,
                                         HairStyle, HairColor, Lipstick, EyeMakeup, Blush, Nails};
  const DressCategory kind = piece.dress->clothesType;
  const std::vector<const PropItemConfig_Dress*> all = Worn();
  const auto worn = std::ranges::find(all, kind, &PropItemConfig_Dress::clothesType);
  if (worn == all.end()) return std::ranges::count(additions, kind) > 0 ? ScoreOf(*piece.bag) : 0;
  // A wish that the worn piece meets and the new one doesn't makes the exchange worthless,
  // whatever the scores.
  const bool isMissed = std::ranges::any_of(order_.requirements, [&](const RequirementConfig& wish) {
    return wish.IsFit(**worn) && !wish.IsFit(*piece.dress);
  });
  return isMissed ? 0
                  : ScoreOf(*piece.bag) -
                        ScoreOf(*GameEntry::GetModule<GamePropManager>().GetItemBagData((*worn)->id));
}

// Of the kinds that the menu leads to: underwear isn't chosen, and some are still locked.
const DressupPiece* DressupMainControl::BestPiece(
    const std::function<int(const DressupPiece&)>& worth) const {
  std::vector<DressCategory> kinds;
  // ButtonTo is empty for a kind that has neither a button on show nor an unlocked group, so no
  // hint leads to where nothing can be tapped.
  for (const DressCategory kind : AllOf<DressCategory>())
    if (!menu->ButtonTo(kind).empty()) kinds.push_back(kind);
  return lists_->Best(kinds, worth);
}

DressupHint DressupMainControl::HintTo(const PropItemConfig_Dress& dress, bool isWorn) const {
  // With its list open the kind needs no button; a tap on it would even close the list, as the
  // menu takes a second tap for None.
  const bool isOpen = menu->Chosen() == dress.clothesType;
  return {isOpen ? "" : menu->ButtonTo(dress.clothesType), dress.id, isWorn};
}

// A complete look should win two stars: with more of what is hers, then with stars on that, then with something stronger
// in its place, then with something new, if that alone wins her one more. Her client keeps her own hair and face as long
// as anything else helps.
DressupHint DressupMainControl::HintToMore() const {
  constexpr int enough = 2;
  GamePropManager& props = GameEntry::GetModule<GamePropManager>();
  int score = 0;
  const PropBagData* toRaise = nullptr;
  for (const PropItemConfig_Dress* worn : Worn()) {
    PropBagData* piece = props.GetItemBagData(worn->id);
    score += ScoreOf(*piece);
    // Keeps the worn piece with the fewest stars among those whose next star can be paid; of
    // equals the first stays.
    if (StarUp::IsOpen() && StarUp::CanPay(*piece) && (!toRaise || piece->Star() < toRaise->Star()))
      toRaise = piece;
  }
  // Looks for the first star that isn't won yet. If the stars take 500 and 900, a score of 620
  // stops at 2 with 280 missing, and 900 goes on to 3, where no hint is needed.
  int nextStar = 1;
  while (nextStar <= enough && score >= ClientMissions::ScoreFor(MissionAttempt::Current().id, nextStar))
    ++nextStar;
  if (nextStar > enough) return {};
  const int missing = ClientMissions::ScoreFor(MissionAttempt::Current().id, nextStar) - score;
  const auto isLook = [](const DressupPiece& piece) {
    return ScoreManager::IsHairAndMakeup(piece.dress->clothesType);
  };
  // Hair and makeup give 0 here, which keeps them out of both searches among her own things until
  // the last step.
  const auto gainOfHers = [&](const DressupPiece& piece) {
    return piece.IsOwned() && !isLook(piece) ? GainOf(piece) : 0;
  };
  const auto isMore = [worn = Worn()](const DressupPiece& piece) {
    return std::ranges::count(worn, piece.dress->clothesType, &PropItemConfig_Dress::clothesType) == 0;
  };
  if (const DressupPiece* own = BestPiece([&](const DressupPiece& piece) {
        // The gain only decides whether a piece is let in; among those let in WorthOf chooses, so
        // the longest rested comes first.
        return isMore(piece) && gainOfHers(piece) > 0 ? WorthOf(*piece.bag) : 0;
      }))
    return HintTo(*own->dress, false);
  if (toRaise) return HintTo(*toRaise->dress, true);
  if (const DressupPiece* own = BestPiece([&](const DressupPiece& piece) {
        const int gain = gainOfHers(piece);
        // Below the gap the greater gain wins; from there on rest decides. With 280 missing, a
        // gain of 200 is worth 200, while 300 and 500 both start at 280 and differ only by
        // WorthOf.
        return gain < missing ? gain : missing + WorthOf(*piece.bag);
      }))
    return HintTo(*own->dress, false);
  if (const std::vector<std::string> unpaid = Unpaid(); !unpaid.empty())
    return HintTo(*FindDress(unpaid.front()), true);
  if (const DressupPiece* toBuy = BestPiece([&](const DressupPiece& piece) {
        const bool isForSale = !piece.IsOwned() && !piece.isInPack && piece.giver.empty() && !isLook(piece);
        const std::optional<Price> price = isForSale ? PriceOf(*piece.dress) : std::nullopt;
        const bool canPay = price && price->currency == PropID::SoftCurrency && price->CanPay();
        const int gain = canPay ? GainOf(piece) : 0;
        // A purchase must close the whole gap by itself: with 280 missing, a gain of 279 is worth
        // nothing.
        return gain >= missing ? gain : 0;
      }))
    return HintTo(*toBuy->dress, false);
  const DressupPiece* look = BestPiece(
      [&](const DressupPiece& piece) { return piece.IsOwned() && isLook(piece) ? GainOf(piece) : 0; });
  return look ? HintTo(*look->dress, false) : DressupHint();
}

DressupHint DressupMainControl::Hint() const {
  // The panel can be found before Begin has given it an order, and then there is nobody to advise.
  if (!order_.role) return {};
  if (Missing().empty()) return HintToMore();
  const DressedParts covered = order_.role->Covered();
  // The kind is used only when no wish is open: it names the half of her that is still bare, or
  // shoes once both are covered.
  const DressCategory kind = covered.upper && covered.lower ? DressCategory::Shoes
                             : covered.upper                ? DressCategory::Skirt
                             : covered.lower                ? DressCategory::Shirt
                                                            : DressCategory::Dress;
  const std::optional<std::size_t> wish = wishCard->FirstOpen();
  const auto best = [&](bool mayUndo) {
    return BestPiece([&](const DressupPiece& each) {
      // Of a wish for a colour or a style nobody thinks of a ring first.
      constexpr int clothesWorth = 5'000'000, wishWorth = 10'000'000;  // more than any rest
      if (!each.IsOwned()) return 0;
      const bool isMeant =
          wish ? each.fits[*wish] && (mayUndo || !Undoes(each)) : each.dress->clothesType == kind;
      if (!isMeant) return 0;
      // This leans on the order of DressCategory: what stands before Bag counts as clothes, so a
      // new kind must be put on the right side of it.
      const int kindWorth = each.dress->clothesType < DressCategory::Bag ? clothesWorth : 0;
      // Wishes weigh more than the kind, and the kind more than rest: two wishes met by an
      // accessory make 20,000,001, one met by clothes 15,000,001, each before WorthOf. The 1 keeps
      // a piece that fits above 0, which stands for no use at all.
      return 1 + each.wishes * wishWorth + kindWorth + WorthOf(*each.bag);
    });
  };
  const DressupPiece* piece = best(false);
  // Only with an open wish does mayUndo change anything; without one the second search would end
  // like the first.
  if (!piece && wish) piece = best(true);  // what it takes off is met by something else
  return piece ? HintTo(*piece->dress, false) : DressupHint();
}
