// EventItemView: the card that most events share. Its curtain is closed until the event begins, tied back while it runs, and
// half closed at the last chance. It follows the clock while she looks at it.
#pragma once
#include <vector>

#include "game/events/event_card.h"

class CommonStateView;
class DiscountView;
class EventTimeView;
class LoadableImage;
class LoadablePicture;
class QzButton;
class Text;

class EventItemView : public EventItemViewBase {
 public:
  Ref<SceneObject> ActiveButton;  // the sign that there is more
  Ref<QzButton> btn;
  Ref<LoadablePicture> m_Bg, person;
  Ref<SceneObject> closed, tied, falling, guest;  // the curtain's three looks, and who steps out
  Ref<Text> txtTitle, des1;
  Ref<EventTimeView> timeBg;
  Ref<SceneObject> rewardParent, redTipObj;
  std::vector<Ref<LoadableImage>> icons;
  Ref<DiscountView> discountView;
  Ref<CommonStateView> m_StateView;

  void ShowUI(IEvent& event) override;
  COMPONENT(EventItemViewBase, ActiveButton, btn, m_Bg, person, closed, tied, falling, guest, txtTitle, des1,
            timeBg, rewardParent, redTipObj, icons, discountView, m_StateView)

 protected:
  void OnCreated() override;
  void OnUpdate() override;

 private:
  void ShowPieces();
  void ShowLook(EventState look);
  void Leave();

  EventState look_ = EventState::None;
  bool isLeaving_ = false;
};
