// A part's score beside her, and a star on the bar.
#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/draw/sprites.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/particle_emitter.h"
#include "engine/ui/text.h"
#include "game/core/tables/number_text.h"
#include "game/items/views/dressup_ui_asset.h"
#include "game/missions/results/reward_score_view.h"
#include "game/sound/ui_sound.h"

// Draws the two small pieces that RewardScoreView directs: the score of one part and a star on the
// bar. A part goes through Show, Burst and Hide, and can be shown again after that. A star is put
// out by Init and lit by Show, and remembers when, so that the view can ask whether it is lit and
// whether that has only just happened.
REGISTER_TYPE(ScoreItemView)
REGISTER_TYPE(DressupScoreStarView)

static const Sprite* SignOf(const ScoreCategoryData& part) {
  // Bonus has no piece of clothing to show and gets a star; accessories are many kinds under one
  // sign, the earrings.
  switch (part.scoreCategory) {
    case ScoreCategoryType::Bonus:
      return Sprites::Find("ui/star");
    case ScoreCategoryType::Accessories:
      return DressupUIAsset::GetCategorySprite(DressCategory::Earrings);
    default:
      return DressupUIAsset::GetCategorySprite(part.des);
  }
}

void ScoreItemView::Show(const ScoreCategoryData& part, int added) {
  dressIcon->sprite = SignOf(part);
  scoreText->SetText(NumberText(part.score));
  // The parent goes with the text, so nothing of the extra is left when added is 0.
  textAddScore->Owner()->Parent()->SetActive(added > 0);
  textAddScore->SetText("+" + std::to_string(added));
  Owner()->SetActive(true);
  Owner()->Get<Animator>()->Play("Score");
  Owner()->Get<Animator>()->Advance(0);
}

void ScoreItemView::Burst(SceneObject& total) {
  Owner()->Get<Animator>()->Play("burst");
  effect->attractor = &total;
  effect->Play();
}

void ScoreItemView::Hide() { Owner()->SetActive(false); }

void DressupScoreStarView::Init(int score) {
  isLit_ = false;
  // A tween still running from Show would otherwise go on scaling the star after the reset below.
  Tween::CancelAll(Owner());
  Owner()->SetLocalScale({1, 1, 1});
  star->sprite = Sprites::Find("ui/star_empty");
  shine->SetActive(false);
  text1->SetText(NumberText(score));
  text1->color = scoreNormal;
}

void DressupScoreStarView::Show() {
  isLit_ = true;
  litAt_ = FrameClock::Current().time;
  star->sprite = Sprites::Find("ui/star");
  text1->color = scoreComplete;
  shine->SetActive(true);
  // Jumps to 1.5 and settles at 1.12, so a lit star stays a little larger than an unlit one.
  Owner()->SetLocalScale({1.5f, 1.5f, 1});
  Tween::Scale(Owner(), 1.12f, 0.3f).Easing(Ease::BackOut);
  UISound::PlaySfx("audio/sfx/rewards_collected");
}

bool DressupScoreStarView::InShowComplete() const {
  constexpr double seconds = 1.2;
  return isLit_ && FrameClock::Current().time < litAt_ + seconds;
}
