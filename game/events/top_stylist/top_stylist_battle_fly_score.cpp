/*
 * Shows the points of one part of a look, carries them to a target and reports the landing. Fly
 * fills the label and starts Go, which runs the timed steps and destroys the object at the end, so
 * each one serves a single flight.
 */
#include "game/events/top_stylist/top_stylist_battle_fly_score.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/items/scoring/mission_score.h"
#include "game/items/views/dressup_ui_asset.h"

REGISTER_TYPE(TopStylistBattleFlyScore)

void TopStylistBattleFlyScore::Fly(const ScoreCategoryData& part, bool isMine, Ref<SceneObject> to,
                                   std::function<void()> onLanded) {
  if (isMine) side->color = mineColor;
  // Bonus and make-up have no piece whose category could give an icon, so they bring their own.
  if (part.scoreCategory == ScoreCategoryType::Bonus)
    dressIcon->sprite = bonusIcon;
  else if (part.scoreCategory == ScoreCategoryType::Hair_Makeup)
    dressIcon->sprite = makeupIcon;
  else
    dressIcon->sprite = DressupUIAsset::GetCategorySprite(part.des);
  scoreText->SetText(std::to_string(part.score));
  StartRoutine(Go(std::move(to), std::move(onLanded)));
}

// It waits until all have been read, then goes with a small leap.
Routine TopStylistBattleFlyScore::Go(Ref<SceneObject> to, std::function<void()> onLanded) {
  constexpr float appears = 0.25f, isRead = 1.5f, flies = 0.58f, fades = 0.12f;
  Owner()->GetOrAdd<CanvasGroup>()->alpha = 1;
  Owner()->SetLocalScale({0.3f, 0.3f, 1});
  Tween::Scale(Owner(), 1, appears).Easing(Ease::BackOut);
  // It lifts off after 1.75 seconds, lands at 2.33 and is gone at 2.45.
  co_await Seconds(appears + isRead);
  // Without a target it stays in place, but the times and the callback remain, so its points still
  // count.
  if (to) {
    Tween::Move(Owner(), to->Position(), flies).Easing(Ease::BackIn);
    Tween::Scale(Owner(), 0.5f, flies).Easing(Ease::CubicIn);
  }
  co_await Seconds(flies);
  // Called before the fade, so that the card starts counting as the points arrive.
  onLanded();
  Tween::Fade(Owner(), 0, fades);
  co_await Seconds(fades);
  Owner()->Destroy();
}
