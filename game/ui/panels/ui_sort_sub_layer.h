// UISortSubLayer: carries a panel's place in the drawing order to a canvas or particle effect inside it.
// Panels add it by themselves. A canvas with a UIIgnoreSortSubLayer keeps the order it was authored with.
#pragma once
#include "engine/scene/component.h"

class Canvas;
class ParticleEmitter;

class UIIgnoreSortSubLayer : public Component {
 public:
  COMPONENT(Component)
};

class UISortSubLayer : public Component {
 public:
  void Init();
  void SetSortOrder(int panelOrder);
  COMPONENT(Component)

 private:
  int Order(int panelOrder) const { return panelOrder + order_ * 10; }

  Ref<Canvas> canvas_;
  Ref<ParticleEmitter> particle_;
  int order_ = 0;  // as authored
  bool ignoresPanel_ = false;
};
