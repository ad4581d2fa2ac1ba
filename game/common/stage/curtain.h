// Curtain: two drapes before the podium. Cut-scenes open and close it by their track "curtain"; drawn aside it is out of
// sight. Each drape hangs on a rod from the side of the stage to its edge, and swings behind that edge.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class Curtain : public Component {
 public:
  Color color, hem;
  void Dye(Color cloth);
  COMPONENT(Component, color, hem)

 protected:
  void OnCreated() override { Dye(color); }
};
