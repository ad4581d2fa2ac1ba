/*
 * Prices a wait and lets the player cut it short. OnUpdate() asks GetWait again each time and
 * shows either the countdown with at most one of the two buttons, or start. A paid skip calls
 * EndWait before onSkipped, so the wait has been ended when the listeners go on. isChosen then
 * stays set, and a view that is shown again needs it cleared from outside.
 */
#include "game/events/skippable_wait.h"

#include <cmath>

#include "engine/base/type_info.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/common/no_enough.h"
#include "game/common/rewarded_video/rv_strategy_ui_helper.h"
#include "game/core/basics/game_global_util.h"
#include "game/core/start/game_entry.h"
#include "game/items/catalogue/prop_id.h"
#include "game/ui/widgets/game_time_text.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(WaitView)

TimeSpan SkippableWait::Left() const { return std::max(TimeSpan(), end - GameGlobalUtil::Now()); }

int SkippableWait::Price() const {
  // Keeps the division below from a step of no length.
  if (minutes <= 0) return 0;
  // With 12 minutes left and 10 gems for each 5, 2.4 steps round up to 3 and cost 30; a wait that
  // is over costs 0.
  return int(std::ceil(Left().TotalMinutes() / minutes)) * gems;
}

static Price Gems(int count) { return {std::string(PropID::HardCurrency), count}; }

void WaitView::OnCreated() {
  // Must be read before OnUpdate() first paints the label in tooDearColor.
  usualColor_ = btnSpeedup->Owner()->Find("label")->Get<Text>()->color;
  btnSpeedup->onClick.Add(this, [this] { SkipForGems().Forget(); });
  btnRv->onClick.Add<&WaitView::SkipByVideo>(this);
  btnRv->Owner()->Get<RvStrategyUIHelper>()->SetEventParameter(
      {.rv_origin = rvOrigin, .rv_type = rvType, .timeLimitedFunc = [self = Ref<WaitView>(this)] {
         return self && self->GetWait ? self->GetWait().Left() : TimeSpan();
       }});
}

void WaitView::OnUpdate() {
  if (!GetWait) return;
  const SkippableWait wait = GetWait();
  const bool isWaiting = !wait.IsOver();
  // While no video is ready, a wait of type RV is offered for gems instead.
  const bool isForVideo =
      wait.costType == BattleCoolDownCostType::RV && GameEntry::GetModule<RvStrategyModule>().RvIsReady();
  rematchTimeRoot->SetActive(isWaiting);
  btnRv->Owner()->SetActive(isWaiting && isForVideo);
  btnSpeedup->Owner()->SetActive(isWaiting && !isForVideo && wait.minutes > 0);  // else it has no price
  if (start) start->SetActive(!isWaiting);
  if (!isWaiting) return;
  if (std::exchange(shown_, wait.end.ticks) != wait.end.ticks)
    rematchTimeRoot->GetInChildren<GameTimeText>(true)->SetCountDown(wait.end);
  Text& label = *btnSpeedup->Owner()->Find("label")->Get<Text>();
  const int price = wait.Price();
  label.SetText(std::to_string(price));
  label.color = Gems(price).CanPay() ? usualColor_ : tooDearColor;
}

// The price is that of the moment in which it is paid: she may have bought gems for a while.
Task<> WaitView::SkipForGems() {
  if (isChosen || !GetWait) co_return;
  isChosen = true;
  const Ref<WaitView> self = this;
  const bool hasEnough = co_await NoEnough::Cover({Gems(GetWait().Price())});
  // The view may have been destroyed during the co_await, so no member is touched before this
  // check.
  if (!self || IsDying()) co_return;
  const int price = GetWait().Price();
  // If the wait ran out meanwhile, the skip goes through without a payment. A failed payment makes
  // the buttons answer again.
  isChosen = hasEnough && (price == 0 || Pay({Gems(price)}));
  if (!isChosen) co_return;
  EndWait({.gems = price});
  onSkipped({.gems = price});
}

void WaitView::SkipByVideo() {
  if (isChosen) return;
  isChosen = GameEntry::GetModule<RvStrategyModule>().RvIsReady();
  btnRv->Owner()->Get<RvStrategyUIHelper>()->TryToShowRv(
      rvLocation,
      [self = Ref<WaitView>(this), end = EndWait](const RvWatchResult& result) {
        // Uses the copy of EndWait, so a video that was watched ends the wait even when the view
        // is gone.
        if (result.IsPaid()) end({.isByVideo = true});
        if (!self || self->IsDying()) return;
        self->isChosen = result.IsPaid();
        if (result.IsPaid()) self->onSkipped({.isByVideo = true});
      },
      SkipTicketExtraInfo{.buttonId = ticketButton.empty() ? rvReason : ticketButton,
                          .locationSource = ticketLocation,
                          .reasonExtra = rvReason});
}
