// What happens to the entries of a strip while it scrolls: they grow towards the middle of the view, or those
// that leave at one end come back at the other, without end. Both stand beside the ScrollView.
#pragma once
#include <vector>

#include "engine/base/curve.h"
#include "engine/base/enumeration.h"
#include "engine/ui/scroll_view.h"

ENUM(ScrollDirection, int, None, Horizontal, Vertical)

class ScrollRectContent : public Component {
 public:
  Ref<ScrollView> _scrollRect;  // the one beside it when none is named
  ScrollDirection Direction() const { return _direction; }
  COMPONENT(Component, _scrollRect)

 protected:
  void OnCreated() override;
  virtual void OnScrolled(Vector2 position) = 0;
  ScrollDirection _direction = ScrollDirection::None;
};

class ScrollRectContentAnimation : public ScrollRectContent {
 public:
  float _scaleValue = 300;  // so far from the middle the curve is at its start
  Curve _scaleCurve;
  bool setImmediate = false;  // scales the entries itself
  Event<SceneObject*, float> AnimationAction;
  void SetCellScale();
  COMPONENT(ScrollRectContent, _scaleValue, _scaleCurve, setImmediate, AnimationAction)

 protected:
  void OnStart() override { SetCellScale(); }
  void OnRectChanged() override { SetCellScale(); }
  void OnScrolled(Vector2) override { SetCellScale(); }
};

// The scroll view beside it should be endless. Items are told which row of the data they show now, as it
// comes, below 0 too.
class ScrollRectContentLoop : public ScrollRectContent {
 public:
  Ref<SceneObject> _itemsRoot;
  Ref<SceneObject> _edge0, _edge1;       // an item beyond one of them comes back at the other end
  float _itemOffset = 0;                 // from one item to the next
  std::vector<Ref<SceneObject>> _items;  // in order, from the low edge
  int _startIndex = 0;                   // the row that _items[0] shows
  Event<SceneObject*, int> OnItemChangeAction;
  void MoveItemLoop(Vector2 position = {});
  COMPONENT(ScrollRectContent, _itemsRoot, _edge0, _edge1, _itemOffset, _items, _startIndex,
            OnItemChangeAction)

 protected:
  void OnScrolled(Vector2 position) override { MoveItemLoop(position); }
};
