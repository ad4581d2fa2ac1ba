// ShopItemCard: a pack of gems, coins or boosters.
#pragma once
#include "game/shop/panel/shop_sell_view.h"

class LoadableImage;
class Text;

class ShopItemCard : public ShopSellView {
 public:
  Ref<LoadableImage> icon;
  Ref<Text> count, title, ribbonText;
  Ref<SceneObject> ribbon, rim;  // of a pack that is worth a second look
  Ref<SceneObject> extra;        // what a sale adds: more of the same, or some of an event's currency
  Ref<LoadableImage> extraIcon;
  Ref<Text> extraText;

  void Show(ShopItem& item) override;
  COMPONENT(ShopSellView, icon, count, title, ribbonText, ribbon, rim, extra, extraIcon, extraText)

 private:
  void ShowExtra(const ShopItem& item);
};
