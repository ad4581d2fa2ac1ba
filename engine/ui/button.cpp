#include "engine/ui/button.h"

#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/scene/rect_transform.h"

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
  SetOnWithoutNotice(newOn);
  if (group && newOn)
    for (Toggle* other : group->GetAllInChildren<Toggle>(true))
      if (other != this && other->group == group) other->SetOn(false);
  onChanged(newOn);
}

void Toggle::SetOnWithoutNotice(bool newOn) {
  isOn = newOn;
  ShowState();
}

void Toggle::OnCreated() {
  Selectable::OnCreated();
  if (label) plainColor_ = label->color;
}

void Toggle::ShowState() {
  Selectable::ShowState();
  if (label && onColor.a > 0 && IsInteractable()) label->color = isOn ? onColor : plainColor_;
  if (on) on->SetActive(isOn);
  if (off) off->SetActive(!isOn);
  if (!knob || !knob->Rect()) return;
  RectTransform& rect = *knob->Rect();
  const float side = isOn ? 1 : 0, gap = std::abs(rect.anchoredPosition.x);
  rect.anchorMin.x = rect.anchorMax.x = rect.pivot.x = side;
  rect.anchoredPosition.x = isOn ? -gap : gap;
}
