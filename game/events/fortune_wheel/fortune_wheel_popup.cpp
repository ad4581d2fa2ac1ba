/*
 * Opens the two wheels and leads a turn from the button to the present. The base class wires the
 * buttons and plays a drawn WheelTurn in Present, while the derived classes say whether and how a
 * turn begins. The normal wheel draws first, shows the turn, then opens the golden one and closes.
 * The golden wheel only starts a purchase; its drawn turn comes back through ShowTurn. isTurning_
 * locks the buttons meanwhile, and after a wait the popup may be gone, so it is asked for again.
 */
#include "game/events/fortune_wheel/fortune_wheel_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/text.h"
#include "game/common/analytics/transaction.h"
#include "game/core/analytics/analytics_key.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/events/fortune_wheel/fortune_wheel_info_popups.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/fortune_wheel/spin_wheel_3d.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/items/catalogue/prop_id.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FortuneWheelPopup)
REGISTER_TYPE(FortuneWheelPopup_Normal)
REGISTER_TYPE(FortuneWheelPopup_Gold)

static FortuneWheelModule& Wheel() { return GameEntry::GetModule<FortuneWheelModule>(); }

void FortuneWheelPopup::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  turnButton->onClick.Add(this, [this] {
    if (!isTurning_ && CanTurn()) Turn();
  });
  _introButton->onClick.Add(this, [] { FortuneWheelDoors::ShowHowFar().Forget(); });
  _backButton->onClick.Add(this, [this] { OnBackButtonPress(); });
  // Every item is listened to, not just tokens, because the golden wheel's CanTurn depends on
  // whether she can pay.
  GameEntry::GetModule<GamePropManager>().OnPropChanged.Add(
      this, [this](PropCategory, const std::string&, int) { UpdateButtons(); });
  UpdateButtons();
}

void FortuneWheelPopup::UpdateButtons() {
  turnButton->SetInteractable(!isTurning_ && CanTurn());
  _backButton->SetInteractable(!isTurning_);
  _introButton->SetInteractable(!isTurning_);
}

bool FortuneWheelPopup::OnBackButtonPress() {
  // During a turn the press is answered like one that closes, but the panel stays.
  if (isTurning_) return true;
  popupResult = AnalyticsKey::PopupResult_Close;
  ClosePanel();
  return true;
}

// turn and sound are taken by value, since the coroutine still needs them after the caller's
// arguments may be gone.
Task<bool> FortuneWheelPopup::Present(WheelTurn turn, float seconds, std::string sound) {
  const Ref<FortuneWheelPopup> self = this;
  isTurning_ = true;
  popupResult = "spin";
  UpdateButtons();
  Wheel().SetStateActive();
  UISound::PlaySfx(sound);
  co_await _wheel3D->Turn(turn.field, seconds);
  if (!self) {
    // On this way out the reward popup is not reached, so the counters are set going again here.
    CurrencyMenuTool::SetAutoChange(true);  // the grant has stopped the counters
    co_return false;
  }
  const Ref<FortuneWheelRewardItem> field = _wheel3D->Field(turn.field);
  field->_fxGo->SetActive(true);
  // Field 0, the first row of the table, is the jackpot and the only one with rays.
  _jackpotFx->SetActive(turn.field == 0);
  co_await MultiplyRewardPop::Show(turn.rewards,
                                   {.GetSourcePositionFunc = MultiplyRewardPop::From(field->_icon->Owner())});
  if (!self) co_return false;
  Tween::Fade(field->_icon->Owner(), 1, 0.3f);  // it faded as its present left
  field->_fxGo->SetActive(false);
  _jackpotFx->SetActive(false);
  isTurning_ = false;
  UpdateButtons();
  co_return true;
}

// ---- for tokens

