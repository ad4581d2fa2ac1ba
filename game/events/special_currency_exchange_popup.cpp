/*
 * Turns a leftover currency into coins, once she has watched a video or skipped it with a ticket.
 * Show settles a remainder worth less than one coin without opening anything; else Init fills the
 * panel and AskForVideo asks for the video. Pay gives the coins and settles in one go, then shows
 * them and closes. Closing the panel unpaid settles as well, with no coins given.
 */
#include "game/events/special_currency_exchange_popup.h"

#include <cmath>

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/common/rewarded_video/rv_strategy_ui_helper.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/start/game_entry.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/items/views/item_icon.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/compact_number.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(SpecialCurrencyExchangePopup)

int CurrencyExchange::Coins() const { return int(std::nearbyint(rate * float(count))); }

Task<PopupShowResult> SpecialCurrencyExchangePopup::Show(std::string panel, CurrencyExchange exchange) {
  // At a rate of 0.25, 7 pieces make 1.75 and round to 2 coins, while 1 piece makes 0.25 and
  // rounds to 0.
  if (exchange.Coins() < 1) {
    if (exchange.settle) exchange.settle();
    co_return PopupShowResult::NotShow;
  }
  const Ref<SpecialCurrencyExchangePopup> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<SpecialCurrencyExchangePopup>(panel);
  if (!popup) co_return PopupShowResult::NotShow;
  popup->Init(std::move(exchange));
  co_await popup->End();
  co_return PopupShowResult::Ended;
}

void SpecialCurrencyExchangePopup::OnCreated() {
  EventPanel::OnCreated();
  rvButton->onClick.Add<&SpecialCurrencyExchangePopup::AskForVideo>(this);
}

void SpecialCurrencyExchangePopup::Init(CurrencyExchange exchange) {
  exchange_ = std::move(exchange);
  popupName = exchange_.popName;
  ShowScene(exchange_.scene);
  LoadIcon(*coin, GameEntry::GetModule<GamePropManager>().GetItemConfig(exchange_.currency));
  constexpr int shortFrom = 10000;
  m_TextCount_Source->SetText(CurrencyText::GetNumberTextF1(exchange_.count, shortFrom));
  m_TextCount_SoftCurrency->SetText(CurrencyText::GetNumberTextF1(exchange_.Coins(), shortFrom));
  rvButton->Owner()->Get<RvStrategyUIHelper>()->SetEventParameter({.rv_origin = AnalyticsKey::SceneLocation(),
                                                                   .rv_type = exchange_.popName,
                                                                   .rv_variant = exchange_.rvVariant});
}

void SpecialCurrencyExchangePopup::AskForVideo() {
  if (isPaid_ || InHide()) return;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::MediumImpact);
  const Ref<SpecialCurrencyExchangePopup> self = this;
  rvButton->Owner()->Get<RvStrategyUIHelper>()->TryToShowRv(
      exchange_.popName,
      [self](const RvWatchResult& result) {
        // The answer comes later: the panel may be gone by then, and a second paid answer must not
        // pay twice.
        if (self && result.IsPaid() && !self->isPaid_) self->Pay(result).Forget();
      },
      SkipTicketExtraInfo{.buttonId = exchange_.isNamedTicket ? exchange_.popName : "get",
                          .reasonExtra = TicketReason()});
}

// Coins and leftover change together: whenever the game ends, she has one of them.
Task<> SpecialCurrencyExchangePopup::Pay(RvWatchResult result) {
  const Ref<SpecialCurrencyExchangePopup> self = this;
  // Set before the first wait, so that AskForVideo and late answers find it.
  isPaid_ = true;
  popupResult = "convert";
  const Ref<GameReward> coins = GameEntry::GetModule<RewardModule>().GenerateReward(
      PropSource::Default, {std::string(PropID::SoftCurrency), exchange_.Coins()});
  coins->DoReward();
  // No co_await may come between giving the coins and this.
  Settle();

  const std::string reason =
      result.watchStatus == RvWatchStatus::Skipped ? TicketReason() : "rv_" + exchange_.popName;
  // Tells both sides of the trade: 7 pieces at 0.25 go in as -7 of the currency and +2 coins.
  AnalyticsTransaction(
      {.id = result.transactionId, .button = exchange_.isNamedButton ? reason : "get", .reason = reason})
      .Add(exchange_.currency, -exchange_.count)
      .Add(PropID::SoftCurrency, exchange_.Coins())
      .Tell();

  rvButton->Owner()->SetActive(false);
  co_await MultiplyRewardPop::Show({coins}, {.GetSourcePositionFunc = MultiplyRewardPop::From(m_RewarRoot)});
  if (!self) co_return;
  // Until the show is over the result reads convert; with a named ticket it stays so.
  if (!exchange_.isNamedTicket) popupResult = "get";
  ClosePanel();
}

void SpecialCurrencyExchangePopup::Settle() {
  // Pay and ClosePanel both come here; the callback is taken out before it runs, so the second
  // call finds none.
  if (const auto settle = std::exchange(exchange_.settle, {})) settle();
}

// Not when the game ends with it open: then it comes again.
void SpecialCurrencyExchangePopup::ClosePanel() {
  Settle();
  EventPanel::ClosePanel();
}
