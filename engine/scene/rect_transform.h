// RectTransform: places an object of the UI as a rectangle inside its parent's rectangle.
//
// The anchors are fractions of the parent (0, 0 is bottom left): an edge follows its anchor. sizeDelta is the
// size beyond the anchored area, anchoredPosition the way from the anchors' reference point to the pivot.
// Everything reads right at once after a change; nothing waits for a layout pass.
#pragma once
#include "engine/base/math.h"
#include "engine/scene/component.h"

class RectTransform final : public Component {
 public:
  Vector2 anchorMin{0.5f, 0.5f}, anchorMax{0.5f, 0.5f}, pivot{0.5f, 0.5f};
  Vector3 anchoredPosition;
  Vector2 sizeDelta{100, 100};

  Vector2 Size() const;
  float Width() const { return Size().x; }
  float Height() const { return Size().y; }
  Rect LocalRect() const;                          // in its own space, whose origin is the pivot
  void WorldCorners(Vector3 (&corners)[4]) const;  // bottom left, top left, top right, bottom right
  Rect WorldBounds() const;                        // the smallest upright rectangle around the corners

  void SetAnchoredPosition(Vector3 position) { anchoredPosition = position; }
  void SetSize(Vector2 size);  // keeps the anchors
  void SetWidth(float width) { SetSize({width, Height()}); }
  void SetHeight(float height) { SetSize({Width(), height}); }
  void Fill();  // the whole parent
  Vector2 OffsetMin() const {
    return Vector2(anchoredPosition) - pivot * sizeDelta;
  }                                                              // from the lower anchor
  Vector2 OffsetMax() const { return OffsetMin() + sizeDelta; }  // from the upper anchor
  void SetOffsets(Vector2 minimum, Vector2 maximum);

  Vector3 PositionInParent() const;
  void SetPositionInParent(Vector3 position);
  // Tells the components of this object and below when their sizes differ from the last time.
  bool NotifyIfChanged();

  COMPONENT(Component, anchorMin, anchorMax, pivot, anchoredPosition, sizeDelta)

 protected:
  void OnDestroyed() override;

 private:
  Vector2 ParentSize() const;
  Vector2 AnchorPointInParent() const;
  Vector2 lastSize_{-1, -1};

  // What layouts have found out about the object in their present pass (engine/ui/layout.cpp).
  friend struct Measured;
  struct Measurement {
    unsigned pass = 0;
    float room = 0;
    Vector2 size;
  };
  mutable Measurement measurements_[2];
};
