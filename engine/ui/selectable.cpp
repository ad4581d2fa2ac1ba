/*
 * Picks the frame's sprite and the colours of label and icon from two facts: whether the control
 * may be used, and whether a finger holds it down. Pointer events, enabling and SetInteractable
 * lead to ShowState, which works out both afresh. OnUpdate also calls it when the answer of
 * IsInteractable no longer matches shownOn_, and moves sunk_, from which Display lowers the node.
 */
#include "engine/ui/selectable.h"

#include "engine/base/clock.h"
#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/canvas.h"
#include "engine/ui/display_list.h"
#include "engine/ui/style.h"

REGISTER_TYPE(Selectable)

bool Selectable::IsInteractable() const {
  if (!interactable) return false;
  for (const SceneObject* object = Owner(); object; object = object->Parent()) {
    const CanvasGroup* group = object->Get<CanvasGroup>();
    // A disabled group is passed over whole, so its ignoreParents doesn't end the climb either.
    if (!group || !group->IsEnabled()) continue;
    if (!group->interactable) return false;
    // Tested after the group's own switch: ignoreParents shuts out the groups higher up, not this
    // one.
    if (group->ignoreParents) break;
  }
  return true;
}

void Selectable::SetInteractable(bool newInteractable) {
  interactable = newInteractable;
  // Before it runs, only the flag is kept; OnEnabled shows it later.
  if (IsRunning()) ShowState();
}

void Selectable::OnCreated() {
  if (!frame) frame = Owner()->Get<Image>();
  if (frame) readySprite_ = frame->sprite;
}
void Selectable::OnEnabled() { ShowState(); }
void Selectable::OnDisabled() {
  pressed_ = false;
  if (frame) frame->sprite = readySprite_;
  sunk_ = 0;
}

// Groups above it may be switched at any time.
void Selectable::OnUpdate() {
  if (shownOn_ != IsInteractable()) ShowState();
  if (!pressedSprite) return;
  const float seconds = Style::Duration(pressed_ ? "buttonDown" : "buttonUp");
  // The share of the way for this frame: 0.02 s of a duration of 0.1 s gives 0.2, so five frames
  // go all the way down. A duration of 0 gives 1, a jump.
  const float step = seconds > 0 ? FrameClock::Current().realDelta / seconds : 1;
  sunk_ = Clamp01(sunk_ + (pressed_ ? step : -step));
}

void Selectable::OnPointerDown(PointerEvent&) {
  if (!IsInteractable()) return;
  pressed_ = true;
  ShowState();
}
void Selectable::OnPointerUp(PointerEvent&) {
  // A press that was refused while switched off has left pressed_ false, so its release changes
  // nothing.
  if (!pressed_) return;
  pressed_ = false;
  ShowState();
}

void Selectable::ShowState() {
  const bool wasOn = shownOn_;
  shownOn_ = IsInteractable();
  const auto tint = [&](const Ref<Graphic>& graphic, Color& ready, Color off) {
    // Only a change of state may touch the colour. A second call while switched off would
    // otherwise store the off colour as the ready one.
    if (!graphic || shownOn_ == wasOn) return;
    if (!shownOn_) ready = graphic->color;
    graphic->color = shownOn_ ? ready : off;
  };
  tint(label, readyColor_, offColor);
  tint(icon, readyIconColor_, iconOffColor);
  if (frame && frame->sprite != readySprite_ && frame->sprite != pressedSprite && frame->sprite != offSprite)
    readySprite_ = frame->sprite;  // code has given it another one
  const bool down = pressed_ && shownOn_;
  // Being off goes before being pressed. With no offSprite, `down` is false as well, and the ready
  // sprite stays.
  const SpriteName shown = !shownOn_ && offSprite  ? offSprite
                           : down && pressedSprite ? pressedSprite
                                                   : readySprite_;
  if (frame) frame->sprite = shown;
}

void Selectable::Display(DisplayNode& node) {
  if (sunk_ > 0)
    node.world = node.world * Matrix4::Placement({0, -sunk_ * Style::Length("pressed")}, {}, {1, 1, 1});
}
