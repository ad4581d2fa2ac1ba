// CurtainSound: the curtain opens, then the first steps are heard. An animation calls it.
#pragma once
#include "engine/scene/component.h"

class CurtainSound : public Component {
 public:
  void PlayOpenSound();
  COMPONENT(Component)
};
