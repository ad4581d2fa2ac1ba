// The line of the day: its three looks are pegged on it, each with what it brings. Below it, the same three with their targets.
#pragma once
#include <vector>

#include "engine/scene/component.h"

class LoadableImage;
class LoadablePicture;
class Text;
class ZurizadaDay;

class ZurizadaPrint : public Component {
 public:
  Ref<LoadablePicture> place, look;
  Ref<LoadableImage> icon;
  Ref<Text> round;
  Ref<SceneObject> _completeGo, _currentGo, _unavailableGo;

  void Show(const ZurizadaDay& day, int number);
  void Swing(float delay);
  COMPONENT(Component, place, look, icon, round, _completeGo, _currentGo, _unavailableGo)
};

class ZurizadaLine : public Component {
 public:
  std::vector<Ref<ZurizadaPrint>> prints;
  void Show(const ZurizadaDay& day);
  COMPONENT(Component, prints)
};

class ZurizadaToday : public Component {  // beside a line that nobody else fills: it shows the present day
 public:
  COMPONENT(Component)

 protected:
  void OnCreated() override;
};

class ZurizadaRoundRow : public Component {
 public:
  Ref<Text> score, count;
  Ref<LoadableImage> icon;
  Ref<SceneObject> plate, _checkMarkGo, _lockGo, _inactiveGo, _activeGoNormal;

  void Show(const ZurizadaDay& day, int number);
  COMPONENT(Component, score, count, icon, plate, _checkMarkGo, _lockGo, _inactiveGo, _activeGoNormal)
};
