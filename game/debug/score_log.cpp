// How the power of a piece comes about, line by line, for those who balance the game.
#include "game/core/start/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"

// Both public logs come through here and differ in their line. That gets {0} the star, {1} the
// default power, {2} the rarity value, {3} the star value and {4} the total, so it may print them
// in any order. Items that aren't dresses are passed over.
void ScoreManager::LogPower(const IPropItemConfig& config, const std::vector<int>& stars,
                            std::string_view starLine, bool showsGain) const {
  const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(&config);
  if (!dress) return;
  // Without a row the default power and the star value are printed as 0, while the total still
  // comes from GetItemTotalPower.
  const ItemPowerConfig* row = GetPowerConfig(dress->clothesType);
  const int defaultPower = row ? row->defaultPower : 0;
  std::string text = Format("{0} [{1}]\n", dress->id, dress->rarity);
  int first = 0;
  for (const int star : stars) {
    const int power = GetItemTotalPower(*dress, star);
    text += Format(starLine, star, defaultPower, GetRarityValue(dress->rarity),
                   row ? GetStarValue(star, *row) : 0, power);
    // The gain is measured from the first power, not from the line before: 100, 120, 150 print
    // nothing, +20 and +50.
    text += showsGain && first ? Format("    +{0}\n", power - first) : "\n";
    if (!first) first = power;
  }
  text += "Score = defaultPower * rarity * starValue";
  // Replaces the whole table: for these kinds the default power is the score.
  if (IsHairAndMakeup(dress->clothesType))
    text = Format("{0} : score = {1}, defaultScore = {1}", dress->id, defaultPower);
  LogUtil::LogWarning(this, "DebugLogScore", text);
}

void ScoreManager::DebugLogScore(const IPropItemConfig& config, const std::vector<int>& stars) const {
  LogPower(config, stars, "[{0}] {1}*{2:f2}*{3:f2} = {4};", true);
}

void ScoreManager::DebugLogScoreAll(const IPropItemConfig& config) const {
  LogPower(config, {1, 2, 3, 4, 5}, "[{0}] {4} = {1} * {2:f2} * {3:f2} ", false);
}

static void LogDressScores() {
  const ScoreManager& scores = GameEntry::GetModule<ScoreManager>();
  // Goes through the bag's pieces of this one category, not the catalogue, so no star is passed
  // here.
  for (const PropBagData* dress :
       GameEntry::GetModule<GamePropManager>().GetDressBagData(DressCategory::Dress))
    LogUtil::LogInfo(&scores, "DebugScore",
                     Format("{0} ************{1}", dress->ConfigId(), scores.GetItemTotalPower(*dress)));
}

START_UP_STEP("ScoreManager.DebugScore", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab("ScoreTest");
  page.AddDefaultPrefabs("Score")->AddButton("Dress score", &LogDressScores);
})
