// ScrollRectPage: a scroll view that rests on whole pages.
//
//   pages->SetPageCount(3);                    // from here on it snaps
//   pages->SetPage(1, true);                   // glides there; without animation it jumps
//   pages->OnMoveEndAction.Add(this, [this](int page) { ... });
//
// A flick or a drag of 15 % of the screen turns the page. Inside a scroll view of the other direction it
// hands on the drags that go that way. Whoever turns pages by a timer asks IsInHandle first.
#pragma once
#include <functional>

#include "game/ui/scrolling/nested_scroll.h"
#include "game/ui/scrolling/scroll_navigation.h"

class ScrollRectPage : public ScrollView {
 public:
  Ref<ScrollNavigation> m_Navigation;  // shows which page it is
  bool isParentScroll = false;         // it lies in another scroll view
  bool DisableDragInAuto = false;      // no drag begins while a page still glides in
  float SpeedCritical = 5;             // pixels of the last step that count as a flick
  float DistanceCritical = 150;        // pixels of a drag that turn the page; set with the number of pages
  std::function<float()> TweenFunc;    // the position during a move, in place of the usual glide

  Event<> OnDragStartAction;
  Event<PointerEvent&> OnDragAction;
  // The page, and whether it glides there: after each drag and each SetPage.
  Event<int, bool> OnDragEndAction;
  Event<int> OnMoveEndAction;  // a page has arrived

  void SetPageCount(int count);
  // The callback comes at every arrival until the next call.
  void SetPage(int page, bool animate, std::function<void()> onFinish = {});
  int GetNextPage(int currentindex, bool left) const { return left ? currentindex - 1 : currentindex + 1; }
  int currentPage() const { return currentPage_; }  // -1 until a page is set or dragged to
  int PageCount() const { return pageCount_; }

  bool IsInHandle() const { return dragging_ || !sendFinish_; }  // dragged or gliding
  bool IsInitMove() const { return isInitMove_; }                // a page has arrived once
  bool IsInitDragEnd() const { return isInitDragEnd_; }          // OnDragEndAction has been raised once
  bool UseDrag() const { return useDrag_; }
  void SetUseDrag(bool use);
  bool bDragging() const { return dragging_; }
  bool bSendFinish() const { return sendFinish_; }

  // The turning of pages alone, for wrappers that scroll by themselves.
  void OnBeginDragPage(PointerEvent& event);
  void OnDragPage(PointerEvent& event);
  void OnEndDragPage(PointerEvent& event);
  void UpdateScrollEndPos();
  void OnUpdatePage();

  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(PointerEvent& event) override;
  COMPONENT(ScrollView, m_Navigation, isParentScroll, DisableDragInAuto, SpeedCritical, DistanceCritical,
            OnDragStartAction, OnDragAction, OnDragEndAction, OnMoveEndAction)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void ReportDragEnd(bool animate);

  NestedScroll nested_;
  std::function<void()> onPageFinish_;
  int pageCount_ = 0, currentPage_ = -1;
  float speed_ = 0, beginDrag_ = 0, scrollEnd_ = 0;
  bool usePage_ = false, useDrag_ = true, dragging_ = false;
  bool sendFinish_ = false, updateEnd_ = false;  // the last move was reported; it reached its target
  bool isInitMove_ = false, isInitDragEnd_ = false;
};
