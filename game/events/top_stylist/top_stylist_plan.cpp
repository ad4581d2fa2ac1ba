/*
 * Draws the intended place and the length of the mini game from chance and the tables. PlaceFor
 * scripts the first battle and leaves the rest to DrawPlace; the only state it changes is the
 * saved mark that the script is used up.
 */
#include "game/events/top_stylist/top_stylist_plan.h"

#include <algorithm>

#include "engine/base/random.h"
#include "game/core/tables/general_data.h"
#include "game/events/top_stylist/top_stylist_debug.h"
#include "game/events/top_stylist/top_stylist_record.h"

int TopStylistPlan::DrawPlace(int round, int competitors, const TopStylistWinRateConfig& rates) {
  const bool goesOn = rates.PercentOf(round) > float(GameRandom().Range(0, 100));
  // The upper bound is excluded. At 60 percent, draws 0 to 59 let her go on; among four she then
  // gets place 0, 1 or 2, otherwise the last, 3.
  return goesOn && competitors > 1 ? GameRandom().Range(0, competitors - 1) : competitors - 1;
}

int TopStylistPlan::PlaceFor(int round, int competitors, const TopStylistWinRateConfig& rates,
                             bool isDressed) {
  constexpr int first[] = {0, 1, 0};
  constexpr int rounds = int(std::size(first));
  const TopStylistSaveData& saved = TopStylistRecord::Read();
  const bool isWritten = saved.hardCodedData && saved.hardCodedData->playerRanked;
  if (isWritten || !isDressed || round >= rounds) return DrawPlace(round, competitors, rates);
  // Marked in the last scripted round, so later battles are drawn.
  if (round == rounds - 1) TopStylistRecord::Edit().hardCodedData = TopStylistHardCodedData{true};
  return std::min(first[round], competitors - 1);
}

float TopStylistPlan::MiniGameSeconds(float secondsLeft) {
  const float least = float(GeneralDataMgr::GetInt("TopStylist_WaitingPeriodTime_Min", 3)),
              most = float(GeneralDataMgr::GetInt("TopStylist_WaitingPeriodTime_Max", 15));
  if (TopStylistDebug::SkipMiniGame || secondsLeft <= least) return 0;
  // With limits 3 and 15: 18 seconds left skip the game in 80 of 100 draws, 30 in 40, and 45 give
  // the full 15.
  const int skips = secondsLeft <= 20 ? 80 : secondsLeft <= 40 ? 40 : 0;  // percent
  if (skips > GameRandom().Range(0, 100)) return 0;
  return secondsLeft >= most + 20 ? most : GameRandom().Range(least, std::min(most, secondsLeft));
}
