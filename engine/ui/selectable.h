// Selectable: what buttons, sliders, toggles and fields share: being switched off, and looking pressed.
#pragma once
#include "engine/ui/graphic.h"
#include "engine/ui/image.h"
#include "engine/ui/pointer_event.h"

class Selectable : public Component, public PointerDownHandler, public PointerUpHandler {
 public:
  bool interactable = true;          // off: it shows `offSprite` and answers nothing
  Ref<Image> frame;                  // whose sprite changes; its own image when none is named
  SpriteName pressedSprite, offSprite;
  Ref<SceneObject> sinks;            // moves down with the pressed frame

  // Its own switch, and that of every CanvasGroup above it.
  bool IsInteractable() const;
  void SetInteractable(bool newInteractable);
  bool IsPressed() const { return pressed_; }

  void OnPointerDown(PointerEvent& event) override;
  void OnPointerUp(PointerEvent& event) override;
  COMPONENT(Component, interactable, frame, pressedSprite, offSprite, sinks)

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;  // clears the pressed look
  void OnUpdate() override;
  virtual void ShowState();

 private:
  void Sink(float distance);
  SpriteName readySprite_;
  bool pressed_ = false, shownOn_ = true;
  float sunk_ = 0;
};
