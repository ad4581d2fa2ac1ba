// OwnFace: the player's face, as she looks now, in the picture beside it.
#pragma once
#include "engine/scene/component.h"

class OwnFace : public Component {
 public:
  COMPONENT(Component)

 protected:
  void OnCreated() override;
};
