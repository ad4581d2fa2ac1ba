// What helps a look that isn't complete yet, or wins no star.
#include <algorithm>
#include <set>

#include "game/common/analytics/mission_attempt.h"
#include "game/common/mission/client_missions.h"
#include "game/core/start/game_entry.h"
#include "game/dressup/panel/dressup_main_control.h"
#include "game/dressup/panel/dressup_menu.h"
#include "game/dressup/panel/wish_card.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/scoring/score_manager.h"
#include "game/ui/panels/ui_manager.h"

DressupHint Dressup::Hint() {
  const DressupMainControl* view = GameEntry::GetModule<UIManager>().GetUIByType<DressupMainControl>();
  return view ? view->Hint() : DressupHint();
}

static bool TakesPlaceOf(DressCategory one, DressCategory other) {
  using enum DressCategory;
  const auto isOneOf = [&](std::initializer_list<DressCategory> kinds) {
    return std::ranges::count(kinds, one) > 0 && std::ranges::count(kinds, other) > 0;
  };
  return one == other || isOneOf({Dress, Shirt}) || isOneOf({Dress, Skirt, Pants});
}

// Whether putting it on would take off what she asked for.
bool DressupMainControl::Undoes(const DressupPiece& piece) const {
  return std::ranges::any_of(Worn(), [&](const PropItemConfig_Dress* worn) {
    return TakesPlaceOf(piece.dress->clothesType, worn->clothesType) &&
           std::ranges::any_of(order_.requirements,
                               [worn](const RequirementConfig& wish) { return wish.IsFit(*worn); });
  });
}

// What a complete look that is worth too little can do with; none: it is enough, or she has done what she could.
DressCategory DressupMainControl::WhatIsLeft() const {
  std::vector<std::string> worn;
  std::set<DressCategory> kinds;
  for (const PropItemConfig_Dress* dress : Worn()) {
    worn.push_back(dress->id);
    kinds.insert(dress->clothesType);
  }
  const int score =
      GameEntry::GetModule<ScoreManager>().GetCalculateTotalPower(worn, order_.bonusTags).totalScore;
  using enum DressCategory;
  if (score < ClientMissions::ScoreFor(MissionAttempt::Current().id))
    for (const DressCategory kind : {Coat, Bag, Earrings, Necklace, Ring, Bracelet, Shades})
      if (!kinds.contains(kind)) return kind;
  return None;
}

DressupHint DressupMainControl::Hint() const {
  if (!order_.role) return {};
  const DressCategory left = Missing().empty() ? WhatIsLeft() : DressCategory::None;
  if (Missing().empty() && left == DressCategory::None) return {};
  const DressedParts covered = order_.role->Covered();
  const DressCategory kind = left != DressCategory::None      ? left
                             : covered.upper && covered.lower ? DressCategory::Shoes
                             : covered.upper                  ? DressCategory::Skirt
                             : covered.lower                  ? DressCategory::Shirt
                                                              : DressCategory::Dress;
  const std::optional<std::size_t> wish = wishCard->FirstOpen();
  const auto best = [&](bool mayUndo) {
    return lists_->BestOwned([&](const DressupPiece& each) {
      if (menu->ButtonTo(each.dress->clothesType).empty()) return false;  // underwear isn't chosen
      return wish ? each.fits[*wish] && (mayUndo || !Undoes(each)) : each.dress->clothesType == kind;
    });
  };
  const DressupPiece* piece = best(false);
  if (!piece && wish) piece = best(true);  // what it takes off is met by something else
  if (!piece) return {};
  const DressCategory list = piece->dress->clothesType;
  return {menu->Chosen() == list ? "" : menu->ButtonTo(list), piece->dress->id};
}
