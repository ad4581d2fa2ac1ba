// UIProgressBar: a bar that fills to the right and takes another colour when it is full.
#pragma once
#include <vector>

#include "engine/base/math.h"
#include "engine/motion/ease.h"
#include "engine/scene/component.h"

class Image;

class UIProgressBar : public Component {
 public:
  Color FullColor, InprogressColor;
  Ref<Image> progressImage;  // reaches from the left end of its parent as far as the progress
  std::vector<Ref<Image>> progressColoImages;  // take its colour

  void SetProgress(float progress);
  void UpdateProgress(float progress, float time, Ease easing);  // moves there
  void UpdateImageColor(float progress);
  COMPONENT(Component, FullColor, InprogressColor, progressImage, progressColoImages)
};
