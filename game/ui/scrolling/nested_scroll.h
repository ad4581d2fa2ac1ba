// Scroll views inside a scroll view of the other direction: a drag across them is the outer one's.
#pragma once
#include "engine/scene/operation.h"
#include "engine/ui/scroll_view.h"
#include "game/ui/widgets/qz_button.h"

ENUM(EScrollDir, int, Horizontal, Vertical)

EScrollDir DirectionOfDrag(const PointerEvent& event);  // a tie goes down

// What an inner view knows of the outer one, and to whom the present drag belongs.
class NestedScroll {
 public:
  void Find(const ScrollView& inner);  // the nearest one around it
  void Begin(const PointerEvent& event);
  // Hands the event to the outer view when the drag is its own.
  template <auto Method>
  bool HandOver(PointerEvent& event) const {
    if (!outer_ || drag_ == own_) return false;
    Dispatch<Method>(outer_->Owner(), event);
    return true;
  }
  void TellOfTouch(PointerEvent& event) const;  // it stops a running outer view too

 private:
  Ref<ScrollView> outer_;
  EScrollDir own_ = EScrollDir::Horizontal, drag_ = EScrollDir::Horizontal;
};

class ScrollRectCustom : public ScrollView {
 public:
  void OnPotentialDrag(PointerEvent& event) override;
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  void OnWheel(PointerEvent& event) override;
  COMPONENT(ScrollView)

 protected:
  void OnCreated() override;

 private:
  NestedScroll nested_;
};

// A strip in a list. It may be put into the list later, so it looks for it at the first drag; and a drag that
// turns downward moves the list as well.
class ScrollRectChildView : public ScrollView {
 public:
  void OnBeginDrag(PointerEvent& event) override;
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent& event) override;
  COMPONENT(ScrollView)

 private:
  Ref<ScrollView> _parentScrollRect;
  bool _isDragHorizontal = true;
};

// Takes the drags that begin on it, so that nothing behind it scrolls.
class CannotDragButton : public QzButton, public BeginDragHandler, public DragHandler, public EndDragHandler {
 public:
  void OnBeginDrag(PointerEvent&) override {}
  void OnDrag(PointerEvent&) override {}
  void OnEndDrag(PointerEvent&) override {}
  COMPONENT(QzButton)
};
