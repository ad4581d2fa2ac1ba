/*
 * Works out the score of a look and lets the view reveal it. Judge counts once at the start, and
 * returns that score early if the show is switched off, not yet open to the player or its panel
 * doesn't come up. After the show it may offer to improve a piece that would bring the next star;
 * if the player agrees, the reveal runs a second time. The score returned at the end is counted
 * afresh, so it includes the improvement.
 */
#include "game/missions/results/judging.h"

#include "engine/base/log.h"
#include "engine/base/task_wait.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/dressup_switches.h"
#include "game/common/stage/stage.h"
#include "game/common/wardrobe/next_star.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/items/scoring/score_manager.h"
#include "game/missions/mission_manager.h"
#include "game/missions/results/game_reward_view.h"

constexpr const char* lastPose = "dress_up_a_07_standby";

static MissionScore Count(const ClientMissionConfig& mission, const std::vector<std::string>& dressIds) {
  MissionScore score =
      GameEntry::GetModule<ScoreManager>().GetCalculateTotalPower(dressIds, mission.BonusTags());
  // A tester's wish for 2 stars gives the score of the second star, but never less than that of
  // the first; 0 gives a score of 0.
  if (const std::optional<int> stars = GameDebugDressup::FastResult)
    score.totalScore = *stars > 0 ? std::max(mission.ScoreOf(1), mission.ScoreOf(*stars)) : 0;
  return score;
}

Task<int> Judge(ClientMissionConfig mission, std::vector<std::string> dressIds, Ref<Role> client,
                std::string panel) {
  const MissionScore first = Count(mission, dressIds);
  if (GameDebugDressup::SkipResultCamera || MissionManager::IsSkipScoreAni) co_return first.totalScore;
  if (!NewFTUESaveData::IsOpen(EFtueStageType::Common_FullScoreAnim)) {  // her first client just loves it
    constexpr float twirlSeconds = 1.6f;
    if (client) client->Play("twirl");
    co_await Seconds(twirlSeconds);
    co_return first.totalScore;
  }
  const Ref<GameRewardView> view = co_await GameRewardView::Create(panel);
  if (!view) co_return first.totalScore;
  co_await view->Play(mission, first);

  const int stars = mission.StarsFor(first.totalScore);
  // Only the missing points are asked for: with 900 points and the next star at 1000, the search
  // gets 100. At the highest star there is no offer.
  const std::optional<NextStar> offer =
      stars < mission.MostStars() ? NextStar::Find(dressIds, mission.ScoreOf(stars + 1) - first.totalScore)
                                  : std::nullopt;
  if (view && offer) {
    view->Rest();
    if (Stage::Current()) Stage::Current()->Look("lost");
    if (client) client->Play("hope");
    // The attempt notes score and stars from before the improvement, taken from the first count.
    if (co_await offer->Ask(stars) && view && Stage::Current()) {
      MissionAttempt& attempt = MissionAttempt::Current();
      attempt.isImproved = true;
      attempt.scoreBefore = first.totalScore;
      attempt.starsBefore = stars;
      co_await Stage::Current()->Cover();
      if (Stage::Current()) Stage::Current()->Look("result", true);
      if (Stage::Current()) Stage::Current()->Uncover();
      // Counted again, since the same pieces are worth more now than in the first count.
      if (view) co_await view->Play(mission, Count(mission, dressIds), &*offer);
    }
  }
  if (client) client->Play(lastPose);
  if (view) view->ClosePanel();
  co_return Count(mission, dressIds).totalScore;
}
