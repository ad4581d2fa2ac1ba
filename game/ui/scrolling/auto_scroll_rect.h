// AutoScrollRect: a strip that glides to the nearest of its entries after a drag.
#pragma once
#include "engine/ui/scroll_view.h"

class AutoScrollRect : public ScrollView {
 public:
  float smoothTime = 0.2f;

  int FindClosestItemIndex() const;
  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  COMPONENT(ScrollView, smoothTime)

 private:
  Routine Glide(Vector2 start);
  Vector2 targetNormalizedPosition;
  bool isSmoothing = false;
};
