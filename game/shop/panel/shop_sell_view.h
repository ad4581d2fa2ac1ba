// ShopSellView: whatever shows one thing of the shop and sells it. Its button gives way to a tick until all that she
// bought has flown home, so a second tap can't buy it again.
#pragma once
#include <functional>

#include "engine/base/task.h"
#include "engine/scene/component.h"
#include "game/shop/panel/shop_sale.h"

class PurchaseButtonView;

class ShopSellView : public Component {
 public:
  Ref<PurchaseButtonView> buy;
  Ref<SceneObject> done;

  std::function<void()> onPress;  // she wants to buy it
  std::function<void()> onSold;   // and everything is where it belongs; the tick stays until something else is shown
  std::function<void()> onDeclined;  // she has changed her mind, or couldn't pay
  ShopSale::Present present;     // what she has bought; empty: in the usual way

  virtual void Show(ShopItem& item);
  bool IsSelling() const { return isSelling_; }
  COMPONENT(Component, buy, done)

 protected:
  void OnCreated() override;
  virtual void ShowButton(bool isShown);  // or the tick in its place
  Ref<ShopItem> item_;
  bool isTried_ = false;  // she has worn what it holds

 private:
  Task<> Sell();
  bool isSelling_ = false;
};
