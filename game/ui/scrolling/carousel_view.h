// CarouselView: pages in a ring. It turns by itself until somebody touches it, and again with new pages or when asked;
// a single page stays where it is.
#pragma once
#include <vector>

#include "game/ui/scrolling/nested_scroll.h"

class CarouselView : public ScrollRectCustom {
 public:
  Ref<SceneObject> dots;
  float step = 794;   // from one page to the next
  float seconds = 4;  // that each page stays

  void TurnAgain() {
    isTurning_ = true;
    waited_ = 0;
  }
  void SetPages(std::vector<Ref<SceneObject>> pages);  // children of the content, in their order
  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  COMPONENT(ScrollRectCustom, dots, step, seconds)

 protected:
  void OnDisabled() override;
  void OnLateUpdate() override;

 private:
  void ShowDots();
  void PlacePages();
  void GlideTo(float place);
  float Place() const;  // which page is in the middle; it goes on counting around the ring

  std::vector<Ref<SceneObject>> pages_;
  Ref<SceneObject> dotRow_;
  int shownDot_ = -1;
  float placeAtGrab_ = 0, waited_ = 0;
  bool isTurning_ = true;
};
