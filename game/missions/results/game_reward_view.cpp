/*
 * Runs the cut-scene in which a look is judged and waits until its scores are counted. Play fills
 * the score view, starts the scene from its beginning and waits for the finish event or a skip,
 * then for the count itself. The events come from ScoreTimeline through GlobalEvent and set the
 * flags that Play watches. Play can be called again on the same view, with Rest in between to
 * clear the screen for a question.
 */
#include "game/missions/results/game_reward_view.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/cutscene/cut_scenes.h"
#include "game/common/wardrobe/next_star.h"
#include "game/core/analytics/game_analytics.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/missions/mission_manager.h"
#include "game/missions/results/reward_score_view.h"
#include "game/missions/results/score_timeline.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(GameRewardView)

// Moments of the cut-scene. In between she only holds her last pose.
constexpr float holdsFrom = 9, holdsUntil = 24.97f;

Task<Ref<GameRewardView>> GameRewardView::Create(std::string panel) {
  co_return co_await GameEntry::GetModule<UIManager>().OpenUI<GameRewardView>(std::move(panel));
}

void GameRewardView::OnCreated() {
  _topRoot->SetActive(NewFTUESaveData::IsOpen(EFtueStageType::Common_ScoreDisplay));
  skipBtn->onClick.Add<&GameRewardView::Skip>(this);
  GlobalEvent::AddEvent<&GameRewardView::OnFinished>(ScoreTimeline::SCORE_ANI_FINISH, this);
  GlobalEvent::AddEvent<&GameRewardView::OnEnd>(ScoreTimeline::SCORE_ANI_END, this);
  GlobalEvent::AddEvent(ScoreTimeline::SCORE_ANI_FINAL, this,
                        [this](const Arguments&) { skipBtn->Owner()->SetActive(false); });
}

void GameRewardView::OnDestroyed() {
  // The view has loaded the scene itself and so has to remove it too.
  if (scene_) scene_->Owner()->Destroy();
  UIPanel::OnDestroyed();
}

Task<> GameRewardView::Play(ClientMissionConfig mission, MissionScore score, const NextStar* improved) {
  // The view may be closed during a wait; this reference tells the conditions below, which would
  // otherwise touch a dead object.
  const Ref<GameRewardView> self = this;
  isFinished_ = isSkipped_ = false;
  rewardScore->Owner()->SetActive(true);
  if (improved)
    rewardScore->ShowRewardScore(score, mission, improved->piece->dress->clothesType, improved->gain);
  else
    rewardScore->ShowRewardScore(score, mission);
  // Needs both the panel's own setting and the saved flag. While it holds, neither the button nor
  // the back key skips.
  isFirstPhoto_ =
      seesFirstPhoto && GameEntry::GetModule<StorageManager>().StorageData().missionData->firstSelfieMission;
  skipBtn->Owner()->SetActive(NewFTUESaveData::IsOpen(EFtueStageType::DressUp_ShowSkipButton) &&
                              !isFirstPhoto_);
  // Loaded once and kept, so a second round only rewinds it.
  if (!scene_) scene_ = CutScenes::Load(scene);
  if (scene_) scene_->SetTime(0);
  if (scene_) scene_->Play();
  // Also ends at once when the scene couldn't be loaded, as no event would ever come.
  co_await Until([self] { return !self || !self->scene_ || self->isFinished_ || self->isSkipped_; });
  if (self && !scene_) Skip();  // nothing else would call up the scores
  co_await Until([self] { return !self || !self->rewardScore->InScoreAni(); });
}

void GameRewardView::Rest() {
  rewardScore->Owner()->SetActive(false);
  skipBtn->Owner()->SetActive(false);
}

void GameRewardView::OnEnd() {
  // Sends the scene back to second 9 when its end is signalled, so she goes on holding her pose
  // for as long as the view is open.
  if (scene_) scene_->SetTime(holdsFrom);
}

void GameRewardView::Skip() {
  // Does nothing once the scores are finished, and only the first of several presses counts.
  if (isFinished_ || std::exchange(isSkipped_, true)) return;
  skipBtn->Owner()->SetActive(false);
  // Without a scene it was Play that called, not the player, so there is nothing to log.
  if (scene_)
    GameAnalytics::LogEvent("skip_button", {{"location_source", "ScoringSceneSkipAnimation"},
                                            {"mission_uuid", MissionAttempt::Current().uuid},
                                            {"mission_id", MissionAttempt::Current().id}});
  rewardScore->OnSkip();
  if (scene_) scene_->SetTime(holdsUntil);
}

bool GameRewardView::OnBackButtonPress() {
  if (!isFirstPhoto_) Skip();
  // The answer is the same when nothing was skipped, so the first photo gives the key no other
  // effect.
  return true;
}
