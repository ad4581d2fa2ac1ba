// PostProcessing: what a scene lays over its finished picture. Tools find it and switch it off while they take pictures
// for icons. It changes nothing yet: the light is painted as it shall look.
#pragma once
#include "engine/scene/component.h"

class PostProcessing : public Component {
 public:
  COMPONENT(Component)
};
