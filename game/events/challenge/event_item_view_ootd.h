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
  Ref<Text> titleTxt;
  Ref<EventTimeView> timeRoot;
  Ref<CommonStateView> m_StateView;
  Ref<SceneObject> redTipObj;

  void ShowUI(IEvent& event) override;
  COMPONENT(EventItemViewBase, btn, m_Bg, person, titleTxt, timeRoot, m_StateView, redTipObj)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
};
