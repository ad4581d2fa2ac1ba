// InputField: a line of text that the player types. Tapping it gives it the focus; Enter, a tap elsewhere or
// the back key take it away.
#pragma once
#include "engine/ui/selectable.h"
#include "engine/ui/text.h"

struct InputEvent;

class InputField : public Selectable, public PointerClickHandler {
 public:
  Ref<Text> text, placeholder;
  Ref<Graphic> cursor;
  Ref<SceneObject> focusRing;
  int maxLength = 0;    // in characters; 0: any
  std::string allowed;  // a regular expression that every typed text must match; empty: all
  Event<const std::string&> onChanged, onSubmitted;  // a text set by code is reported only when it differs
  Event<> onFocus, onFocusLost;

  const std::string& Value() const { return value_; }
  int Length() const;  // in characters
  void SetValue(std::string value);
  void SetValueWithoutNotice(std::string value);
  bool HasFocus() const { return Focused() == this; }
  void TakeFocus();
  void LoseFocus();
  static InputField* Focused();
  static void ProcessTyping();  // part of the frame's input step

  void OnPointerClick(PointerEvent& event) override;
  COMPONENT(Selectable, text, placeholder, cursor, focusRing, maxLength, allowed, onChanged, onSubmitted,
            onFocus, onFocusLost)

 protected:
  void OnEnabled() override;
  void OnDisabled() override;
  void OnUpdate() override;

 private:
  void Answer(const InputEvent& event);
  void Type(const std::string& typed);
  void Erase();
  void Show();
  std::string value_;
};
