// MapButtonView: a button beside the character at home, as the player sees it.
#pragma once
#include "engine/scene/component.h"
#include "game/common/map_buttons.h"

class GameTimeText;

class MapButtonView : public Component {
 public:
  Ref<SceneObject> body;  // all that is drawn
  Ref<SceneObject> clock, dot;
  Ref<SceneObject> video;  // its event offers one: a tap leads there
  Ref<GameTimeText> time;

  void Show(const MapButton& button);
  const MapButton& Button() const { return *button_; }
  void ShowDot();
  void Leave();  // the column closes up
  bool IsLeaving() const { return isLeaving_; }
  COMPONENT(Component, body, clock, dot, video, time)

 protected:
  void OnUpdate() override;

 private:
  const MapButton* button_ = nullptr;
  bool isLeaving_ = false;
  float looksAgainIn_ = 0;  // seconds
};
