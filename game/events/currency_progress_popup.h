// CurrencyProgressPopup: how far she is in an event with a currency of its own, and the rarest piece that waits at the end.
#pragma once
#include "game/events/special_currency_preview_popup.h"

class Image;
class LoadableImage;
class Slider;

class CurrencyProgressPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<Text> percent;
  Ref<Slider> progress;
  Ref<SceneObject> who, herself;  // what she plays with, at the end of the bar: its currency, or she herself
  Ref<LoadableImage> coin, prizeIcon;
  Ref<Image> prize;
  Color full;  // of the number, once she has all of it and the bar is dark
  COMPONENT(SpecialCurrencyPreviewPopop, percent, progress, who, herself, coin, prizeIcon, prize, full)

 protected:
  void ShowEvent(IEvent& event) override;
};
