// QzLightSweep: moves a glint across a widget from time to time.
#pragma once
#include "engine/base/curve.h"
#include "engine/scene/component.h"

class RectTransform;

class QzLightSweep : public Component {
 public:
  Ref<RectTransform> _light;  // the glint, a child
  Curve _Curve;
  float _sweepTime = 0.5f, _sweepDelay = 0, _sweepInterval = 1;
  bool _playOnEnable = false;

  void Play();
  void Stop();
  COMPONENT(Component, _light, _Curve, _sweepTime, _sweepDelay, _sweepInterval, _playOnEnable)

 protected:
  void OnEnabled() override;

 private:
  Routine Sweep();
  void PlaceLight(float x);
  RoutineHandle sweeping_;
};
