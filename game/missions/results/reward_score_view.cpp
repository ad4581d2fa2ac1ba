/*
 * Plays a score in steps that global events set off. ShowRewardScore has to come first: it stores
 * score and mission and puts everything back to zero. Each event then starts one ShowPart task for
 * each part it names, and these run side by side, add to counted_ and let ShowTotalScoreAni count
 * the total up to it. ShowScore draws total, bar and stars for both the count and a skip. After
 * each wait a task checks run_ and isSkipped_, so that an old or skipped one stops.
 */
#include "game/missions/results/reward_score_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/slider.h"
#include "engine/ui/text.h"
#include "game/common/stage/stage.h"
#include "game/common/stage/stage_view.h"
#include "game/core/basics/global_event.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/catalogue/game_enum_tool.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/missions/results/score_timeline.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"

REGISTER_TYPE(RewardScoreView)

void RewardScoreView::OnCreated() {
  GlobalEvent::AddEvent<&RewardScoreView::OnPlayScoreAni>(ScoreTimeline::SCORE_ANI_EVENT, this);
  GlobalEvent::AddEvent<&RewardScoreView::OnShowBonusTip>(ScoreTimeline::SCORE_ANI_BONUS, this);
  // On a lower screen she is smaller: they come closer together, as she does.
  const StageView* view = Stage::Current() ? Stage::Current()->eye->View() : nullptr;
  const float above = view ? view->coveredAbove : 0;
  // The covered strip is taken off both heights, as neither can use it. With 200 covered, a screen
  // of 1800 and a root of 2200 give 1600 / 2000, a scale of 0.8.
  const float scale = (Canvas::AuthoredScreenSize().y - above) / (effectRoot->Rect()->Height() - above);
  effectRoot->SetLocalScale({scale, scale, 1});
}

// Whole stars first, then the way to the next one as a fraction. With stars at 100, 200 and 400, a
// score of 150 has one star and half the way to the second: (1 + 0.5) / 3 = 0.5.
float ShareOfBar(int score, const ClientMissionConfig& mission) {
  const int most = mission.MostStars(), reached = mission.StarsFor(score);
  // Past the last star there is no next one to measure against, so the bar is simply full.
  if (reached >= most) return 1;
  const int from = reached > 0 ? mission.ScoreOf(reached) : 0;
  // At least 1, so that two stars with the same score don't divide by zero.
  const auto step = float(std::max(1, mission.ScoreOf(reached + 1) - from));
  return (float(reached) + float(score - from) / step) / float(most);
}

void RewardScoreView::ShowRewardScore(const MissionScore& score, const ClientMissionConfig& mission,
                                      DressCategory improved, int added) {
  // Tasks still waiting from an earlier call see another number and stop before they touch the new
  // score.
  ++run_;
  score_ = score;
  mission_ = mission;
  improved_ = improved;
  added_ = added;
  counted_ = 0;
  isSkipped_ = false;
  HideParts();
  winScoreBarObj->SetActive(false);
  for (std::size_t i = 0; i < _stars.size(); ++i) {
    _stars[i]->Owner()->SetActive(int(i) < mission_.MostStars());
    RectTransform& place = *_stars[i]->Owner()->Rect();  // each star has an equal part of the bar
    // The star stands where its part of the bar ends: with three stars at 1/3, 2/3 and 1, which
    // matches ShareOfBar.
    place.anchorMin.x = place.anchorMax.x = float(i + 1) / float(mission_.MostStars());
    _stars[i]->Init(mission_.ScoreOf(int(i) + 1));
  }
  // Needs mission_ and the stars set up above; it also sets shown_ to 0, where the next count
  // starts.
  ShowScore(0);
}

void RewardScoreView::HideParts() {
  // The tween's id goes back to 0 here because InScoreAni takes any other one for a running count.
  Tween::Cancel(std::exchange(counting_, 0));
  for (const Ref<ScoreItemView>& place : scoreTrans) place->Hide();
  bonusTipObj->SetActive(false);
}

void RewardScoreView::OnPlayScoreAni(const Arguments& arguments) {
  using enum ScoreCategoryType;
  if (isSkipped_) return;
  const auto category = arguments.Get<ScoreCategoryType>(0);
  // Down and Up stand for groups of parts; any other category comes alone.
  const std::vector<ScoreCategoryType> parts = category == Down ? std::vector{Shoes, Bottom}
                                               : category == Up
                                                   ? std::vector{Shirt, Coat, Dress, Hair_Makeup, Accessories}
                                                   : std::vector{category};
  for (const ScoreCategoryType part : parts) ShowPart(part).Forget();
}

