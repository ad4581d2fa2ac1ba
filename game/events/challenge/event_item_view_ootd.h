// EventItemView_OOTD: today's theme leads the events' page on a higher stage than the others.
#pragma once
#include "game/events/event_card.h"

class CommonStateView;
class EventTimeView;
class LoadablePicture;
class QzButton;
class Text;

class EventItemView_OOTD : public EventItemViewBase {
 public:
  Ref<QzButton> btn;
  Ref<LoadablePicture> m_Bg, person;
  Ref<Text> titleTxt, lockText;
  Ref<EventTimeView> timeRoot;
  Ref<CommonStateView> m_StateView;
  Ref<SceneObject> redTipObj, lockRoot, ActiveButton;
  Ref<SceneObject> tied, closed;  // its curtain

  void ShowUI(IEvent& event) override;
  void ShowLocked() override;
  COMPONENT(EventItemViewBase, btn, m_Bg, person, titleTxt, timeRoot, m_StateView, redTipObj, lockText,
            lockRoot, ActiveButton, tied, closed)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void SetLocked(bool isLocked);
};
