// ShopConfirmPurchasePop: asks once more before gems or coins are spent in the shop.
//
//   if (co_await ShopConfirmPurchasePop::Ask(item)) ...
#pragma once
#include <string>

#include "engine/base/task.h"
#include "game/ui/panels/ui_panel.h"

class LoadableImage;
class PurchaseButtonView;
class QzButton;
class ShopItem;
class Text;

class ShopConfirmPurchasePop : public AnsweredPanel<> {
 public:
  Ref<Text> title, count;
  Ref<LoadableImage> picture;
  Ref<QzButton> closeButton;
  Ref<PurchaseButtonView> buy;

  static Task<bool> Ask(Ref<ShopItem> item, std::string panel = "ui/ShopConfirmPurchase");
  COMPONENT(AnsweredPanel<>, title, count, picture, closeButton, buy)

 protected:
  void OnCreated() override;
  bool OnBackButtonPress() override;
  virtual void Leave() { ClosePanel(); }
  void Agree();

 private:
  void Show(ShopItem& item);
};
