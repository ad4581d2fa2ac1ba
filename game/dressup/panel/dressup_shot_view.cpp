/*
 * Fades a white image in over a quarter of a second, dispatches the event with the given type once
 * it is fully white, then fades it out and closes the panel.
 */
#include "game/dressup/panel/dressup_shot_view.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "game/core/basics/global_event.h"

REGISTER_TYPE(DressUpShotView)

void DressUpShotView::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  PlayShotAni(args.Get<DressUpShotType>(0));
}

void DressUpShotView::PlayShotAni(DressUpShotType type) {
  constexpr float seconds = 0.25f;
  Tween::Fade(whiteImage.Get(), 1, seconds).Easing(Ease::CubicIn).OnDone([this, type] {
    GlobalEvent::DispatchEvent("DressShotEventUI", type);
    Tween::Fade(whiteImage.Get(), 0, seconds).Easing(Ease::CubicIn).OnDone([this] { ClosePanel(); });
  });
}
