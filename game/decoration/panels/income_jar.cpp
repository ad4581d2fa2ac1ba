/*
 * Draws the passive income as a filling jar and keeps it current by polling: Refresh paints the
 * state and books itself again one second later. Enabling the component starts this loop and
 * disabling it cancels the timer. The two buttons lead to Claim, which takes the income and
 * repaints at once, and to Explain, which opens a popup.
 */
#include "game/decoration/panels/income_jar.h"

#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/core/analytics/ui_interaction.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/decoration/panels/income_panels.h"
#include "game/decoration/room_deco_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoPassiveIncomeUI)

void DecoPassiveIncomeUI::OnCreated() {
  _claimButton->onClick.Add<&DecoPassiveIncomeUI::Claim>(this);
  _unlockButton->onClick.Add<&DecoPassiveIncomeUI::Explain>(this);
}
void DecoPassiveIncomeUI::OnDisabled() { Tween::CancelAll(Owner()); }

void DecoPassiveIncomeUI::Refresh() {
  const DecoIncome& income = GameEntry::GetModule<RoomDecoModule>().income;
  const int value = income.Value();
  _progress->amount = income.Progress();
  _currencyText->SetText(NumberText(value));
  _redDotGo->SetActive(income.IsFull());
  Animator& jar = *Owner()->Get<Animator>();
  const char* state = income.IsFull() ? "passive_income_claim" : "passive_income_loop";
  // Play is called only when the state changes, not again at each tick of the loop.
  if (!jar.IsCurrent(state)) jar.Play(state);
  _claimButton->Owner()->SetActive(value >= 1 && !income.IsResting());
  _unlockButton->Owner()->SetActive(!income.IsOpen() || income.IsPaused());
  // Claim also calls Refresh, outside the timer. Without cancelling the booked call first, each
  // claim would add one more loop.
  Tween::CancelAll(Owner());
  Tween::After(Owner(), 1, [this] { Refresh(); });
}

void DecoPassiveIncomeUI::Claim() {
  DecoIncome& income = GameEntry::GetModule<RoomDecoModule>().income;
  // Sent before Claim, so that IsFull describes the jar as it was when tapped.
  SendUIInteraction("icon", income.IsFull() ? "passive_income_full" : "passive_income_not_full",
                    "requireClick");
  if (const Ref<GameReward> reward = income.Claim(ClaimSource::Jar))
    DecoSubletPayMultiPanel::Present(reward).Forget();
  Refresh();
}

void DecoPassiveIncomeUI::Explain() {
  const bool isOpen = GameEntry::GetModule<RoomDecoModule>().income.IsOpen();
  SendUIInteraction("icon", isOpen ? "passive_income_pause" : "passive_income_annoucement", "requireClick");
  GameEntry::GetModule<UIManager>()
      .OpenUI(isOpen ? "ui/room_deco/DecoSubletPausePop" : "ui/room_deco/DecoSubletPop")
      .Forget();
}
