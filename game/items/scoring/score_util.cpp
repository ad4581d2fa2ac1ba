/*
 * Rates a score by its ratio to the required one and picks the words for a number of stars.
 */
#include "game/items/scoring/score_util.h"

#include "game/core/tables/multilingual_module.h"

ScoreRate ScoreUtil::GetScoreRate(int totalScore, int requireScore) {
  // Nothing required: any score at all is the best.
  const float ratio = static_cast<float>(totalScore) / static_cast<float>(requireScore);
  // The table runs from the highest ratio down and the first hit wins: 1300 of 1000 is 1.3, which
  // misses 1.5 and gives B. With 0 of 0 the ratio is no number, so no row matches and the result
  // is None.
  for (const ScoreRateConfig& config : ScoreRateConfigs)
    if (ratio >= config.rateCoefficient) return config.scoreRate;
  return ScoreRate::None;
}

// Numbers other than 2 and 3 get the words for one star.
std::string ScoreUtil::GetScoreDes(int star) {
  return GameMultilingualModule::GetLocalizationText(star == 3   ? "txt_Score_GeneralContent_009"
                                                     : star == 2 ? "txt_Score_GeneralContent_008"
                                                                 : "txt_Score_GeneralContent_005");
}
