// LevelButton: the wardrobe's level and the way to the next, on every screen where pieces get stars. It appears with the first
// points. Whoever has gained some says so once:
//
//   co_await LevelButton::ShowGain(gain);   // points, bar, and a chest for each new level
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/common/wardrobe/wardrobe_level.h"

class Slider;
class StarBarEffect;
class Text;

class LevelButton : public Component {
 public:
  Ref<SceneObject> shown, chest, points;  // shown: all of it
  Ref<Text> level, progress, pointsText;
  Ref<Slider> bar;
  Ref<StarBarEffect> glitter;  // the original: each filling has its own

  static Task<> ShowGain(WardrobeGain gain);
  COMPONENT(Component, shown, chest, points, level, progress, pointsText, bar, glitter)

 protected:
  void OnCreated() override;
  void OnEnabled() override;
  void OnDisabled() override;

 private:
  void Refresh();
  void Show(int level, float exp);
  Task<> Present(WardrobeGain& gain);
  Task<> Appear();
  Task<> Burst(int exp);
  Task<> FillTo(int level, int from, int to);
};
