// AnimationEventListener: hands the events of clips to code: <Event time="0.4" call="OnAnimationEvent" argument="step"/>.
#pragma once
#include "engine/base/event.h"
#include "engine/scene/component.h"

class AnimationEventListener : public Component {
 public:
  Event<const std::string&> onEvent;
  void OnAnimationEvent(std::string key) { onEvent(key); }
  COMPONENT(Component)
};
