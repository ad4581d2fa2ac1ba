/*
 * Plays the gain of a new score over an earlier one, group by group, in a panel that closes by
 * itself. Play starts from the old total and hands each group that gained something to Reveal,
 * which shows the plates, sends sparks to the total and counts it up. ShowTotal draws total, bar
 * and stars at each step and keeps shown_ and lit_, from which the next step goes on. A skip only
 * sets isSkipped_; Wait then returns at once, and Play goes straight to the final total.
 */
#include "game/missions/results/score_reveal_view.h"

#include <algorithm>

#include "engine/base/clock.h"
#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/particle_emitter.h"
#include "engine/ui/text.h"
#include "game/core/saving/new_ftue_save_data.h"
#include "game/core/start/game_entry.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/services/vibration_module.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ScoreRevealView)

Task<> ScoreRevealView::Show(const ClientMissionConfig& mission, const MissionScore& score,
                             const MissionScore& before) {
  const Ref<ScoreRevealView> view =
      co_await GameEntry::UIManager().OpenUI<ScoreRevealView>("ui/MissionResultView");
  if (!view) co_return;
  co_await view->Play(mission, score, before);
  // The panel may have gone while it played, so it is closed only if it is still there.
  if (view && !view->IsDying()) view->ClosePanel();
}

void ScoreRevealView::OnCreated() {
  // Even while the button is hidden, the back button skips.
  skip->Owner()->SetActive(NewFTUESaveData::IsOpen(EFtueStageType::DressUp_ShowSkipButton));
  skip->onClick.Add(this, [this] { isSkipped_ = true; });
}

bool ScoreRevealView::OnBackButtonPress() {
  isSkipped_ = true;
  return true;
}

// Ends when the time is up, on a skip, or when the view is gone. It doesn't tell which, so callers
// check self and isSkipped_ before they go on.
Task<> ScoreRevealView::Wait(float seconds) {
  const Ref<ScoreRevealView> self = this;
  const double end = FrameClock::Current().time + seconds;
  co_await Until([self, end] { return !self || self->isSkipped_ || FrameClock::Current().time >= end; });
}

// Takes its arguments by value, as they are read again after many waits.
Task<> ScoreRevealView::Play(ClientMissionConfig mission, MissionScore score, MissionScore before) {
  using enum ScoreCategoryType;
  const Ref<ScoreRevealView> self = this;
  mission_ = std::move(mission);
  for (int i = 0; i < 3; ++i) {
    const Ref<SceneObject>& star = stars->Children()[std::size_t(i)];
    star->SetActive(i < mission_.MostStars());
    star->Find("needed")->Get<Text>()->SetText(std::to_string(mission_.ScoreOf(i + 1)));
  }
  // Lights the stars that the earlier score had already reached, before anything is added.
  ShowTotal(float(before.totalScore));
  co_await Wait(0.5f);
  for (const std::vector<ScoreCategoryType>& group :
       {std::vector{Shirt, Coat, Dress, Hair_Makeup, Accessories}, std::vector{Shoes, Bottom},
        std::vector{Bonus}}) {
    std::vector<ScoreCategoryData> parts;
    for (const ScoreCategoryType category : group) {
      // Only what a part has gained is shown: 120 now and 80 before give a plate with 40. A part
      // that stayed equal or fell gets none.
      const int gain = score.ScoreOf(category) - before.ScoreOf(category);
      if (gain <= 0) continue;
      parts.push_back(*score.Find(category));
      parts.back().score = gain;
    }
    if (self && !isSkipped_ && !parts.empty()) co_await Reveal(std::move(parts));
  }
  if (!self) co_return;
  for (const Ref<SceneObject>& plate : plates->Children()) plate->SetActive(false);
  skip->Owner()->SetActive(false);
  // A count cut short by a skip is still running and would write over the final total.
  Tween::CancelAll(total->Owner());
  // Sets the true total, whatever the steps added up to: they leave out parts that fell, and stop
  // at the last star's score.
  ShowTotal(float(score.totalScore));
  // Seconds and not Wait, which would return at once after a skip and leave no time to read the
  // result.
  co_await Seconds(isSkipped_ ? 0.8f : 1.2f);
}

