// SkipTicketConfirmPopup: tells her that a ticket plays this video for her, and how many are left. Every way out spends it.
#pragma once
#include "game/ui/panels/ui_panel.h"

class Text;

class SkipTicketConfirmPopup : public UIPanel {
 public:
  Ref<Text> skipAdsTicketAmount;

  void OnShow(const Arguments& args) override;
  void Confirm();
  COMPONENT(UIPanel, skipAdsTicketAmount)
};
