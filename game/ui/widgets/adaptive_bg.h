// AdaptiveBg: a background that covers the whole screen and keeps its shape.
#pragma once
#include "engine/base/enumeration.h"
#include "engine/base/math.h"
#include "engine/scene/component.h"

class RectTransform;

ENUM(EUpdateTime, int, Created, Enabled, EveryFrame, FirstFrame, EveryPhysicsStep)

class AdaptiveBg : public Component {
 public:
  // Unless another value is chosen, only the moment that OnCreated passes on matches this one.
  EUpdateTime updateTime = EUpdateTime::Created;

  void TickAdapt(EUpdateTime time);
  void AdaptBg(RectTransform& rect);
  Vector2 GetImageSize(const RectTransform& rect) const;
  Vector2 GetScreenSize(const RectTransform& rect) const;
  COMPONENT(Component, updateTime)

 protected:
  // These inline hooks do not look at updateTime themselves. Each one tells TickAdapt which moment
  // has come, so the choice is left to that method.
  void OnCreated() override { TickAdapt(EUpdateTime::Created); }
  void OnEnabled() override { TickAdapt(EUpdateTime::Enabled); }
  void OnUpdate() override;
  void OnFixedUpdate() override { TickAdapt(EUpdateTime::EveryPhysicsStep); }

 private:
  bool _updateFirstFrame = true;
};
