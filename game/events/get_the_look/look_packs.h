// ShopGTLOfferPopup: the packs of "get the look", each in a fitting cabin. Bought, its curtain is drawn.
#pragma once
#include "game/events/event_panel.h"
#include "game/shop/panel/shop_sell_view.h"

class EventTimeView;
class LoadableImage;
class Text;

class GTLCardPackView : public ShopSellView {
 public:
  Ref<Text> packTitle, gems, discount;
  Ref<SceneObject> dress1, dress2, dress3, currency, seal, tied, drawn;

  void Show(ShopItem& item) override;
  COMPONENT(ShopSellView, packTitle, gems, discount, dress1, dress2, dress3, currency, seal, tied, drawn)

 protected:
  void OnCreated() override;
  void ShowButton(bool isShown) override;

 private:
  SceneObject* PlaceOf(const GameReward& reward) const;
};

class ShopGTLOfferPopup : public EventPanel {
 public:
  Ref<GTLCardPackView> pack1, pack2;
  COMPONENT(EventPanel, pack1, pack2)

 protected:
  void OnUpdate() override;
  bool OnBackButtonPress() override;

 private:
  friend struct LookPacks;
  bool IsSelling() const;
  Ref<class GTLEvent> event_;
};

struct LookPacks {
  static bool AreOnSale();
  static Task<> Show(std::string source);  // ends when it is closed
};
