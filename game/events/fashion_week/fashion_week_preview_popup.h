// FashionWeekPreviewPopup: a new week announces itself, with all presents that its buttons bring.
#pragma once
#include "game/events/special_currency_preview_popup.h"

class GTLActiveRewardListView2;
class LoadablePicture;

class FashionWeekPreviewPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<LoadablePicture> place, person;
  Ref<GTLActiveRewardListView2> rewardListView;
  COMPONENT(SpecialCurrencyPreviewPopop, place, person, rewardListView)

 protected:
  void ShowEvent(IEvent& event) override;
};
