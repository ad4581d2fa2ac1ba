#include "engine/ui/selectable.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/style.h"

REGISTER_TYPE(Selectable)

bool Selectable::IsInteractable() const {
  if (!interactable) return false;
  for (const SceneObject* object = Owner(); object; object = object->Parent()) {
    const CanvasGroup* group = object->Get<CanvasGroup>();
    if (!group || !group->IsEnabled()) continue;
    if (!group->interactable) return false;
    if (group->ignoreParents) break;
  }
  return true;
}

void Selectable::SetInteractable(bool newInteractable) {
  interactable = newInteractable;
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
  Sink(0);
}

// Groups above it may be switched at any time.
void Selectable::OnUpdate() {
  if (shownOn_ != IsInteractable()) ShowState();
}

void Selectable::OnPointerDown(PointerEvent&) {
  if (!IsInteractable()) return;
  pressed_ = true;
  ShowState();
}
void Selectable::OnPointerUp(PointerEvent&) {
  if (!pressed_) return;
  pressed_ = false;
  ShowState();
}

void Selectable::ShowState() {
  shownOn_ = IsInteractable();
  if (frame && frame->sprite != readySprite_ && frame->sprite != pressedSprite && frame->sprite != offSprite)
    readySprite_ = frame->sprite;  // code has given it another one
  const bool down = pressed_ && shownOn_;
  const SpriteName shown = !shownOn_ && offSprite ? offSprite : down && pressedSprite ? pressedSprite : readySprite_;
  if (frame) frame->sprite = shown;
  Sink(down ? Style::Length("pressed") : 0);
}

void Selectable::Sink(float distance) {
  if (distance == sunk_) return;
  if (frame && pressedSprite) frame->shift = {0, -distance};
  if (sinks && sinks->Rect()) sinks->Rect()->anchoredPosition.y += sunk_ - distance;
  sunk_ = distance;
}
