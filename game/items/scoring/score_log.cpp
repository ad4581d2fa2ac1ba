// How the power of a piece comes about, line by line, for those who balance the game.
#include "game/core/game_entry.h"
#include "game/debug/debug_layer.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/scoring/score_manager.h"

// Writes one line for each star asked for, with the factors and the power they give. The power
// comes from GetItemTotalPower, which uses the full factors, while the text shows them with two
// decimals; multiplying the printed numbers may therefore miss the printed power slightly.
std::string ScoreManager::DescribePower(const PropItemConfig_Dress& config,
                                        const std::vector<int>& stars) const {
  const ItemPowerConfig* row = GetPowerConfig(config.clothesType);
  const int defaultPower = row ? row->defaultPower : 0;
  // Stars and rarity don't count for these kinds, so a single line says it all.
  if (config.clothesType > static_cast<DressCategory>(300))
    return Format("{0} : score = {1}, defaultScore = {1}", config.id, defaultPower);
  std::string text = Format("{0} [{1}]\n", config.id, config.rarity);
  int first = 0;
  for (const int star : stars) {
    const int power = GetItemTotalPower(config, star);
    text += Format("[{0}] {1}*{2:f2}*{3:f2} = {4};", star, defaultPower, GetRarityValue(config.rarity),
                   row ? GetStarValue(star, *row) : 0, power);
    // The gain is measured from the first star in the list, not from the one before: powers of
    // 100, 120 and 150 give +20 and +50.
    text += first ? Format("    +{0}\n", power - first) : "\n";
    if (!first) first = power;
  }
  return text + "Score = defaultPower * rarity * starValue";
}

// Configs that are not clothing log nothing.
void ScoreManager::DebugLogScore(const IPropItemConfig& config, const std::vector<int>& stars) const {
  if (const auto* dress = dynamic_cast<const PropItemConfig_Dress*>(&config))
    LogUtil::LogWarning(this, "DebugLogScore", DescribePower(*dress, stars));
}

// Logs the pieces of the Dress kind in the bag, each at its own star.
static void LogDressScores() {
  const ScoreManager& scores = GameEntry::ScoreManager();
  for (const PropBagData* dress : GameEntry::PropManager().GetDressBagData(DressCategory::Dress))
    LogUtil::LogInfo(&scores, "DebugScore",
                     Format("{0} ************{1}", dress->ConfigId(), scores.GetItemTotalPower(*dress)));
}

START_UP_STEP("ScoreManager.DebugScore", [] {
  DebugLayerConfig& page = *DebugLayer::Config().GetTab("ScoreTest");
  page.AddDefaultPrefabs("Score")->AddButton("Dress score", &LogDressScores);
})
