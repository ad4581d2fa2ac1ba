/*
 * Counts the seconds without a touch while enabled and fades the hint in at waitTime. A fade
 * starts only when isShown_ changes, so Show can be called each frame.
 */
#include "game/events/contest/game_standby_tip.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"

REGISTER_TYPE(GameStandbyTip)

void GameStandbyTip::OnCreated() { Owner()->Get<CanvasGroup>()->alpha = 0; }

void GameStandbyTip::SetShowEnable(bool isEnabled) {
  isEnabled_ = isEnabled;
  idle_ = 0;
  if (!isEnabled) Show(false);
}

void GameStandbyTip::Show(bool isShown) {
  if (std::exchange(isShown_, isShown) != isShown) Tween::Fade(Owner(), isShown ? 1 : 0, 0.2f);
}

void GameStandbyTip::OnUpdate() {
  if (!isEnabled_) return;
  if (Input::AnyTouch()) {
    idle_ = 0;
    // A touch before the hint has appeared just restarts the wait; Once ends only after it was
    // seen.
    if (isShown_ && showMode == TipShowMode::Once) return SetShowEnable(false);
    return Show(false);
  }
  idle_ += FrameClock::Current().delta;
  if (idle_ >= waitTime) Show(true);
}
