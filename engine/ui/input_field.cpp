/*
 * Edits a line of text at its end and lets one field at a time have the focus, which the static
 * reference holds. ProcessTyping hands the frame's events to that field; Answer changes a copy of
 * the text and passes it to SetValue, which reports it only if it differs. Show brings text,
 * placeholder, ring and cursor in line with the value and the focus, so changes of either end
 * there.
 */
#include "engine/ui/input_field.h"

#include <cmath>

#include "engine/base/clock.h"
#include "engine/base/log.h"
#include "engine/base/text.h"
#include "engine/base/type_info.h"
#include "engine/device/window.h"
#include "engine/input/input.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/event_system.h"

REGISTER_TYPE(InputField)

static Ref<InputField> focused;

InputField* InputField::Focused() { return focused.Get(); }

// In UTF-8 every byte of a character after its first has the form 10xxxxxx. Counting the others
// counts characters: "é" has two bytes and counts once.
static bool IsContinuation(char c) { return (c & 0xC0) == 0x80; }
static int CharacterCount(const std::string& text) {
  return static_cast<int>(std::ranges::count_if(text, [](char c) { return !IsContinuation(c); }));
}

int InputField::Length() const { return CharacterCount(value_); }

void InputField::SetValueWithoutNotice(std::string value) {
  value_ = std::move(value);
  Show();
}
void InputField::SetValue(std::string value) {
  if (value == value_) return;
  SetValueWithoutNotice(std::move(value));
  onChanged(value_);
}

void InputField::Show() {
  if (text) {
    text->rich = false;
    text->text = value_;
  }
  if (placeholder) placeholder->SetEnabled(value_.empty());
  if (focusRing) focusRing->SetActive(HasFocus());
  if (!text || !cursor) return;
  const float room = text->Owner()->Rect()->Width();
  // The end of a long line stays in sight while it is typed.
  text->align = HasFocus() && text->PreferredWidth() > room ? Alignment::MiddleRight : Alignment::MiddleLeft;
  // A line longer than the room is aligned right, so its end is at the edge: with a room of 200
  // and an end at 260, the cursor stands at 202 from the text's left side.
  const float end = CursorPlace(text->Shown(), static_cast<std::uint32_t>(value_.size())).x;
  cursor->Owner()->Rect()->anchoredPosition.x =
      text->Owner()->Rect()->OffsetMin().x + std::min(end, room) + 2;
}

void InputField::TakeFocus() {
  if (HasFocus() || !IsInteractable()) return;
  // The old field goes first, because it switches text input off; after the call below it would
  // leave the new field without any.
  if (focused) focused->LoseFocus();
  focused = this;
  Window::AcceptText(true);
  Show();
  onFocus();
}

void InputField::LoseFocus() {
  if (!HasFocus()) return;
  // Cleared before anyone is told, so that HasFocus is already false for Show and the listeners,
  // and a second LoseFocus from one of them does nothing.
  focused = nullptr;
  Window::AcceptText(false);
  Show();
  onFocusLost();
}

void InputField::OnPointerClick(PointerEvent&) { TakeFocus(); }
void InputField::OnEnabled() {
  Selectable::OnEnabled();
  if (cursor) cursor->SetEnabled(HasFocus());
  Show();
}
void InputField::OnDisabled() {
  LoseFocus();
  Selectable::OnDisabled();
}

void InputField::OnUpdate() {
  Selectable::OnUpdate();
  const bool blinksOn = std::fmod(FrameClock::Current().realTime, 1.0) < 0.5;
  if (cursor) cursor->SetEnabled(HasFocus() && blinksOn);
}

void InputField::Type(const std::string& typed) {
  std::string next = value_;
  for (const char c : typed) {  // keyboards of phones send whole words: as much as there is room for
    // Checked only where a character begins, so none is cut in half. With a limit of 5, "abcd" and
    // a typed "éf" become "abcdé".
    if (maxLength > 0 && !IsContinuation(c) && CharacterCount(next) >= maxLength) break;
    next += c;
  }
  // The whole new text is tested, not just what was typed; if it does not match, all of the typed
  // piece is dropped.
  if (!allowed.empty() && !MatchesAnywhere(next, allowed)) return;
  SetValue(next);
}

void InputField::Erase() {
  std::string next = value_;
  while (!next.empty() && IsContinuation(next.back())) next.pop_back();
  // The first byte of the character, after its continuation bytes have gone. An empty text stays
  // empty and nothing is reported.
  if (!next.empty()) next.pop_back();
  SetValue(next);
}

void InputField::Answer(const InputEvent& event) {
  if (event.kind == InputEvent::Text) Type(event.text);
  if (event.kind == InputEvent::Erase) Erase();
  if (event.kind == InputEvent::Submit) {
    // Listeners hear of it while the field still has the focus.
    onSubmitted(value_);
    LoseFocus();
  }
  if (event.kind == InputEvent::Back) {  // first it only puts the keyboard away
    Input::TakeBack();
    LoseFocus();
  }
}

void InputField::ProcessTyping() {
  // The focus is read again for each event, as one event may move or end it: text that follows a
  // Submit in the same frame no longer reaches this field.
  for (const InputEvent& event : Input::OtherEvents())
    if (const Ref<InputField> field = focused) Guarded("typing", [&] { field->Answer(event); });
  if (!Input::PointerWentDown() || !focused) return;
  // A tap on anything below the field's object counts as a tap on the field.
  if (!EventSystem::IsOver(*focused->Owner(), Input::PointerPosition()))
    Guarded("typing", [] { focused->LoseFocus(); });
}
