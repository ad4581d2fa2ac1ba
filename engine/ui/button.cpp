/*
 * Turns clicks into onClick or a change of isOn. SetOn leaves shareOn_ behind, and OnUpdate moves
 * it towards the new state, while ShowShare turns it into transparency and the place of the knob.
 */
#include "engine/ui/button.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/style.h"

REGISTER_TYPE(Button)
REGISTER_TYPE(Toggle)
OPERATIONS(Toggle, SetOn)

void Button::OnPointerClick(PointerEvent&) {
  if (IsInteractable()) onClick();
}

void Toggle::OnPointerClick(PointerEvent&) {
  if (IsInteractable() && !(group && isOn)) SetOn(!isOn);  // the chosen one of a group stays on
}

void Toggle::SetOn(bool newOn) {
  if (isOn == newOn) return;
  isOn = newOn;
  ShowState();
  // The others are switched off and report it before this one reports. Their newOn is false, so
  // the calls go no deeper.
  if (group && newOn)
    for (Toggle* other : group->GetAllInChildren<Toggle>(true))
      if (other != this && other->group == group) other->SetOn(false);
  onChanged(newOn);
}

void Toggle::SetOnWithoutNotice(bool newOn) {
  isOn = newOn;
  // With the share already at its end, OnUpdate finds nothing to fade.
  shareOn_ = isOn ? 1 : 0;
  ShowState();
}

void Toggle::OnCreated() {
  Selectable::OnCreated();
  if (label) plainColor_ = label->color;
  if (knob && knob->Rect()) knobGap_ = std::abs(knob->Rect()->anchoredPosition.x);
}

void Toggle::OnEnabled() {
  shareOn_ = isOn ? 1 : 0;
  Selectable::OnEnabled();
}

void Toggle::OnUpdate() {
  Selectable::OnUpdate();
  // The exact comparison works because Clamp01 ends on 0 or 1.
  if (shareOn_ == (isOn ? 1 : 0)) return;
  const float seconds = Style::Duration("toggle");
  const float step = seconds > 0 ? FrameClock::Current().realDelta / seconds : 1;
  shareOn_ = Clamp01(shareOn_ + (isOn ? step : -step));
  ShowShare();
}

void Toggle::ShowState() {
  Selectable::ShowState();
  if (label && onColor.a > 0 && IsInteractable()) label->color = isOn ? onColor : plainColor_;
  ShowShare();
}

void Toggle::ShowShare() {
  // Eases both ends: a share of 0.25 shows as about 0.16.
  const float share = shareOn_ * shareOn_ * (3 - 2 * shareOn_);
  if (on) {
    on->SetActive(share > 0);
    if (Graphic* picture = on->Get<Graphic>()) picture->color.a = share;
  }
  if (off) off->SetActive(share < 1);
  if (!knob || !knob->Rect()) return;
  RectTransform& rect = *knob->Rect();
  // Anchor and pivot move together, so the gap only changes sign: from 6 through 0 to -6.
  rect.anchorMin.x = rect.anchorMax.x = rect.pivot.x = share;
  rect.anchoredPosition.x = Lerp(knobGap_, -knobGap_, share);
}
