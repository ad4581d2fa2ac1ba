// ShopOfferPopup: a pack of clothes by itself. It closes when she has bought it.
#pragma once
#include "engine/base/date_time.h"
#include "game/shop/items/shop_item.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class ShopPackView;
class Text;

struct OfferTurn {  // of several that follow one another
  std::size_t number = 1, count = 1;
};

class ShopOfferPopup : public UIPanel {
 public:
  Ref<ShopPackView> card;
  Ref<QzButton> closeButton;
  Ref<Text> turnText;
  bool isClosingInTime = true;  // with the offer's end
  bool isNamedByPack = true;    // in analytics; else by popupName
  std::string offerName;        // what she presses here is told of this one; empty: popupName

  // Ends when it is closed. Without an end of its time it has no clock. The source tells analytics how she came to it:
  // "auto", "requiredClick". What else `visit` says of a purchase is told, too; its shop is also the popup's name there.
  static Task<> Show(Ref<ShopItem> item, std::string panel, DateTime end, std::string source,
                     OfferTurn turn = {}, ShopVisit visit = {});
  COMPONENT(UIPanel, card, closeButton, turnText, isClosingInTime, isNamedByPack, offerName)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void ShowTurn(OfferTurn turn);
  void Tell(const char* action) const;

  TaskSource<> end_;
};
