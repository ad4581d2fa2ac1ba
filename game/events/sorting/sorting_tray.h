// SortingMapGroupView: a tray of the sorting table, the part SortingTray: three places, and behind each what comes next.
// SortingMapItemView: a thing on it, called by its place, which lies under the finger that moves it.
#pragma once
#include <array>

#include "engine/scene/component.h"
#include "engine/ui/pointer_event.h"

class Image;
class SortingMainPop;

class SortingMapItemView : public Component,
                           public BeginDragHandler,
                           public DragHandler,
                           public EndDragHandler {
 public:
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  COMPONENT(Component)
};

class SortingMapGroupView : public Component {
 public:
  using Codes = std::array<int, 3>;
  std::vector<Ref<Image>> fronts, backs;
  std::vector<Ref<SceneObject>> shades, slots;

  void SetData(int tray);                                                       // its number
  void Show(const Codes& front, const Codes& behind, bool isStepping = false);  // forward, from behind
  void ShowFront(int slot, int code);
  float Tidy();              // three alike go; how long that takes
  void OnAnimatorClear() {}  // called by its clip, as the next
  void OnAnimatorBoom() {}
  COMPONENT(Component, fronts, backs, shades, slots)
};
