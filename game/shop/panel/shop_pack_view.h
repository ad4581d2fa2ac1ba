// ShopPackView: a pack of clothes: somebody wears it, and all that it holds stands below her. A template shows as much of
// this as it has places for.
#pragma once
#include "engine/base/date_time.h"
#include "game/shop/panel/shop_sell_view.h"

class LoadablePicture;
class QzButton;
class Text;

class ShopPackView : public ShopSellView {
 public:
  Ref<LoadablePicture> place, person;
  Ref<Text> collection, title, story, discount, oldPrice;
  Ref<SceneObject> plates, seal;  // seal: around the discount
  Ref<SceneObject> clock, lock;
  Ref<Text> lockText;
  Ref<QzButton> tryOn;
  std::string plate = "parts/OfferPlate";  // for each thing that it holds

  std::function<void()> onTry;  // she puts it on

  void Show(ShopItem& item) override;
  void ShowTime(DateTime end, std::function<void()> onEnd);  // until then it is sold
  void ShowLock(int level);                                  // it isn't yet: at which level it will be
  COMPONENT(ShopSellView, place, person, collection, title, story, discount, oldPrice, plates, seal, clock,
            lock, lockText, tryOn, plate)

 protected:
  void OnCreated() override;
};
