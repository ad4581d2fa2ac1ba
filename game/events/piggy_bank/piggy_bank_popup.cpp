/*
 * Opens the piggy's popup, fills it once with her state and plays her breaking after she has been
 * paid for. Show picks the layout, calls Fill and waits for the answer, which is true if the
 * player goes to the missions. The price button runs Open, which buys through PiggyBankModule and
 * then awaits Break. While isOpening_ is set ClosePanel does nothing, so OnUpdate can't close the
 * panel in the middle of the movement.
 */
#include "game/events/piggy_bank/piggy_bank_popup.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/animator.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/scene/template.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/activities.h"
#include "game/core/start/game_entry.h"
#include "game/events/event_time_view.h"
#include "game/events/piggy_bank/piggy_bank_module.h"
#include "game/events/piggy_bank/piggy_bank_views.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(PiggyBankPopup)

Task<bool> PiggyBankPopup::Show(Ref<PiggyBankEvent> piggy, bool isAuto) {
  const PiggyBankPopup* shown = GameEntry::GetModule<UIManager>().GetUIByType<PiggyBankPopup>();
  if (shown && !shown->InHide()) co_return false;  // she may be breaking
  const bool isLastChance = piggy->state() == EventState::EndOfSale;
  const std::string path =
      PiggyBankSettings::PathOf(isLastChance ? "PiggyBankPopup_LastChance" : "PiggyBankPopup");
  const Ref<PiggyBankPopup> popup = co_await GameEntry::GetModule<UIManager>().OpenUI<PiggyBankPopup>(path);
  if (!popup) co_return false;
  popup->popupOpenType = isAuto ? "auto" : "requiredClick";
  popup->Fill(piggy);
  const bool isForMissions = co_await popup->End();
  if (isForMissions) Activities::Open(ActivityType::Mission);
  co_return isForMissions;
}

void PiggyBankPopup::OnCreated() {
  EventPanel::OnCreated();
  if (actionButton) actionButton->onClick.Add(this, [this] { Answer(true); });
  action2Button->onClick.Add(this, [this] { Open().Forget(); });
}

void PiggyBankPopup::Fill(const Ref<PiggyBankEvent>& piggy) {
  piggy_ = piggy;
  time->Follow(piggy);
  progress->SetProgress(piggy->Config(), piggy->Amount());
  progressText->SetText(std::to_string(piggy->Amount()));

  icon_ = Instantiate<PiggyBankIcon>(
      PiggyBankSettings::PathOf(PiggyBankSettings::PicturesOf(piggy->Config()).popupIconResName),
      iconParent.Get());
  if (icon_) {
    icon_->ShowFullRibbon(piggy->Status());
    // Reading hasChanged also clears it, so the change is played by the first popup that shows it
    // and the next one begins with standby.
    icon_
        ->Play(std::exchange(piggy->hasChanged, false) ? "PiggyBankIcon_break_full" : "PiggyBankicon_standby")
        .Forget();
  }
  // RewardCycle counts from one and allPiggys from zero, so the cycle itself is the index of the
  // piggy after this one: in cycle 2 that is allPiggys[2], the third picture. With five pictures,
  // cycle 5 finds none and the preview is hidden.
  const std::size_t after = std::size_t(std::max(piggy->Config().RewardCycle, 1));
  next->SetActive(after < allPiggys.size());
  if (after < allPiggys.size()) piggyNext->sprite = allPiggys[after];

  const std::vector<std::string> lines = PiggyBankTexts::InPopup(*piggy);
  // The number of lines depends on her state, three before she can be opened and two after, so
  // labels left over are switched off.
  for (std::size_t i = 0; i < descTexts.size(); ++i) {
    descTexts[i]->Owner()->SetActive(i < lines.size());
    if (i < lines.size()) descTexts[i]->SetText(lines[i]);
  }
  // Just one of the two buttons shows. A layout may leave out actionButton, but action2Button has
  // to be there.
  if (actionButton) actionButton->Owner()->SetActive(!piggy->IsOpening());
  action2Button->Owner()->SetActive(piggy->IsOpening());
  priceText->SetText(GameEntry::GetModule<PiggyBankModule>().Price());
}

void PiggyBankPopup::OnUpdate() {
  EventPanel::OnUpdate();
  if (isShowEnd() && !InHide() && !(piggy_ && piggy_->IsShow())) ClosePanel();  // her time is over
}

void PiggyBankPopup::ClosePanel() {
  if (!isOpening_) EventPanel::ClosePanel();
}

Task<> PiggyBankPopup::Open() {
  // After a purchase the module already holds the next piggy, so a second tap during the breaking
  // must not reach its Open.
  if (isOpening_ || InHide()) co_return;
  const Ref<GameReward> gems = GameEntry::GetModule<PiggyBankModule>().Open();
  if (!gems) co_return;
  // Set right after the purchase, with no wait in between: the event shown here has been replaced
  // by then, and OnUpdate could otherwise close the panel before the gems have flown.
  isOpening_ = true;
  popupResult = "buy";
  co_await Break(gems).Ended();
  isOpening_ = false;
  if (!IsDying()) ClosePanel();
}

// All but her goes. She trembles, breaks, and her gems fly to their counter.
Task<> PiggyBankPopup::Break(Ref<GameReward> gems) {
  Animator* const body = Owner()->Get<Animator>();
  body->SetEnabled(false);  // it would hold the card
  rays->SetActive(true);
  Tween::Fade(rays.Get(), 1, 0.4f);
  Tween::Fade(card.Get(), 0, 0.25f).OnDone([this] { card->SetActive(false); });
  if (icon_) {
    SceneObject* const piggy = icon_->Owner();
    // She leaves iconParent for the panel itself, so that she doesn't fade with the card;
    // KeepWorld leaves her in the same place on the screen.
    piggy->SetParent(Owner(), Reparent::KeepWorld);
    Tween::Move(piggy, rays->Position(), 0.5f).Easing(Ease::QuadOut);
    Tween::Scale(piggy, 1.4f, 0.5f).Easing(Ease::BackOut);
    icon_->Play("PiggyBankIcon_buy").Forget();
  }
  constexpr float untilItBreaks = 1.5f;
  co_await Seconds(untilItBreaks);
  RewardCollectParameter flight;
  flight.GetSourcePositionFunc = MultiplyRewardPop::From(icon_ ? icon_->Owner() : nullptr);
  flight.hidesSource = false;
  co_await MultiplyRewardPop::Show({gems}, flight);
  // The panel may have been destroyed during the flight, so this is checked before its objects are
  // touched again.
  if (IsDying()) co_return;
  body->SetEnabled(true);
  Tween::Fade(rays.Get(), 0, 0.4f);
  if (icon_) co_await icon_->Play("ShopOfferPopup01close");
}
