// DotNavigationView: a row of dots, of which the page in view is lit. `progress` may lie between two pages, as while they glide.
#pragma once
#include "engine/scene/component.h"

class DotNavigationView : public Component {
 public:
  void SetCount(int count);
  void SetSelected(float progress);
  COMPONENT(Component)
};
