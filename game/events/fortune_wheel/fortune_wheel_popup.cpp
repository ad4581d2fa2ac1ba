#include "game/events/fortune_wheel/fortune_wheel_popup.h"

#include "engine/base/type_info.h"
#include "engine/ui/text.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/events/fortune_wheel/fortune_wheel_info_popups.h"
#include "game/events/fortune_wheel/fortune_wheel_module.h"
#include "game/events/fortune_wheel/spin_wheel_3d.h"
#include "game/events/fortune_wheel/wheel_turn.h"
#include "game/items/inventory/game_prop_manager.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/sound/ui_sound.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/loadable_image.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(FortuneWheelPopup_Normal)

Task<> FortuneWheelPopup_Normal::Create() {
  co_await GameEntry::UIManager().OpenUI<FortuneWheelPopup_Normal>(
      "ui/FortuneWheel/FortuneWheelPopup_Normal");
}

void FortuneWheelPopup_Normal::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  _priceText->SetText(std::to_string(WheelTurn::Cost()));
  _spinButton->onClick.Add(this, [this] { Spin().Forget(); });
  _introButton->onClick.Add(this, [] { FortuneWheelDoors::ShowHowFar().Forget(); });
  _backButton->onClick.Add(this, [this] { OnBackButtonPress(); });
  GameEntry::PropManager().OnPropChanged.Add(
      this, [this](PropCategory, const std::string&, int) { UpdateButtons(); });
  UpdateButtons();
}

void FortuneWheelPopup_Normal::UpdateButtons() {
  _spinButton->SetInteractable(!isTurning_ && GameEntry::FortuneWheelModule().IsCanSpin());
  _backButton->SetInteractable(!isTurning_);
  _introButton->SetInteractable(!isTurning_);
}

bool FortuneWheelPopup_Normal::OnBackButtonPress() {
  if (!isTurning_) ClosePanel();
  return true;
}

Task<> FortuneWheelPopup_Normal::Spin() {
  if (isTurning_) co_return;
  const std::optional<WheelTurn> turn = WheelTurn::ForTokens();
  if (!turn) co_return;
  const Ref<FortuneWheelPopup_Normal> self = this;
  isTurning_ = true;
  UpdateButtons();
  GameEntry::FortuneWheelModule().SetStateActive();
  UISound::PlaySfx("audio/sfx/regular_wheel_jackpot");
  constexpr float seconds = 4;  // as long as that sound
  co_await _wheel3D->Turn(turn->field, seconds);
  if (!self) {
    CurrencyMenuTool::SetAutoChange(true);  // the grant has stopped the counters
    co_return;
  }
  const Ref<FortuneWheelRewardItem> field = _wheel3D->Field(turn->field);
  field->_fxGo->SetActive(true);
  co_await MultiplyRewardPop::Show(turn->rewards, {.GetSourcePositionFunc = [field](const GameReward&) {
                                     return field ? field->_icon->Owner() : nullptr;
                                   }});
  if (!self) co_return;
  field->_fxGo->SetActive(false);
  isTurning_ = false;
  UpdateButtons();
}
