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

  void Show(ShopItem& item) override;
  COMPONENT(ShopSellView, icon, count, title, ribbonText, ribbon, rim)
};
