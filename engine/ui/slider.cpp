/*
 * Turns the place of a finger into a value, and the value into anchors of the fill and the handle.
 * Press and drag go through Follow to SetValue, which clamps, rounds, shows and then reports. A
 * drag that begins more upright than sideways takes the press back and is handed to a handler
 * further up.
 */
#include "engine/ui/slider.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/rect_transform.h"

REGISTER_TYPE(Slider)

float Slider::Fraction() const {
  // Equal ends would divide by zero. Ends in reverse work: from 10 to 0, a value of 8 gives -2 /
  // -10 = 0.2.
  return maximum == minimum ? 0 : Clamp01((value - minimum) / (maximum - minimum));
}

void Slider::SetValueWithoutNotice(float newValue) {
  // std::clamp needs its lower bound first, and minimum may be the larger one.
  newValue = std::clamp(newValue, std::min(minimum, maximum), std::max(minimum, maximum));
  value = wholeNumbers ? std::nearbyint(newValue) : newValue;
  Show();
}
void Slider::SetValue(float newValue) {
  const float before = value;
  SetValueWithoutNotice(newValue);
  // Compared after clamping and rounding: with whole numbers, going from 3 to 3.2 reports nothing.
  if (value != before) onChanged(value);
}

void Slider::Show() {
  if (fill) {
    const float room = fill->Owner()->Parent()->Rect()->Width();
    fill->anchorMin.x = 0;
    // With leastFill 20 in a room of 200, a fraction of 0.03 is drawn as 0.1. The inner min keeps
    // the fill within a room narrower than leastFill.
    fill->anchorMax.x = room > 0 ? std::max(Fraction(), std::min(1.0f, leastFill / room)) : Fraction();
    fill->Owner()->SetActive(Fraction() > 0);
  }
  if (handle) handle->anchorMin.x = handle->anchorMax.x = Fraction();
}

void Slider::OnEnabled() {
  Selectable::OnEnabled();
  // Brings a value set directly in the field between the ends, without an event.
  SetValueWithoutNotice(value);
}
void Slider::OnRectChanged() { Show(); }

void Slider::OnPointerDown(PointerEvent& event) {
  Selectable::OnPointerDown(event);
  // Kept before Follow changes the value, so that OnBeginDrag can put it back.
  valueAtPress_ = value;
  Follow(event);
}

void Slider::OnBeginDrag(PointerEvent& event) {
  const Vector2 way = event.position - event.pressPosition;
  // The search starts at the parent because the slider is a BeginDragHandler itself.
  SceneObject* list =
      std::abs(way.y) > std::abs(way.x) ? FindHandler<BeginDragHandler>(Owner()->Parent()) : nullptr;
  if (!list) return;
  SetValue(valueAtPress_);
  event.dragged = list;
  Dispatch<&PotentialDragHandler::OnPotentialDrag>(list, event);
  Dispatch<&BeginDragHandler::OnBeginDrag>(list, event);
}
void Slider::OnDrag(PointerEvent& event) { Follow(event); }

void Slider::Follow(const PointerEvent& event) {
  const RectTransform* track = handle ? handle->Owner()->Parent()->Rect() : Owner()->Rect();
  if (!IsInteractable() || !track || track->Width() <= 0) return;
  // Distance from the track's left edge, wherever its origin lies: with a width of 200 and an edge
  // at -100, a local x of 50 gives 150, a fraction of 0.75.
  const float x = track->Owner()->ToLocal(event.position).x - track->LocalRect().x;
  SetValue(LerpUnclamped(minimum, maximum, Clamp01(x / track->Width())));
}
