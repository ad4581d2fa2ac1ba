/*
 * Shows how many tickets will be left and closes on Confirm; the spending is done by the listener
 * to the popup's disposal.
 */
#include "game/rewarded_video/gate/skip_ticket_confirm_popup.h"

#include <algorithm>

#include "engine/base/type_info.h"
#include "engine/scene/operation.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/core/tables/multilingual_module.h"

REGISTER_TYPE(SkipTicketConfirmPopup)
OPERATIONS(SkipTicketConfirmPopup, Confirm)

void SkipTicketConfirmPopup::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  popupOpenType = "requiredClick";
  // The ticket at stake is still in the count: with 3 in hand she reads 2.
  const int left = std::max(0, SkipTickets::Count() - 1);
  skipAdsTicketAmount->SetText(GameMultilingualModule::GetLocalizationText("txt_SkipTicket_Left", left));
}

void SkipTicketConfirmPopup::Confirm() {
  popupResult = "claim";
  ClosePanel();
}
