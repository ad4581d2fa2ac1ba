// OfferStepView: one present of a trail (parts/OfferStep). It is lit and can be had, waits for those before it, or is taken.
// Its road leads to the next one, which lies beside it, or in the next row.
#pragma once
#include <functional>

#include "engine/ui/image.h"
#include "game/events/offer_trail.h"

class PurchaseButtonView;
class Text;

class OfferStepView : public Component {
 public:
  enum class Road { None, Right, Down, Left, DownLeft };

  Ref<Text> title, lockPrice, badgeText;
  Ref<Image> paper, lockSign;
  Ref<SceneObject> light, lockPriceView, doneRoot, badge, items, later;
  Ref<PurchaseButtonView> free, price;  // what costs nothing, and all else
  Ref<Image> roadRight, roadDown, roadLeft, roadDownLeft;
  SpriteName now, waiting, taken;   // of the paper
  SpriteName lastNow, lastWaiting;  // and of the last present's; none: as the others
  Vector2 lastSize;
  SpriteName side, down, downLeft, sideLater, downLater, downLeftLater;

  std::function<void()> onBuy, onLater;

  void Show(ShopItem& item, int index, int count);
  void SetStep(int step);  // how many she has taken
  void HideButton();       // it is being paid for
  void Appear(float delay);
  Task<> LightRoad();  // up to the next present
  void LightUp();      // its turn has come
  void Shine();        // it is taken, as all the others are
  const Ref<ShopItem>& Item() const { return item_; }
  static Road RoadOf(int index, int count);
  COMPONENT(Component, title, lockPrice, badgeText, badge, paper, lockSign, light, lockPriceView, doneRoot,
            items, later, free, price, roadRight, roadDown, roadLeft, roadDownLeft, now, waiting, taken,
            lastNow, lastWaiting, lastSize, side, down, downLeft, sideLater, downLater, downLeftLater)

 protected:
  void OnUpdate() override;

 private:
  void ShowRewards(bool isTaken);
  void ShowRoad(bool isLit);
  Image* RoadImage() const;
  PurchaseButtonView& BuyButton() const;

  Ref<ShopItem> item_;
  int index_ = 0, count_ = 0;
  float looksAgainIn_ = 0;  // seconds
};
