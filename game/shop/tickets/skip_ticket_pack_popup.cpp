/*
 * Shows one pack of tickets and lasts until she has it or turns it down. Open hands over the
 * config and the pack before Show, which fills the labels and listens to the pack. A successful
 * purchase runs through OnPurchased to TakeHome, which shows the rewards and then closes; Leave is
 * the other way out. Both set isBought_, so that only one of them takes effect, and OnDestroyed
 * ends the task on which Open waits.
 */
#include "game/shop/tickets/skip_ticket_pack_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/skip_tickets.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SkipTicketPackPopup)

Task<bool> SkipTicketPackPopup::Open(SkipTicketPopupConfig config, Ref<ShopItem> pack) {
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<SkipTicketPackPopup>(
      "ui/rv_strategy/" + config.popupName);
  if (!popup) co_return false;
  popup->config_ = std::move(config);
  popup->pack_ = std::move(pack);
  popup->Show();
  co_await popup->end_.Task();
  co_return true;
}

void SkipTicketPackPopup::OnCreated() {
  closeButton->onClick.Add<&SkipTicketPackPopup::Leave>(this);
  actionButton->onClick.Add(this, [this] {
    // The buttons are wired before Open has set pack_, so it can still be null here.
    if (pack_ && !isBought_) pack_->Buy({.shop = popupName, .source = "auto"});
  });
}

void SkipTicketPackPopup::OnDestroyed() {
  // The shop holds the pack too, so it can outlive this panel and must not go on calling it.
  if (pack_) pack_->OnPurchaseResultAction.RemoveAll(this);
  end_.Succeed();
  UIPanel::OnDestroyed();
}

void SkipTicketPackPopup::Show() {
  pack_->OnPurchaseResultAction.Add<&SkipTicketPackPopup::OnPurchased>(this);
  const ShopItemConfig& config = pack_->Config();
  const bool isFree = pack_->PurchaseType() == EPurchaseType::Free;
  rewardCount->SetText(NumberText(pack_->Rewards().empty() ? 0 : pack_->Rewards().front()->Count()));
  badgeFreeGo->SetActive(isFree);
  badgeDiscountGo->SetActive(!isFree && config.extraBadge.discount > 0);
  badgeDiscountText->SetText("−" + config.extraBadge.DiscountText());
  if (!isFree) actionLabel->SetText(pack_->GetPriceDisplay());
}

// It is noted in the call that gives her the tickets, so that both are saved together.
void SkipTicketPackPopup::OnPurchased(const ShopPurchaseResult& result) {
  if (!result.success || isBought_) return;
  isBought_ = true;
  Record(true);
  TakeHome().Forget();
}

Task<> SkipTicketPackPopup::TakeHome() {
  const Ref<SkipTicketPackPopup> self = this;
  popupResult = "buy";
  co_await MultiplyRewardPop::Show(pack_->FinalRewards(),
                                   {.GetSourcePositionFunc = [self](const GameReward&) {
                                     // The rewards can outlast the panel, and then there is no
                                     // icon for them to start from.
                                     return self ? self->rewardIcon.Get() : nullptr;
                                   }});
  if (self && !IsDying()) ClosePanel();
}

void SkipTicketPackPopup::Record(bool isBought) {
  // An introduction is marked as given whether or not she took the pack. An offer is recorded as
  // bought only at a store price; a free pack or one for gems passes false.
  if (config_.isIntro)
    SkipTickets::MarkIntroduced();
  else
    SkipTickets::RecordOffer(isBought && pack_->PurchaseType() == EPurchaseType::IAP);
}

void SkipTicketPackPopup::Leave() {
  if (isBought_) return;  // the tickets are on their way
  if (pack_) Record(false);
  // It is set without a purchase so that, while the panel closes, another click on either button
  // does nothing and the offer isn't recorded twice.
  isBought_ = true;  // nothing more can be had here
  ClosePanel();
}

bool SkipTicketPackPopup::OnBackButtonPress() {
  Leave();
  return true;
}
