// What the zodiac shows of itself: whose stars they are, in each of its popups, and how many of them she has emptied.
#pragma once
#include "game/events/special_currency_preview_popup.h"

class Image;
class LoadableImage;

class ZodiacBgTitle : public Component {  // the sign in a telescope's lens
 public:
  Ref<SceneObject> card;  // on which it lies
  COMPONENT(Component, card)

 protected:
  void OnCreated() override;
};

class ZodiacProgressPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<LoadableImage> coin, goalIcon;
  Ref<Text> m_TextProgress;
  Ref<Image> m_Bar;  // twelve stars
  COMPONENT(SpecialCurrencyPreviewPopop, coin, goalIcon, m_TextProgress, m_Bar)

 protected:
  void ShowEvent(IEvent& event) override;
};
