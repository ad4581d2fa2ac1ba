/*
 * Searches the worn pieces for one whose upgrade alone makes up for the missing points. Pieces
 * that can't be upgraded drop out through StarUp::CostOf; the rest are compared by power, then by
 * kind.
 */
#include "game/common/wardrobe/next_star.h"

#include <algorithm>

#include "game/common/wardrobe/star_up.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"

// Of equally powerful pieces the earlier kind is offered.
static int OrderOf(const PropBagData& piece) {
  constexpr DressCategory kinds[] = {DressCategory::Dress, DressCategory::Pants, DressCategory::Skirt,
                                     DressCategory::Shirt, DressCategory::Coat,  DressCategory::Shoes};
  // A dress gives 0, shoes give 5, and a kind that isn't listed gives 6 and comes last.
  return int(std::ranges::find(kinds, piece.dress->clothesType) - std::begin(kinds));
}

std::optional<NextStar> NextStar::Find(const std::vector<std::string>& dressIds, int missing) {
  if (missing < 1 || !StarUp::IsOpen()) return std::nullopt;
  const ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
  // One star is tried on the whole outfit first, so a weaker piece that needs one star goes before
  // a stronger one that needs two.
  for (const int stars : {1, 2}) {
    std::optional<NextStar> best;
    const auto rank = [&](const PropBagData& piece) {
      // Power is negated so that the smaller pair is the better offer. On a full tie the piece
      // listed first stays.
      return std::pair(-scores.GetItemTotalPower(piece), OrderOf(piece));
    };
    for (const std::string& id : dressIds) {
      const PropBagData* piece = GameEntry::GetModule<GamePropManager>().GetItemBagData(id);
      if (!piece || !piece->dress || piece->dress->category != PropCategory::Clothes ||
          !StarUp::CostOf(*piece, stars))
        continue;
      const int gain =
          scores.GetItemTotalPower(*piece->dress, piece->Star() + stars) - scores.GetItemTotalPower(*piece);
      if (gain >= missing && (!best || rank(*piece) < rank(*best->piece)))
        best = NextStar{piece, stars, gain, missing};
    }
    if (best) return best;
  }
  return std::nullopt;
}
