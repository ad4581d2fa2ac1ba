// StageView: the room in which the character stands. Everything keeps its place around her feet, and grows
// with her on higher screens.
#pragma once
#include "engine/scene/component.h"

class RectTransform;

class StageView : public Component {
 public:
  float feetHeight = 354;            // above the lower edge
  float headRoom = 210;              // kept free above her
  Ref<RectTransform> niche, podium;  // as large as she is
  Ref<RectTransform> floor;          // up to the wall
  Ref<RectTransform> things;         // stand where floor and wall meet, in their own size

  float Scale() const { return scale_; }  // 1: she is 1,310 high
  COMPONENT(Component, feetHeight, headRoom, niche, podium, floor, things)

 protected:
  void OnCreated() override { Place(); }
  void OnRectChanged() override { Place(); }

 private:
  void Place();
  float scale_ = 1;
};