// Takes 2.74 seconds until the part counts: 0.5 before it shows, 0.25 to the sound, 1.5 to read
// it, 0.38 for the flight and 0.11 for the bar to react. A part that the score lacks shows
// nothing.
Task<> RewardScoreView::ShowPart(ScoreCategoryType category) {
  const Ref<RewardScoreView> self = this;
  const int run = run_;
  const auto isOver = [&] { return !self || run_ != run || isSkipped_; };
  co_await Seconds(0.5f);
  if (isOver()) co_return;
  // Points into score_, which the next ShowRewardScore overwrites; the isOver checks keep it from
  // being read after that.
  const ScoreCategoryData* part = score_.Find(category);
  if (!part) co_return;
  // The places start with the category of value 1, hence the minus one.
  const Ref<ScoreItemView> place = scoreTrans[std::size_t(category) - 1];
  place->Show(*part, improved_ != DressCategory::None && part->des == improved_ ? added_ : 0);
  co_await Seconds(0.25f);
  if (isOver()) co_return;
  UISound::PlaySfx("audio/sfx/points");
  co_await Seconds(1.5f);
  if (isOver()) co_return;
  place->Burst(*totalScoreText->Owner());
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::RigidImpact);
  co_await Seconds(0.38f);
  if (isOver()) co_return;
  ani->Play("complete_bar_ani");
  co_await Seconds(0.11f);
  if (isOver()) co_return;
  // Parts of one group arrive together. Each adds its own score and restarts the count, so the
  // last one leads to the sum of all.
  counted_ += part->score;
  co_await Seconds(ShowTotalScoreAni(counted_));
  if (isOver()) co_return;
  place->Hide();
  if (category == ScoreCategoryType::Bonus) bonusTipObj->SetActive(false);
}

float RewardScoreView::ShowTotalScoreAni(int toScore) {
  Tween::Cancel(counting_);
  // The count ends at the last star's score, where the bar is full, even if the parts add up to
  // more.
  const int goal = std::min(toScore, mission_.ScoreOf(mission_.MostStars()));
  // Time follows the way on the bar, not the points: from empty to half takes 1.5 seconds, while a
  // tenth would take 0.3 and is raised to 1.
  const float seconds = std::clamp(3 * (ShareOfBar(goal, mission_) - ShareOfBar(shown_, mission_)), 1.f, 5.f);
  counting_ = Tween::Value(Owner(), float(shown_), float(goal), seconds, [this](float value) {
                ShowScore(int(value));
              }).OnDone([this] { counting_ = 0; });
  return seconds;
}

void RewardScoreView::ShowScore(int score) {
  shown_ = score;
  totalScoreText->SetText(NumberText(score));
  const int reached = mission_.StarsFor(score);
  scoreBar->SetValue(ShareOfBar(score, mission_));
  scoreBar->fill->Owner()->Get<Image>()->sprite = Sprites::Find(reached > 0 ? "ui/bar_teal" : "ui/bar_honey");
  for (int i = 0; i < reached; ++i) {
    // This runs for each step of the count, so a lit star must be passed over or its sound and
    // jump would start again.
    if (_stars[std::size_t(i)]->InShow()) continue;
    _stars[std::size_t(i)]->Show();
    // After a skip several stars may light at once; OnSkip gives a single vibration for them all.
    if (!isSkipped_)
      GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
          VibrationPresetType::SoftImpact);
  }
  // The full bar is celebrated once; ShowRewardScore hides the object and so makes it ready again.
  if (reached < mission_.MostStars() || winScoreBarObj->IsActiveSelf()) return;
  winScoreBarObj->SetActive(true);
  ani->Play("score_bar_ani");
}

void RewardScoreView::OnShowBonusTip() {
  if (isSkipped_ || !score_.Find(ScoreCategoryType::Bonus)) return;
  for (const Ref<SceneObject>& old : bonusTipObj->Children()) old->Destroy();
  for (const DressTag1 tag : mission_.BonusTags()) {
    const Ref<SceneObject> style = Instantiate("parts/Chip", bonusTipObj.Get());
    style->Find("icon")->SetActive(true);
    style->Find("icon")->Get<Image>()->sprite = DressupUIAsset::GetBonusSprite(tag, false);
    style->Find("icon")->Get<Image>()->color = Color(1, 1, 1);
    style->Find("label")->Get<Text>()->SetText(GameEnumTool::GetShowName(tag));
  }
  bonusTipObj->SetActive(true);
}

void RewardScoreView::OnSkip() {
  // Set before ShowScore, which reads it to hold back the stars' vibrations, and it stops the
  // waiting parts too.
  isSkipped_ = true;
  skippedAt_ = FrameClock::Current().time;
  HideParts();
  ShowScore(score_.totalScore);
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
}

bool RewardScoreView::InScoreAni() const {
  constexpr double settling = 1;
  // A skip counts as moving for one more second, and a star for as long as InShowComplete says, so
  // a caller that waits on this leaves time to see the end.
  return counting_ > 0 || (isSkipped_ && FrameClock::Current().time < skippedAt_ + settling) ||
         std::ranges::any_of(_stars, [](const auto& star) { return star->InShowComplete(); });
}
