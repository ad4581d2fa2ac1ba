// WardrobeGuideControl: moves the wardrobe's list by itself, for whoever shows her around, and takes away the hands that show
// how she does it.
#pragma once
#include <functional>

#include "engine/scene/component.h"

class ScrollView;

class WardrobeGuideControl : public Component {
 public:
  Ref<SceneObject> _scrollDownHand, _scrollUpHand;  // may be missing
  Ref<ScrollView> _scroll, _itemScroll;             // the second one only follows SetScrollActive

  void ShowScrollDown(
      std::function<void()> action);  // steadily, a second for the whole list; then the action
  void ShowScrollUp(std::function<void()> action);
  float ScrollDownToTarget();  // answers how many seconds it takes
  float ScrollUpToTarget();
  void HideScrollDown();
  void HideScrollUp();
  void SetScrollActive(bool enable);
  COMPONENT(Component, _scrollDownHand, _scrollUpHand, _scroll, _itemScroll)

 protected:
  void OnStart() override;

 private:
  void MoveTo(float end, float seconds, std::function<void()> action);
  int movement_ = 0;
};
