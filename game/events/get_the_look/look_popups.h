// The popups of "get the look": it is announced, it begins, how full the box is, and the last chance.
#pragma once
#include <vector>

#include "game/common/rewards/event_reward_settlement_pop.h"
#include "game/events/special_currency_preview_popup.h"

class GTLActiveRewardListView;
class GTLCollectionView;
class GTLEvent;
class Image;
class LoadableImage;
class LoadablePicture;
class Text;

class GTLTeaserPop : public EventPanel {
 public:
  Ref<LoadableImage> shoes;  // of the look; nothing else is seen yet

  static Task<> Show(Ref<GTLEvent> event);  // it gives way to the event as that begins
  COMPONENT(EventPanel, shoes)

 protected:
  void OnUpdate() override;

 private:
  Ref<GTLEvent> event_;
};

class GTLActivePop : public SpecialCurrencyPreviewPopop {
 public:
  Ref<GTLActiveRewardListView> itemParent;
  COMPONENT(SpecialCurrencyPreviewPopop, itemParent)

 protected:
  void ShowEvent(IEvent& event) override;
};

class GTLProgressPopup : public SpecialCurrencyPreviewPopop {
 public:
  Ref<GTLCollectionView> box;
  COMPONENT(SpecialCurrencyPreviewPopop, box)

 protected:
  void ShowEvent(IEvent& event) override;
};

class GTLEndOfPop : public SpecialCurrencyPreviewPopop {
 public:
  Ref<Text> discount;
  Ref<SceneObject> reward;  // the original of the pieces that she lacks
  COMPONENT(SpecialCurrencyPreviewPopop, discount, reward)

 protected:
  void ShowEvent(IEvent& event) override;
  void OnUpdate() override;

 private:
  Ref<IEvent> shown_;
};

// What she forgot, in the box of its look, with the cat on top.
class GTLEndRewardPopup : public EventRewardSettlementPop2 {
 public:
  Ref<Image> inside, box;
  Ref<LoadableImage> sign;
  COMPONENT(EventRewardSettlementPop2, inside, box, sign)

 protected:
  void ShowUI(EventRewardSettlementData data) override;
};