Task<> ScoreRevealView::Reveal(std::vector<ScoreCategoryData> parts) {
  constexpr float apart = 0.16f, readSeconds = 0.9f, flySeconds = 0.5f, countSeconds = 0.7f;
  const Ref<ScoreRevealView> self = this;
  float sum = 0;
  for (const ScoreCategoryData& part : parts) {
    const Ref<SceneObject> plate = plates->Find(NameOf(part.scoreCategory));
    // Added before the plate is looked up, so a part without a plate still counts in the total.
    sum += float(part.score);
    if (!plate) continue;
    plate->Find("icon")->Get<Image>()->sprite = part.scoreCategory == ScoreCategoryType::Bonus
                                                    ? Sprites::Find("ui/star")
                                                    : DressupUIAsset::GetCategorySprite(part.des);
    plate->Find("label")->Get<Text>()->SetText(std::to_string(part.score));
    plate->SetActive(true);
    plate->SetLocalScale({0.4f, 0.4f, 1});
    Tween::Scale(plate.Get(), 1, 0.26f).Easing(Ease::BackOut);
    UISound::PlaySfx("audio/sfx/points");
    co_await Wait(apart);
    // Plates left standing by this return are hidden by Play.
    if (!self || isSkipped_) co_return;
  }
  co_await Wait(readSeconds);
  if (!self || isSkipped_) co_return;
  for (const ScoreCategoryData& part : parts) {
    const Ref<SceneObject> plate = plates->Find(NameOf(part.scoreCategory));
    if (!plate) continue;
    const Ref<ParticleEmitter> sparks = plate->Find("sparks")->Get<ParticleEmitter>();
    sparks->attractor = total->Owner();
    sparks->Owner()->SetActive(true);
    sparks->Play();
    Tween::Scale(plate.Get(), 1.12f, 0.12f).BackAndForth(2);
  }
  // Once for the whole group, however many plates send sparks.
  GameEntry::VibrationModule().GetVibrationService().PlayPreset(VibrationPresetType::RigidImpact);
  co_await Wait(flySeconds);
  if (!self || isSkipped_) co_return;
  // With the last star at 400, a total of 350 and a gain of 90 count to 400, not 440.
  const auto most = float(mission_.ScoreOf(mission_.MostStars()));
  Tween::Value(total->Owner(), shown_, std::min(most, shown_ + sum), countSeconds, [this](float value) {
    ShowTotal(value);
  }).Easing(Ease::SineInOut);
  // A little longer than the count, so that shown_ has arrived before the next group starts from
  // it.
  co_await Wait(countSeconds + 0.1f);
  if (!self) co_return;
  for (const ScoreCategoryData& part : parts)
    if (const Ref<SceneObject> plate = plates->Find(NameOf(part.scoreCategory))) plate->SetActive(false);
}

// Each star has an equal part of the bar, whatever its points.
void ScoreRevealView::ShowTotal(float value) {
  shown_ = value;
  total->SetText(std::to_string(int(value + 0.5f)));
  // Stars go by the rounded value, as the text does: at 199.6 the text reads 200 and a star at 200
  // lights.
  const int most = mission_.MostStars(), reached = mission_.StarsFor(int(value + 0.5f));
  const auto from = float(reached > 0 ? mission_.ScoreOf(reached) : 0);
  const float step = reached < most ? std::max(1.f, float(mission_.ScoreOf(reached + 1)) - from) : 1;
  // That rounding can put value just below from, here by 0.4; the max keeps the bar from falling
  // back. The step of at least 1 avoids a division by zero.
  const float share =
      reached < most ? (float(reached) + std::max(0.f, value - from) / step) / float(most) : 1;
  // Never narrower than 38, even at a total of zero.
  fill->Owner()->Rect()->SetWidth(std::max(38.f, bar->Rect()->Width() * share));
  fill->sprite = Sprites::Find(reached > 0 ? "ui/bar_teal" : "ui/bar_honey");
  // lit_ only goes up, so each star lights once, and a jump over several lights them all in this
  // call.
  for (; lit_ < reached; ++lit_) Light(*stars->Children()[std::size_t(lit_)]);
}

void ScoreRevealView::Light(SceneObject& star) {
  star.Find("star")->Get<Image>()->sprite = Sprites::Find("ui/star");
  star.Find("needed")->Get<Text>()->color = reachedColor;
  star.Find("shine")->SetActive(true);
  // From 1.5 down to 1.12, where it stays, larger than the stars not yet reached.
  star.SetLocalScale({1.5f, 1.5f, 1});
  Tween::Scale(&star, 1.12f, 0.3f).Easing(Ease::BackOut);
  UISound::PlaySfx("audio/sfx/rewards_collected");
  GameEntry::VibrationModule().GetVibrationService().PlayPreset(VibrationPresetType::SoftImpact);
}
