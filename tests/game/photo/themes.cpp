// What I wear today can be won: three looks in a row, without a repeated piece.
#include <algorithm>
#include <set>

#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/inventory/price.h"
#include "game/items/scoring/score_manager.h"
#include "game/photo/zurizada/zurizada_config.h"
#include "game/photo/zurizada/zurizada_targets.h"
#include "tests/game/whole_game.h"

// Checks by calculation, without a view, that every theme can be won with looks that share no
// piece. Wear puts together a strong look from what is still allowed and adds it to the resting
// pieces; Play does so for each round and compares the score with the target. The resting set
// links the rounds, so their order matters. Each theme is tried with no coins to spend, and again
// with dearer pieces against higher demands.
class Themes : public WholeGame {
 protected:
  using Pieces = std::vector<const PropItemConfig_Dress*>;

  static int Worth(const Pieces& pieces, const std::vector<DressTag1>& styles) {
    std::vector<std::string> ids;
    for (const PropItemConfig_Dress* piece : pieces) ids.push_back(piece->id);
    return GameEntry::GetModule<ScoreManager>().GetCalculateTotalPower(ids, styles).totalScore;
  }

  // The best look of what is left, without bag, coat or make-up; it rests from then on.
  static int Wear(std::set<std::string>& resting, int mostCoins, const std::vector<DressTag1>& styles) {
    // Gives the one piece of a kind that scores highest alone, or an empty list. The price limit
    // holds for each piece, not for the whole look.
    const auto best = [&](DressCategory kind) {
      Pieces pieces;
      for (const PropItemConfig_Dress* piece :
           GameEntry::GetModule<GamePropManager>().GetDressConfigData(kind)) {
        const std::optional<Price> price = PriceOf(*piece);
        // A piece without a price, or priced in another currency, counts only if she owns it.
        const bool isCheap = price && price->currency == PropID::SoftCurrency && price->count <= mostCoins;
        const bool isOwned = GameEntry::GetModule<GamePropManager>().GetItemBagData(piece->id)->IsGained();
        if ((isOwned || isCheap) && !resting.contains(piece->id)) pieces.push_back(piece);
      }
      const auto found =
          std::ranges::max_element(pieces, {}, [&](const auto* piece) { return Worth({piece}, styles); });
      return found == pieces.end() ? Pieces() : Pieces{*found};
    };
    using enum DressCategory;
    // Both parts or nothing: a shirt without a skirt is no outfit.
    const auto join = [](Pieces one, const Pieces& other) {
      if (one.empty() || other.empty()) return Pieces();
      one.insert(one.end(), other.begin(), other.end());
      return one;
    };
    // best puts nothing to rest, so the same shirt may stand in two of the outfits. Only the look
    // that is chosen rests.
    const Pieces outfits[] = {best(Dress), join(best(Shirt), best(Skirt)), join(best(Shirt), best(Pants))};
    Pieces look = join(
        *std::ranges::max_element(outfits, {}, [&](const Pieces& outfit) { return Worth(outfit, styles); }),
        best(Shoes));
    // Without an outfit or without shoes the score is 0, and no piece is used up.
    if (look.empty()) return 0;
    // Jewellery and shades are optional: a kind with nothing left adds nothing.
    for (const DressCategory kind : {Earrings, Necklace, Ring, Bracelet, Shades})
      for (const PropItemConfig_Dress* piece : best(kind)) look.push_back(piece);
    for (const PropItemConfig_Dress* piece : look) resting.insert(piece->id);
    return Worth(look, styles);
  }

  static void Play(int mostCoins, const std::vector<int>& targets, const ZurizadaTheme& theme) {
    std::set<std::string> resting;
    // Three looks are taken as 2, 1, 0, so the last round has first pick of the clothes. The
    // counter is signed, as it has to reach -1 to end the loop.
    for (int round = int(theme.size()) - 1; round >= 0; --round) {  // she keeps her best for the evening
      const auto place = std::size_t(round);
      EXPECT_GE(Wear(resting, mostCoins, theme[place]->BonusTags()), targets[place]) << theme[place]->id;
    }
  }
};

TEST_F(Themes, CanBeWonWithoutARepeatedPiece) {
  constexpr int bestOfTheVeryHardOne = 860;  // the third star of 0019
  for (const std::string& id : ZurizadaEventConfigJson::Themes()) {
    const ZurizadaTheme theme = ZurizadaEventConfigJson::Theme(id);
    ASSERT_EQ(theme.size(), 3u) << id;
    std::vector<int> later;
    for (std::size_t i = 0; i < theme.size(); ++i) {
      EXPECT_EQ(theme[i]->index, int(i) + 1) << id;
      EXPECT_EQ(theme[i]->coolDownCostPreGem, theme[0]->coolDownCostPreGem) << id;
      EXPECT_EQ(theme[i]->coolDownCostPreTime, theme[0]->coolDownCostPreTime) << id;
      EXPECT_EQ(theme[i]->coolDownCostType, theme[0]->coolDownCostType) << id;
      // The limit of 100000 is too high to matter, which leaves the multiplier alone: 1.5 would
      // ask for 1.5 * 860 = 1290.
      later.push_back(
          ZurizadaTargets::Target(theme[i]->scoreMultiplier * float(bestOfTheVeryHardOne), 100000));
    }
    Play(0, ZurizadaTargets::Of(theme), theme);
    Play(600, later, theme);
  }
}
