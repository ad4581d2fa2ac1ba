// QzSlider: a slider that also shows its value as the filled part of an image.
#pragma once
#include "engine/ui/slider.h"

class QzSlider : public Slider {
 public:
  Ref<Image> filledImage;

  void Set(float input, bool sendCallback = true);
  COMPONENT(Slider, filledImage)

 protected:
  void Show() override;
};
