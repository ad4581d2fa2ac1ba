// ShopItemCard: a pack of gems, coins or boosters, with its price.
#pragma once
#include "engine/base/task.h"
#include "engine/scene/component.h"

class LoadableImage;
class PurchaseButtonView;
class ShopItem;
class Text;

class ShopItemCard : public Component {
 public:
  Ref<LoadableImage> icon;
  Ref<Text> count, title, ribbonText;
  Ref<SceneObject> ribbon, rim;  // of a pack that is worth a second look
  Ref<SceneObject> done;         // takes the button's place while the goods fly home
  Ref<PurchaseButtonView> buy;

  void Show(ShopItem& item);
  COMPONENT(Component, icon, count, title, ribbonText, ribbon, rim, done, buy)

 protected:
  void OnCreated() override;

 private:
  Task<> Sell();
  void SetSelling(bool isSelling);
  Ref<ShopItem> item_;
  bool isSelling_ = false;
};
