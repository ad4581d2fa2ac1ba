// AcNotificationItemView: the ticket on which a banner stands. It slides in, stays for some seconds and leaves; a swipe sends
// it away at once.
#pragma once
#include "engine/scene/component.h"
#include "engine/ui/pointer_event.h"

class AcNotificationBase;
class Animator;
class LoadableImage;
class QzButton;
class Text;

class AcNotificationItemView : public Component,
                               public BeginDragHandler,
                               public DragHandler,
                               public EndDragHandler {
 public:
  Ref<Text> title, desTxt, label;  // the last one is the button's
  Ref<LoadableImage> icon;
  Ref<QzButton> goBtn;
  std::function<void()> OnGoAction;

  void Play(const AcNotificationBase& banner);
  void Hide();
  bool IsPlaying() const { return isPlaying_; }

  void OnBeginDrag(PointerEvent&) override {}
  void OnDrag(PointerEvent& event) override;
  void OnEndDrag(PointerEvent&) override {}
  COMPONENT(Component, title, desTxt, label, icon, goBtn)

 protected:
  void OnCreated() override;
  void OnDisabled() override { isPlaying_ = false; }

 private:
  Routine Stay();
  Routine Leave();
  void Run(Routine routine);

  RoutineHandle running_;
  bool isPlaying_ = false, isMoving_ = false, isLeaving_ = false;
};
