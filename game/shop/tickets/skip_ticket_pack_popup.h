// SkipTicketPackPopup: a pack of tickets, as a present or with a price.
#pragma once
#include "game/shop/items/shop_item.h"
#include "game/shop/tickets/ticket_packs.h"
#include "game/ui/panels/ui_panel.h"

class QzButton;
class Text;

struct SkipTicketPopupConfig {
  SkipTicketPackPopupType popupType = SkipTicketPackPopupType::None;
  std::string popupName, shopPackId;
  bool isIntro = false;  // it tells her what tickets are
  RECORD(popupType, popupName, shopPackId, isIntro)
};

class SkipTicketPackPopup : public UIPanel {
 public:
  Ref<SceneObject> rewardIcon, badgeFreeGo, badgeDiscountGo;
  Ref<Text> rewardCount, badgeDiscountText, actionLabel;
  Ref<QzButton> closeButton, actionButton;

  // Ends when it is closed; false when it could not be opened.
  static Task<bool> Open(SkipTicketPopupConfig config, Ref<ShopItem> pack);
  COMPONENT(UIPanel, rewardIcon, badgeFreeGo, badgeDiscountGo, rewardCount, badgeDiscountText, actionLabel,
            closeButton, actionButton)

 protected:
  void OnCreated() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;

 private:
  void Show();
  void OnPurchased(const ShopPurchaseResult& result);
  Task<> TakeHome();
  void Record(bool isBought);
  void Leave();

  SkipTicketPopupConfig config_;
  Ref<ShopItem> pack_;
  bool isBought_ = false;
  TaskSource<> end_;
};
