// SpinWheel3D: the wheel itself (parts/FortuneWheel and GoldenWheel). It turns from where it rests to the drawn field, with a
// round for each second. Pearl pins push the needle aside, and one feels them pass, ever slower.
#pragma once
#include <string>

#include "engine/base/task.h"
#include "engine/scene/component.h"

class Image;
class LoadableImage;
class Text;

class FortuneWheelRewardItem : public Component {  // a field: parts/WheelField
 public:
  Ref<LoadableImage> _icon;
  Ref<Text> _count;
  Ref<SceneObject> _fxGo;  // its light
  COMPONENT(Component, _icon, _count, _fxGo)
};

class SpinWheel3D : public Component {
 public:
  std::string group;  // whose fields it shows
  Ref<SceneObject> _wheelRect, _needleRect;
  Ref<Image> _blurImage;  // lies over the fields, as strong as they are fast

  Task<> Turn(int field, float seconds);  // ends when it rests
  bool IsTurning() const { return time_ < seconds_; }
  int FieldAtNeedle() const;
  FortuneWheelRewardItem* Field(int index) const;
  COMPONENT(Component, group, _wheelRect, _needleRect, _blurImage)

 protected:
  void OnCreated() override;
  void OnFixedUpdate() override;

 private:
  void BendNeedle(float speed);
  void Knock();

  float angle_ = 0, from_ = 0, way_ = 0;  // degrees; the wheel turns clockwise, so they fall
  float time_ = 0, seconds_ = 0;
  float bend_ = 0, swing_ = 0;  // of the needle
  float lastKnock_ = 0;
};
