/*
 * Plays a short timed sequence for a piece that has just gained one star: old power and stars, the
 * power counting up, then the stars moving, and the object hides itself. Play sets the order with
 * waits, and PlayValueAdd starts the tweens for the number.
 */
#include "game/wardrobe/star_up_play_effect_submit.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/inventory/prop_bag_data.h"
#include "game/items/scoring/score_manager.h"
#include "game/ui/widgets/star_row.h"

REGISTER_TYPE(StarUpPlayEffect_Submit)

constexpr float showSeconds = 0.8f, countSeconds = 0.5f, pulseSeconds = 0.25f, restSeconds = 1.3f;

Task<> StarUpPlayEffect_Submit::Play(const PropBagData& piece) {
  const Ref<StarUpPlayEffect_Submit> self = this;
  // The piece already has its new star, so the state before is taken as one star less.
  const int stars = piece.Star();
  const int from = GameEntry::GetModule<ScoreManager>().GetItemTotalPower(*piece.dress, stars - 1),
            to = GameEntry::GetModule<ScoreManager>().GetItemTotalPower(*piece.dress, stars);
  Owner()->SetActive(true);
  _mStarView->SetCount(stars - 1);
  _mScoreSource->SetText(NumberText(from));
  _mScoreAdd->SetText("+" + NumberText(to - from));
  // The previous run faded this text out, so it must be made visible again.
  _mScoreAdd->color.a = 1;
  co_await Seconds(showSeconds);
  // The component may be destroyed during a wait, so self is tested after each one before members
  // are touched.
  if (!self) co_return;
  PlayValueAdd(from, to);
  co_await Seconds(countSeconds);
  if (!self) co_return;
  _mStarView->SetCount(stars);
  for (int i = 0; i < stars; ++i) {
    SceneObject* star = _mStarView->Owner()->Children()[std::size_t(i)].Get();
    const bool isNew = i == stars - 1;
    star->SetLocalScale(isNew ? Vector3{2.6f, 2.6f, 1} : Vector3{1.2f, 1.2f, 1});
    // With 3 stars the delays are 0, 0.03 and 0.06 seconds: the first two swell a little, and the
    // third shrinks from 2.6 into its place last.
    Tween::Scale(star, 1, pulseSeconds).Delay(0.03f * float(i)).Easing(Ease::BackOut);
  }
  co_await Seconds(restSeconds);
  if (self) Owner()->SetActive(false);
}

void StarUpPlayEffect_Submit::PlayValueAdd(int from, int to) {
  Tween::Value(Owner(), float(from), float(to), countSeconds,
               [this](float power) { _mScoreSource->SetText(NumberText(int(power))); });
  // Both tweens wait until the counting is over, which is also when Play adds the new star.
  Tween::Fade(_mScoreAdd->Owner(), 0, 0.3f).Delay(countSeconds);
  Tween::Scale(_mScoreSource->Owner(), 1.2f, pulseSeconds).Delay(countSeconds).BackAndForth(2);
}
