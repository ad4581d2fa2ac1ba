#include "game/missions/results/judging.h"

#include "engine/base/task_wait.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup_switches.h"
#include "game/common/stage/stage.h"
#include "game/common/wardrobe/next_star.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/items/scoring/score_manager.h"
#include "game/missions/results/score_reveal_view.h"

Task<int> Judge(ClientMissionConfig mission, std::vector<std::string> dressIds, Ref<Role> client) {
  const auto count = [&] {
    MissionScore score = GameEntry::ScoreManager().GetCalculateTotalPower(dressIds, mission.BonusTags());
    if (const std::optional<int> stars = GameDebugDressup::FastResult)
      score.totalScore = *stars > 0 ? std::max(mission.ScoreOf(1), mission.ScoreOf(*stars)) : 0;
    return score;
  };
  const MissionScore first = count();
  if (GameDebugDressup::SkipResultCamera) co_return first.totalScore;
  if (client) client->Play("twirl");
  constexpr float twirlSeconds = 1.6f;
  if (!NewFTUESaveData::IsOpen(EFtueStageType::Common_FullScoreAnim)) {  // her first client just loves it
    co_await Seconds(twirlSeconds);
    co_return first.totalScore;
  }
  co_await ScoreRevealView::Show(mission, first);
  const int stars = mission.StarsFor(first.totalScore);
  if (stars >= mission.MostStars()) co_return first.totalScore;
  const std::optional<NextStar> offer =
      NextStar::Find(dressIds, mission.ScoreOf(stars + 1) - first.totalScore);
  if (!offer) co_return first.totalScore;
  if (Stage::Current()) Stage::Current()->Look("lost");
  if (client) client->Play("hope");
  if (co_await offer->Ask(stars)) {
    MissionAttempt& attempt = MissionAttempt::Current();
    attempt.isImproved = true;
    attempt.scoreBefore = first.totalScore;
    attempt.starsBefore = stars;
    if (Stage::Current()) Stage::Current()->Look("result");
    if (client) client->Play("twirl");
    co_await ScoreRevealView::Show(mission, count(), first);
  }
  co_return count().totalScore;
}
