// FestivalProgressPopup: how many of the twelve cards are open, and the best of what they hold.
#pragma once
#include "game/events/special_currency_preview_popup.h"

class LoadableImage;
class LoadablePicture;
class Text;

class FestivalProgressPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<LoadablePicture> place, person;
  Ref<Text> title, progressText, m_TextUse;
  Ref<LoadableImage> goalIcon;
  Ref<SceneObject> bar;  // as many of the twelve below it as are open
  COMPONENT(SpecialCurrencyPreviewPopop, place, person, title, progressText, m_TextUse, goalIcon, bar)

 protected:
  void ShowEvent(IEvent& event) override;
};
