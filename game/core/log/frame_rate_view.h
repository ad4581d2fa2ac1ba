// How many frames a second the game draws: EFPS is the plain counter of development runs, GameHudFPS a window
// that can be dragged and whose colour shows how smooth the game runs.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"
#include "engine/ui/pointer_event.h"

class Text;

class EFPS : public Component {
 public:
  static constexpr int LIMIT_FRAME = 60;
  bool useLimitFrame = false;
  COMPONENT(Component, useLimitFrame)

 protected:
  void OnStart() override;
  void OnEnabled() override;
  void OnUpdate() override;
  void OnDisabled() override;

 private:
  Ref<SceneObject> view_;
  double startTimer_ = 0;
  int frames_ = 0;
};

class GameHudFPS : public Component, public DragHandler {
 public:
  Vector2 startPos{0.01f, 0.01f};  // of its upper left corner, as fractions of the screen
  bool updateColor = true;
  bool allowDrag = true;
  float frequency = 0.5f;  // seconds between measurements
  int nbDecimal = 1;
  Ref<Text> rate;
  COMPONENT(Component, startPos, updateColor, allowDrag, frequency, nbDecimal, rate)

  void OnDrag(PointerEvent& event) override;

 protected:
  void OnStart() override;
  void OnUpdate() override;

 private:
  Routine Measure();
  void MoveTo(Vector2 corner);  // pulled back inside the screen

  float accum_ = 0;
  int frames_ = 0;
};
