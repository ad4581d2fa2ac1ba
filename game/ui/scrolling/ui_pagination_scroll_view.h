// UIPaginationScrollView: stands beside a horizontal ScrollView and lets it swing from page to page, like on
// a spring. Each child of the content is a page.
#pragma once
#include "engine/ui/scroll_view.h"

class UIPaginationScrollView : public Component, public BeginDragHandler, public EndDragHandler {
 public:
  float turnSpeed = 80;  // a swipe faster than this turns the page
  float smoothTime = 1;
  Event<PointerEvent&> BeginDragEvent, EndDragEvent;

  int Index() const { return m_Index; }
  void SetIndex(int page);  // jumps
  void NextPage();          // these swing there
  void PrevPage();
  void ScrollTo(int pageNumber);
  int ChildCount() const;
  Vector2 Velocity() const { return m_Velocity; }

  void OnBeginDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  COMPONENT(Component, turnSpeed, smoothTime, BeginDragEvent, EndDragEvent)

 protected:
  void OnCreated() override;
  void OnLateUpdate() override;

 private:
  float PlaceOf(int page) const;  // 0 to 1; a single page rests at 0

  Ref<ScrollView> m_ScrollRect;
  bool m_IsDraging = false;
  Vector2 m_Velocity, m_PrevPosition;
  int m_Index = 0;
};
