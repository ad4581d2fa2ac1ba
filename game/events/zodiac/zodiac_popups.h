// What the zodiac shows of itself: what a sign brings, and later how many of its stars she has emptied. Whose stars they are is
// told by ZodiacBgTitle, in these and in all other popups of the zodiac.
#pragma once
#include "game/events/special_currency_preview_popup.h"

class Image;
class LoadableImage;
class LoadablePicture;
class Text;

class ZodiacBgTitle : public Component {
 public:
  Ref<LoadablePicture> place;
  // ---- not every popup has them
  Ref<Image> lens, sign;      // of the telescope, and the stars in it
  Ref<LoadableImage> coin;    // that lights them
  Ref<LoadablePicture> ends;  // who says goodbye
  COMPONENT(Component, place, lens, sign, coin, ends)

 protected:
  void OnCreated() override;
};

class ZodiacPreviewPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<LoadablePicture> person;
  Ref<Text> info;
  Ref<SceneObject> items;  // all presents of its stars
  COMPONENT(SpecialCurrencyPreviewPopop, person, info, items)

 protected:
  void ShowEvent(IEvent& event) override;
};

class ZodiacProgressPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<LoadablePicture> person;
  Ref<LoadableImage> goalIcon;
  Ref<Text> m_TextProgress;
  Ref<Image> m_Bar;  // twelve stars
  COMPONENT(SpecialCurrencyPreviewPopop, person, goalIcon, m_TextProgress, m_Bar)

 protected:
  void ShowEvent(IEvent& event) override;
};