Task<> FortuneWheelPopup_Normal::Create(bool autoSpin) {
  UIManager& panels = GameEntry::GetModule<UIManager>();
  Ref<FortuneWheelPopup_Normal> popup = panels.GetUIByType<FortuneWheelPopup_Normal>();
  // A normal wheel that is already open is used again, and autoSpin then applies to it.
  if (!popup)
    popup = co_await panels.OpenUI<FortuneWheelPopup_Normal>("ui/FortuneWheel/FortuneWheelPopup_Normal");
  if (!autoSpin) co_return;
  co_await Seconds(0.5f);
  // In the half second she may have closed the popup or pressed the button herself, so all is
  // checked anew.
  if (popup && !popup->isTurning_ && popup->CanTurn()) popup->Turn();
}

void FortuneWheelPopup_Normal::OnShow(const Arguments& args) {
  FortuneWheelPopup::OnShow(args);
  _priceText->SetText(std::to_string(WheelTurn::Cost()));
}

bool FortuneWheelPopup_Normal::CanTurn() const { return Wheel().IsCanSpin(); }

Task<> FortuneWheelPopup_Normal::Spin() {
  const std::optional<WheelTurn> turn = WheelTurn::ForTokens();
  if (!turn) co_return;
  // The turn is reported before the wheel moves, so leaving during the animation does not lose the
  // report.
  AnalyticsTransaction({.button = "spin", .location = "fortune_wheel", .reason = "fortune_wheel_reward"})
      .Add(PropID::FortuneWheelCoin, -WheelTurn::Cost(), "fortune_wheel_spin")
      .Add(turn->rewards)
      .Tell();
  const Ref<FortuneWheelPopup_Normal> self = this;
  constexpr float seconds = 4;  // as long as its sound
  if (!co_await Present(*turn, seconds, "audio/sfx/regular_wheel_jackpot")) co_return;
  // Present has just released the lock, so it is set again until the golden wheel is there.
  isTurning_ = true;  // no other turn begins below the golden wheel
  UpdateButtons();
  co_await FortuneWheelPopup_Gold::Create(true);
  // This closes without OnBackButtonPress, so popupResult remains "spin".
  if (self) ClosePanel();
}

// ---- for money

Task<> FortuneWheelPopup_Gold::Create(bool isAuto) {
  const Ref<FortuneWheelPopup_Gold> popup =
      co_await GameEntry::GetModule<UIManager>().OpenUI<FortuneWheelPopup_Gold>(
          "ui/FortuneWheel/FortuneWheelPopup_Gold");
  if (popup && isAuto) popup->popupOpenType = AnalyticsKey::PopupOpenType_Auto;
}

void FortuneWheelPopup_Gold::OnShow(const Arguments& args) {
  FortuneWheelPopup::OnShow(args);
  if (const ShopItem* turn = Wheel().GoldenTurn()) _priceText->SetText(turn->GetPriceDisplay());
}

void FortuneWheelPopup_Gold::OnDispose() {
  FortuneWheelPopup::OnDispose();
  // At a cost of 10, 14 tokens lead back to the normal wheel and 4 do not. If one is still open
  // below, no second is asked for.
  if (Wheel().IsCanSpin() && !GameEntry::GetModule<UIManager>().GetUIByType<FortuneWheelPopup_Normal>())
    Wheel().OpenWheelPopup();
}

bool FortuneWheelPopup_Gold::CanTurn() const {
  return Wheel().GoldenTurn() && Wheel().GoldenTurn()->CanPay();
}
void FortuneWheelPopup_Gold::Turn() {
  // The button handler has asked CanTurn before, so the shop item is there. The wheel does not
  // move yet: the purchase handler in LaterInit draws and calls ShowTurn, and isToldApart makes it
  // send the report.
  Wheel().GoldenTurn()->Buy({.source = "fortune_wheel_icon", .isToldApart = true});  // with what is drawn
}

Task<> FortuneWheelPopup_Gold::ShowTurn(WheelTurn turn) {
  constexpr float seconds = 6;  // as long as its sound
  auto* const popup = GameEntry::GetModule<UIManager>().GetUIByType<FortuneWheelPopup_Gold>();
  // A purchase can finish after she has left or while the wheel still turns; then the rewards are
  // shown without it.
  if (popup && !popup->isTurning_)
    co_await popup->Present(std::move(turn), seconds, "audio/sfx/gold_wheel_jackpot");
  else
    co_await MultiplyRewardPop::Show(turn.rewards);
}
