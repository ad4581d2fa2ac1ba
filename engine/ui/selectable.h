// Selectable: what buttons, sliders, toggles and fields share: being switched off, and looking pressed.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_event.h"

class Selectable : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  bool interactable = true;  // off: it shows `offSprite` and answers nothing
  Ref<Image> frame;          // whose sprite changes; its own image when none is named
  SpriteName pressedSprite, offSprite;
  Ref<Graphic> label, icon;  // take these colours while it is switched off
  Color offColor{0.42f, 0.36f, 0.42f}, iconOffColor{0.42f, 0.36f, 0.42f};

  // Its own switch, and that of every CanvasGroup above it.
  bool IsInteractable() const;
  void SetInteractable(bool newInteractable);
  bool IsPressed() const { return pressed_; }

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  void Display(DisplayNode& node) override;  // pressed, it sinks with all that lies on it
  COMPONENT(Component, interactable, frame, pressedSprite, offSprite, label, icon, offColor, iconOffColor)

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;  // clears the pressed look
  void OnUpdate() override;
  virtual void ShowState();

 private:
  SpriteName readySprite_;
  Color readyColor_, readyIconColor_;
  bool pressed_ = false, shownOn_ = true;
  float sunk_ = 0;  // how far it has gone down under the finger, 0 to 1
};
