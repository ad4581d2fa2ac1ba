/*
 * Passes a new value on with or without the listeners' callback, and Show copies the value into
 * the optional image's fill.
 */
#include "game/ui/widgets/qz_slider.h"

#include "engine/base/type_info.h"

REGISTER_TYPE(QzSlider)

void QzSlider::Set(float input, bool sendCallback) {
  if (sendCallback)
    SetValue(input);
  else
    SetValueWithoutNotice(input);
}

void QzSlider::Show() {
  Slider::Show();
  if (filledImage) filledImage->amount = value;
}
