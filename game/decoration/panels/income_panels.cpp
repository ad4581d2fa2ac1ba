/*
 * Holds three popups about passive income. The first two explain: every way out passes through
 * End, which keeps one result and closes; the pause popup builds on the first and adds a house for
 * each studio that lacks a piece. The third presents a claimed reward: Present opens it, Show
 * fills it, and Collect starts Fly, which closes the panel when the reward has been shown.
 */
#include "game/decoration/panels/income_panels.h"

#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/template.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/rv_multiply_claim_button.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/number_text.h"
#include "game/decoration/flows/studio_visit.h"
#include "game/decoration/panels/studio_item.h"
#include "game/decoration/room_deco_module.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(DecoSubletPop)
REGISTER_TYPE(DecoSubletPausePop)
REGISTER_TYPE(DecoSubletPayMultiPanel)

void DecoSubletPop::OnShow(const Arguments& args) {
  UIPanel::OnShow(args);
  _confirmButton->onClick.Add(this, [this] { End(agreed_); });
  for (const Ref<QzButton>& button : {_maskButton, _closeButton})
    button->onClick.Add(this, [this] { End("close"); });
}

void DecoSubletPop::End(const char* result) {
  // Taps while the popup opens or already hides are dropped, so the first result stands.
  if (!isShowEnd() || InHide()) return;
  popupResult = result;
  ClosePanel();
}

bool DecoSubletPop::OnBackButtonPress() {
  End("close");
  return true;
}

// A tap on one leads there.
void DecoSubletPausePop::OnShow(const Arguments& args) {
  // The base class's button handler reads agreed_ when it is tapped, so this word replaces "nice"
  // in the result.
  agreed_ = "ok";
  DecoSubletPop::OnShow(args);
  const std::vector<DecoStudio*> lacking = GameEntry::GetModule<RoomDecoModule>().income.Lacking();
  constexpr float most = 3;  // side by side in their full size
  // The first house is only the pattern: it stays hidden, and each copy is switched on by itself.
  studio1->Owner()->SetActive(false);
  // Scales the common parent: up to three houses keep full size, six get 3 / 6 = 0.5. For an empty
  // list the float division gives infinity, and min leaves 1.
  studio1->Owner()->Parent()->SetLocalScale(Vector3(1, 1, 1) * std::min(1.f, most / float(lacking.size())));
  for (DecoStudio* const studio : lacking) {
    const Ref<DecoStudioItem> house = Instantiate(studio1.Get(), studio1->Owner()->Parent());
    house->Owner()->SetActive(true);
    house->Show(studio, studio->row->selectionImage);
    house->onVisit = [this](DecoStudio& studio) {
      ClosePanel();
      StudioVisit* visit = StudioVisit::Current();
      // Without a visit, or when she is in that studio already, the tap only closes the popup.
      if (visit && visit->Studio() != &studio) visit->GoTo(studio).Forget();
    };
  }
}

Task<> DecoSubletPayMultiPanel::Present(Ref<GameReward> reward) {
  const auto panel = co_await GameEntry::GetModule<UIManager>().OpenUI<DecoSubletPayMultiPanel>(
      "ui/room_deco/DecoSubletPayMultiPanel");
  if (panel) panel->Show(reward);
}

void DecoSubletPayMultiPanel::Show(const Ref<GameReward>& reward) {
  reward_ = reward;
  amount->SetText(NumberText(reward->Count()));
  claimButton->onClick.Add(this, [this] { Collect("claim"); });
  constexpr float twice = 2;
  rvClaimBtn->Init({.config = {.offer = true, .coefficient = twice},
                    .rewards = {reward},
                    .origin = "decorative_room",
                    .type = "passive_income_collect",
                    .missionType = "passive_income",
                    .reason = "passive_income_double"},
                   [self = Ref<DecoSubletPayMultiPanel>(this)] {
                     if (self) self->Collect("double_rv");
                   });
}

void DecoSubletPayMultiPanel::Collect(const char* result) {
  // The claim button, the video's callback and the back key all end here. The first one wins, so
  // the reward flies once and popupResult keeps its first word.
  if (std::exchange(isCollected_, true)) return;
  popupResult = result;
  Tween::Fade(buttonRoot.Get(), 0, 0.2f);
  Fly().Forget();
}

Task<> DecoSubletPayMultiPanel::Fly() {
  const Ref<DecoSubletPayMultiPanel> self = this;
  co_await MultiplyRewardPop::Show({reward_},
                                   {.GetSourcePositionFunc = MultiplyRewardPop::From(rewardLayout)});
  if (self && !IsDying()) ClosePanel();
}

bool DecoSubletPayMultiPanel::OnBackButtonPress() {
  // Back counts as claiming. Between the opening and Show reward_ is still null, and a press then
  // does nothing.
  if (isShowEnd() && reward_) Collect("claim");
  return true;
}
