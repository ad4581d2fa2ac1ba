/*
 * Moves a scroll list to either end for a guide and switches scrolling and the hint hands on or
 * off. All movements go through MoveTo, which keeps one tween at a time in movement_.
 */
#include "game/wardrobe/wardrobe_guide_control.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/scroll_view.h"

REGISTER_TYPE(WardrobeGuideControl)

constexpr float glideSeconds = 0.8f;

void WardrobeGuideControl::OnStart() {
  HideScrollDown();
  HideScrollUp();
}

void WardrobeGuideControl::HideScrollDown() {
  if (_scrollDownHand) _scrollDownHand->SetActive(false);
}
void WardrobeGuideControl::HideScrollUp() {
  if (_scrollUpHand) _scrollUpHand->SetActive(false);
}

void WardrobeGuideControl::SetScrollActive(bool enable) {
  for (const Ref<ScrollView>& scroll : {_scroll, _itemScroll})
    if (scroll) scroll->SetEnabled(enable);
}

void WardrobeGuideControl::ShowScrollDown(std::function<void()> action) {
  // The distance serves as the duration, so the speed is constant: from 0.25 it takes a quarter of
  // a second down to 0, and 0.75 up to 1.
  MoveTo(0, _scroll->Position().y, std::move(action));
}
void WardrobeGuideControl::ShowScrollUp(std::function<void()> action) {
  MoveTo(1, 1 - _scroll->Position().y, std::move(action));
}

// Takes the same time from any position and returns it, so that the caller knows how long the
// glide lasts.
float WardrobeGuideControl::ScrollDownToTarget() {
  MoveTo(0, glideSeconds, {});
  return glideSeconds;
}
float WardrobeGuideControl::ScrollUpToTarget() {
  MoveTo(1, glideSeconds, {});
  return glideSeconds;
}

void WardrobeGuideControl::MoveTo(float end, float seconds, std::function<void()> action) {
  // An earlier movement is cancelled, or two tweens would pull the list to different places.
  Tween::Cancel(movement_);
  movement_ =
      Tween::Value(_scroll->Owner(), _scroll->Position().y, end, seconds, [scroll = _scroll](float position) {
        // Stops the list's own motion at each step, so that it doesn't work against the tween.
        scroll->StopMoving();
        scroll->SetVerticalPosition(position);
      }).OnDone(std::move(action));
}
