// HiddenMainTileView: a field under sand, the part SandField.
#pragma once
#include "engine/scene/component.h"
#include "game/events/treasure/hidden_board.h"

class HiddenMainTileView : public Component {
 public:
  Ref<SceneObject> sweep;  // the brush, and flying sand
  HiddenField field;

  void Init(HiddenField place, float size);
  void SetOpen();   // it is swept
  void BombTile();  // it sinks: nothing more lies on this board
  void AnimationOver();
  COMPONENT(Component, sweep)
};
