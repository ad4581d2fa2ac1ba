// What the fortune wheel shows of itself at home: at first what it is about, later that she can turn it, or how many tokens are
// missing. All three have the wheel behind their card.
#pragma once
#include "game/events/special_currency_preview_popup.h"

class Image;
class Text;

class FortuneWheelOpenPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<SceneObject> _sprites, plate;  // what can be won; plate: the original
  COMPONENT(SpecialCurrencyPreviewPopop, _sprites, plate)

 protected:
  void ShowEvent(IEvent& event) override;
};

class FortuneWheelEventActivePopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<Text> _ownCount, _spinPrice;
  COMPONENT(SpecialCurrencyPreviewPopop, _ownCount, _spinPrice)

 protected:
  void ShowEvent(IEvent& event) override;
};

class FortuneWheelProgressionPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<Image> _progress;
  Ref<Text> _progressText;
  COMPONENT(SpecialCurrencyPreviewPopop, _progress, _progressText)

 protected:
  void ShowEvent(IEvent& event) override;
};

struct FortuneWheelDoors {
  static Task<PopupShowResult> ShowHowFar();  // she can turn it, or misses some tokens
};
