/*
 * Shows the current piggy on the home button and plays her movements there. OnCreated builds the
 * icon from the picture set of her config; if there is no piggy at that moment icon_ stays null,
 * and later calls on the button do nothing. Her status is not kept here: each call that needs it
 * asks PiggyBankModule again.
 */
#include "game/events/piggy_bank/piggy_bank_map_btn_view.h"

#include "engine/base/type_info.h"
#include "engine/scene/scene.h"
#include "engine/scene/template.h"
#include "game/core/start/game_entry.h"
#include "game/events/piggy_bank/piggy_bank_module.h"

REGISTER_TYPE(PiggyBankMapBtnView)

PiggyBankMapBtnView* PiggyBankMapBtnView::Current() {
  const std::vector<PiggyBankMapBtnView*> shown = Scenes::FindComponents<PiggyBankMapBtnView>();
  return shown.empty() ? nullptr : shown.back();  // the one before may still be leaving
}

void PiggyBankMapBtnView::OnCreated() {
  const PiggyBankEvent* piggy = GameEntry::GetModule<PiggyBankModule>().Current();
  if (!piggy) return;
  icon_ = Instantiate<PiggyBankIcon>(
      PiggyBankSettings::PathOf(PiggyBankSettings::PicturesOf(piggy->Config()).mapBtnIconResName),
      iconRoot.Get());
  if (icon_) icon_->Owner()->SetLocalScale({iconScale, iconScale, 1});
  ShowStatus();
}

void PiggyBankMapBtnView::ShowStatus() {
  const PiggyBankEvent* piggy = GameEntry::GetModule<PiggyBankModule>().Current();
  if (icon_ && piggy) icon_->ShowFullRibbon(piggy->Status());
}

Task<> PiggyBankMapBtnView::PlayGem(int gems) {
  const PiggyBankEvent* piggy = GameEntry::GetModule<PiggyBankModule>().Current();
  if (!icon_ || !piggy) co_return;
  icon_->SetAddGem(gems);
  // The status is read when the movement starts, so the gems must already be added if this fall is
  // to play as the one that fills her.
  co_await icon_->Play(piggy->Status() == PiggyBankStatus::Full ? "PiggyBankButton_full"
                                                                : "PiggyBankButton_score");
}

Task<> PiggyBankMapBtnView::Shake() {
  if (icon_) co_await icon_->Play("PiggyBankButton");
}
