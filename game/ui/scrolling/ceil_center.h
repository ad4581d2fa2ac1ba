// CeilCenter: makes the entries of a carousel smaller the farther they are from a line in its view.
#pragma once
#include <vector>

#include "engine/base/curve.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/scrolling/nav_effect.h"

class CeilCenter : public Component {
 public:
  Ref<ScrollView> scrollRect;  // the one beside it
  Direction direction = Direction::Horizontal;
  Curve animationCurve;            // from the distance, in lengths of the view, to the size
  Ref<RectTransform> layoutGroup;  // is laid out anew after each change
  float itemSize = 170;
  std::vector<Ref<RectTransform>> items;

  void UpdateScale();
  float GetNormalizedPosition() const;  // from the start of the strip
  void SetNormalizedPosition(float position);
  int GetEndIndex() const;  // of the entry in the middle, from 1; -1 between two
  Vector2 GetNormalizedPositionForItem(int index) const;
  void MoveCenterPos(Vector2 position);  // remembers the entry nearest to it
  void OnBeginDrag() { isDrag = true; }
  void OnEndDrag() { isDrag = false; }
  bool IsDragged() const { return isDrag; }
  Vector2 TargetPosition() const { return targetNormalizedPosition; }
  COMPONENT(Component, scrollRect, direction, animationCurve, layoutGroup, itemSize, items)

 protected:
  void OnCreated() override;

 private:
  int childCount = 0;
  float spacingRatio = 1, _centerPosX = 0;
  bool isDrag = false;
  Vector2 targetNormalizedPosition;
};
