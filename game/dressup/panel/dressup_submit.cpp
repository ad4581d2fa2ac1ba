// How it ends: her look is submitted, she is left as she is, or the time is up.
#include "game/dressup/panel/dressup_main_control.h"

#include "engine/base/task_wait.h"
#include "engine/motion/tween.h"
#include "game/characters/role/dressup_progress.h"
#include "game/common/analytics/intention.h"
#include "game/common/analytics/mission_attempt.h"
#include "game/common/deeds.h"
#include "game/common/dressup_step.h"
#include "game/common/no_enough.h"
#include "game/common/pieces/piece_offer.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/basics/global_event.h"
#include "game/core/saving/storage_manager.h"
#include "game/core/start/game_entry.h"
#include "game/dressup/dressup_save_data.h"
#include "game/dressup/panel/wish_card.h"
#include "game/items/catalogue/prop_item_config_dress.h"
#include "game/ui/panels/ui_manager.h"

Task<> DressupMainControl::Submit() {
  const Ref<DressupMainControl> self = this;
  if (isSubmitting_ || !order_.role) co_return;
  const bool isComplete = Missing().empty();
  // Told about incomplete tries too, since it comes before the check.
  if (order_.onSubmit) order_.onSubmit(isComplete);
  if (!isComplete) co_return ShowMissing();
  std::optional<Busy> busy(std::in_place, *this, &DressupMainControl::isSubmitting_);
  order_.role->StopDressing();
  const std::vector<std::string> unpaid = Unpaid();
  // RefusesToSell() gets false because these pieces aren't hers yet. The refusal matters only with
  // something unpaid; then those pieces come off and the panel stays open.
  if (const std::string refusal = order_.interactor ? order_.interactor->RefusesToSell(false) : "";
      !unpaid.empty() && !refusal.empty()) {
    Tell(refusal);
    co_return co_await order_.role->TakeOff(unpaid).Ended();
  }
  if (unpaid.size() == 1) co_await PieceOffer::Ask(unpaid.front(), true);
  if (unpaid.size() > 1) co_await PieceOffer::AskAll(unpaid);
  if (!self || !order_.role) co_return;
  // Asked again because the offers may have changed what is owned. If one of two pieces was
  // bought, the other comes off and the panel stays open for another submit.
  const std::vector<std::string> refused = Unpaid();
  co_await order_.role->TakeOff(refused);
  // The copy keeps the function alive while its task runs, even if BeforeSubmit::current is
  // replaced meanwhile.
  if (refused.empty() && BeforeSubmit::current) co_await std::function(BeforeSubmit::current)();
  if (!self) co_return;
  busy.reset();
  if (!refused.empty()) co_return;
  // With a step, the first complete submit only enters it; the next one, made in the step, goes on
  // to End().
  if (step_ && !isInStep_) co_return SetStep(true);
  End(true);
}

// The time is up, whatever she is doing. What she has just paid for comes first, with what she wanted it for.
Task<> DressupMainControl::EndNow() {
  if (end_.IsDone() || !order_.role) co_return;
  const Ref<DressupMainControl> self = this;
  // It isn't set back here, so Tap(), Improve() and Submit() turn away from now on.
  isSubmitting_ = true;
  // Read before the wait, since the payment is over afterwards; End() passes it on in the result.
  wasPaying_ = Paying::IsUnderWay();
  co_await While(&Paying::IsUnderWay);
  if (!self || end_.IsDone() || !order_.role) co_return;
  constexpr const char* reason = AnalyticsDressUp::TRANSACTION_RESULT_TIMEOUT;
  AnalyticsDressUp::CommitTransactionIntention(reason);
  for (const char* layer : {"TopPopupLayer", "PopupLayer", "MiddlePopupLayer"})
    GameEntry::GetModule<UIManager>().CloseAllUIByLayer(layer, reason);
  order_.role->StopDressing();
  // Unpaid() is read only now, after the payment has ended, so a piece gained by it stays on.
  co_await order_.role->TakeOff(Unpaid());
  if (self) End(true);
}

// Inside the step, leaving only goes back out of it. An interactor whose OnWillExit() returns true
// stops the leaving here.
void DressupMainControl::Leave() {
  if (isInStep_) return SetStep(false);
  if (order_.interactor && order_.interactor->OnWillExit()) return;
  if (order_.tellsLeaving) {
    GameAnalytics::Parameters mission;
    if (const std::string& id = MissionAttempt::Current().uuid; !id.empty()) mission["mission_id"] = id;
    SendUIInteraction("button", "backButton", "click", AnalyticsKey::SceneLocation(), mission);
  }
  End(false);
}

// The first call wins; later ones find end_ done and change nothing.
void DressupMainControl::End(bool isSubmitted) {
  if (end_.IsDone()) return;
  DressupProgress::EndListen();
  if (isSubmitted && order_.isHerself) SendUIInteraction("button", "submitButton", "Submit");
  DressupResult result{.isSubmitted = isSubmitted, .wasPaying = wasPaying_, .prize = prize_};
  if (order_.role) {
    order_.role->onChanged.RemoveAll(this);
    Tween::Rotate(order_.role->Owner(), {0, 0, 0}, 0.4f).Easing(Ease::SineInOut);
    for (const PropItemConfig_Dress* worn : Worn()) result.dressIds.push_back(worn->id);
    if (isSubmitted) {
      GameEntry::GetModule<StorageManager>().Edit().dressupData->Remember(result.dressIds);
      GlobalEvent::DispatchEvent(EEventMisType::UseItem, result.dressIds);
    }
  }
  const bool isComplete = isSubmitted && wishCard->AreAllMet();
  // Kept apart from order_, with isComplete worked out beforehand, because Succeed() may let the
  // waiting caller go on before OnFinished() is called.
  const std::shared_ptr<DressupInteractor> interactor = order_.interactor;
  end_.Succeed(std::move(result));
  if (isSubmitted && interactor) interactor->OnFinished(isComplete);
  ClosePanel();
}
