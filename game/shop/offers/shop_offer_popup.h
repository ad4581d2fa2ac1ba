// ShopOfferPopup: a daily offer by itself. It closes when she has bought it, or when its time is over.
#pragma once
#include "game/shop/items/shop_item_big_card.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class ShopPackView;

class ShopOfferPopup : public UIPanel {
 public:
  Ref<ShopPackView> card;
  Ref<QzButton> closeButton;

  // Ends when it is closed. The source tells analytics how she came to it: "auto", "requiredClick".
  static Task<> Show(Ref<ShopItemBigCard> offer, std::string source);
  COMPONENT(UIPanel, card, closeButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Fill(ShopItemBigCard& offer);
  TaskSource<> end_;
};
