// Slider: a value between two ends, shown by a filled bar and a handle, moved by a finger.
// Without a handle, or with `interactable` off, it is a progress bar. In a list, a finger that goes up or down
// across it moves the list.
#pragma once
#include "engine/ui/selectable.h"

class Slider : public Selectable, public BeginDragHandler, public DragHandler {
 public:
  float value = 0, minimum = 0, maximum = 1;
  bool wholeNumbers = false;
  Ref<RectTransform> fill, handle;  // the fill keeps its margins and grows from the left
  float leastFill = 0;              // so that a rounded fill never gets narrower than its corners
  Event<float> onChanged;

  void SetValue(float newValue);  // held between the ends; reported when it differs
  void SetValueWithoutNotice(float newValue);
  float Fraction() const;
  void OnPointerDown(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  COMPONENT(Selectable, value, minimum, maximum, wholeNumbers, fill, handle, leastFill, onChanged)

 protected:
  void OnEnabled() override;
  void OnRectChanged() override;
  virtual void Show();

 private:
  void Follow(const PointerEvent& event);
  float valueAtPress_ = 0;
};
