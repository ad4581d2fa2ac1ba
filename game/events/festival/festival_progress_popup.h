// FestivalProgressPopup: how many of the twelve cards are open, and the best of what they hold.
#pragma once
#include "game/events/special_currency_preview_popup.h"

class Image;
class LoadableImage;

class FestivalProgressPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<Text> progressText, m_TextEarn, m_TextUse;
  Ref<LoadableImage> coin, goalIcon;
  Ref<Image> barBack, barOpen;
  Ref<SceneObject> bar;  // as many of the twelve below it as are open
  COMPONENT(SpecialCurrencyPreviewPopop, progressText, m_TextEarn, m_TextUse, coin, goalIcon, barBack,
            barOpen, bar)

 protected:
  void ShowEvent(IEvent& event) override;
};
