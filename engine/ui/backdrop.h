// Backdrop: covers what lies behind a popup, dimmed by its sprite and out of focus.
#pragma once
#include "engine/ui/image.h"

class Backdrop : public Image {
 public:
  float blur = 5;  // in authored units
  void Draw(Batch2D& batch, const DisplayItem& item) override;
  COMPONENT(Image, blur)
};
