/*
 * Works out the score that each round of a theme asks for. The wanted score is a multiple of the
 * player's base score; against it stands the most that three kinds of outfit, put together from
 * the configured dresses at full stars, can reach with the bonus tags of the round. Target brings
 * the two together in tens.
 */
#include "game/photo/zurizada/zurizada_targets.h"

#include <algorithm>
#include <cmath>

#include "game/core/start/game_entry.h"
#include "game/core/tables/general_data.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/catalogue/wardrobe_define.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"
#include "game/missions/mission_manager.h"

int ZurizadaTargets::BaseScore() {
  int best = 0;  // of the last in the list
  // Each match replaces the one before, so the order of the list decides: 4000 followed by 3500
  // gives 3500.
  for (const ClientMission* mission : GameEntry::GetModule<MissionManager>().Missions())
    if (mission->Config().missionType == MissionType::Normal &&
        mission->Config().missionDifficulty == MissionDifficulty::VeryHard && mission->Data().topScore > 0)
      best = mission->Data().topScore;
  // 0 means that no such mission has a score yet, so the configured value steps in.
  return best > 0 ? best : GeneralDataMgr::GetInt("Zurizada_BaseScore");
}

int ZurizadaTargets::Target(float wanted, int most) {
  // Integer division drops the units: a most of 3456 gives 3450.
  if (wanted >= float(most)) return most / 10 * 10;
  // Halves go to the even neighbour in the default rounding mode: 2345 becomes 2340, and 2355
  // becomes 2360.
  return int(std::nearbyint(wanted / 10)) * 10;
}

// A rare piece stands for what a player may have, rather than the rarest of all.
static const PropItemConfig_Dress* BestOf(DressCategory category) {
  const ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
  const auto worth = [&](const PropItemConfig_Dress& dress) {
    // Pairs compare their first member first, so a piece of Rarity_3 beats any other; otherwise
    // the rarity value decides.
    return std::pair(dress.rarity == DressRarity::Rarity_3, scores.GetRarityValue(dress.rarity));
  };
  // Stays null for a category without pieces. Only a greater worth replaces it, so the first of
  // equals is kept.
  const PropItemConfig_Dress* best = nullptr;
  for (const PropItemConfig_Dress* dress :
       GameEntry::GetModule<GamePropManager>().GetDressConfigData(category))
    if (!best || worth(*dress) > worth(*best)) best = dress;
  return best;
}

// Each with all its stars. An outfit without one of its `must` is none.
static std::vector<const PropItemConfig_Dress*> Outfit(const std::vector<DressCategory>& must) {
  using enum DressCategory;
  std::vector<const PropItemConfig_Dress*> outfit;
  for (const DressCategory category : must) {
    outfit.push_back(BestOf(category));
    if (!outfit.back()) return {};
  }
  // These are extras: a category without a piece is passed over and the outfit still counts.
  for (const DressCategory category : {Earrings, Necklace, Ring, Bracelet, Shades, HairColor, HairStyle,
                                       EyeColor, SkinColor, Lipstick, EyeMakeup, Blush, Nails})
    if (const PropItemConfig_Dress* best = BestOf(category)) outfit.push_back(best);
  return outfit;
}

static int ScoreOf(const std::vector<const PropItemConfig_Dress*>& outfit,
                   const std::vector<DressTag1>& styles) {
  const ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
  MissionScore score;
  for (const PropItemConfig_Dress* dress : outfit)
    score.Add({dress->clothesType, scores.GetItemTotalPower(*dress, WardrobeDefine::MaxStar()),
               scores.TagConfigOf(*dress)},
              styles);
  return score.totalScore;
}

std::vector<int> ZurizadaTargets::Of(const ZurizadaTheme& rounds) {
  using enum DressCategory;
  // The pieces don't depend on the round, so the outfits are put together once; only their scores
  // change with its tags.
  const std::vector<const PropItemConfig_Dress*> outfits[] = {
      Outfit({Dress, Shoes}), Outfit({Shirt, Pants, Shoes}), Outfit({Shirt, Skirt, Shoes})};
  const int base = BaseScore();
  std::vector<int> targets;
  for (const ZurizadaEventConfig* round : rounds) {
    int most = 0;
    for (const auto& outfit : outfits) most = std::max(most, ScoreOf(outfit, round->BonusTags()));
    // With a base of 5000 and a multiplier of 0.5, 2500 is wanted; if the best outfit reaches
    // 2345, the round asks for 2340.
    targets.push_back(Target(round->scoreMultiplier * float(base), most));
  }
  return targets;
}
