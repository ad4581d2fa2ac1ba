// GTLCollectionView: the hat box of a look, which tells how much of it she has. What she wins flies into it: the lid drops on, and the
// bar below it moves. Where a template has no bar, there is just the box.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/items/rewards/reward_module.h"

class Animator;
class GTLEvent;
class Slider;
class Text;

class GTLCollectionView : public Component {
 public:
  Ref<SceneObject> voucher;  // where the collection's own box comes
  Ref<Slider> bar;
  Ref<Text> progress;

  static std::string PathOf(const std::string& collectionId);  // of its box
  void InitUI(const GTLEvent& event);
  void UpdateProgress(const GTLEvent& event);  // the bar moves on
  SceneObject* Opening() const;                // null without a box: what flies finds its way all the same
  void Play(const char* state);
  COMPONENT(Component, voucher, bar, progress)

 private:
  void ShowThings(const GTLEvent& event);
  void ShowBar(float share, int done, int all);

  Ref<SceneObject> box_;
  float shown_ = 0;
};
