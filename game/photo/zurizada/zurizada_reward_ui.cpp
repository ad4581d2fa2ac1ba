/*
 * Shows how a judged look went and turns her choice into the bool that PlayRounds waits for. Show
 * fills the panel, lets Open and HangUp run side by side, since rewards and photo don't wait for
 * each other, and then waits for end_. The ways to play on and the way home all lead to Claim,
 * which shows the rewards flying off and answers end_. A panel destroyed before that answers
 * false. isOpen_ keeps Claim shut until the rewards have appeared, and again after the first
 * choice.
 */
#include "game/photo/zurizada/zurizada_reward_ui.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/image.h"
#include "engine/ui/text.h"
#include "game/common/stage/stage.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/core/tables/number_text.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/photo/zurizada/zurizada_module.h"
#include "game/photo/zurizada/zurizada_wait.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ZurizadaRewardUI)

static ZurizadaDay* Day() { return GameEntry::GetModule<ZurizadaModule>().Current(); }

Task<bool> ZurizadaRewardUI::Show(ZurizadaResult result, Task<Photos> photos, Ref<Role> herself) {
  Stage::Current()->Look("photoTaken");
  // The result is read here while it is still whole; further down it is moved into the panel.
  if (herself) herself->Play(result.isLast ? "triumph" : result.isWin ? "celebrate" : "laugh");
  const Ref<ZurizadaRewardUI> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ZurizadaRewardUI>("ui/ZurizadaRewardUI");
  // Without a panel nobody could answer end_, so this counts as going home. OnDestroyed won't run
  // either, hence the auto change is switched on here.
  if (!panel) {
    CurrencyMenuTool::SetAutoChange(true);
    co_return false;
  }
  panel->result_ = std::move(result);
  panel->Fill();
  panel->Open().Forget();
  panel->HangUp(std::move(photos)).Forget();
  const bool goesOn = co_await panel->end_.Task();
  co_return goesOn;
}

void ZurizadaRewardUI::OnCreated() {
  popupResult = "collect";
  // Both prints stay hidden until HangUp has a photo for one of them.
  winObj->SetActive(false);
  loseObj->SetActive(false);
  // Skipping the wait means playing on, just like the start button: the next round after a win,
  // the same one after a loss.
  wait->onSkipped.Add(this, [this](WaitSkip) {
    popupResult = result_.isWin ? "NextRound" : "Retry";
    Claim(true).Forget();
  });
  btnStart->onClick.Add(this, [this] {
    popupResult = "NextRound";
    Claim(true).Forget();
  });
  winClaimBtn->onClick.Add(this, [this] { OnBackButtonPress(); });
}

void ZurizadaRewardUI::OnDestroyed() {
  CurrencyMenuTool::SetAutoChange(true);
  // Without this, Show and the rounds behind it would wait for ever on a panel that is gone.
  end_.Succeed(false);  // unless she has answered
  UIPanel::OnDestroyed();
}

bool ZurizadaRewardUI::OnBackButtonPress() {
  // The claim button comes this way too, so neither it nor the back button sends her home once the
  // wait is chosen.
  if (wait->isChosen) return true;
  popupResult = "Claim";
  Claim(false).Forget();
  return true;
}

void ZurizadaRewardUI::Fill() {
  FollowWait(*wait, "scoring_wiw_today");
  const auto say = [](Text& text, std::string_view key) {
    text.SetText(GameMultilingualModule::GetLocalizationText(key));
  };
  say(*winTitle, result_.isWin ? "txt_Zurizada_Reward_Result_Win" : "txt_Zurizada_Reward_Result_Fail");
  if (result_.isLast)
    say(*subTitle, "txt_Zurizada_UI_FinishEvent");
  else
    subTitle->SetText(GameMultilingualModule::GetLocalizationText("txt_Zurizada_Reward_Title_01",
                                                                  result_.round, Day()->RoundCount()));
  scoreTotal->SetText(NumberText(result_.score));
  scoreRequire->SetText("/ " + NumberText(result_.target));
  say(*btnStart->Owner()->GetInChildren<Text>(true),
      result_.isWin ? "txt_Zurizada_UI_Result_Btn2" : "txt_Zurizada_UI_Result_Btn1");
  celebrationParticles->SetActive(result_.isWin);
  _fireWorkStarsWiw->SetActive(result_.isLast);
  // After the last round only the way home is left.
  nextBtnRoot->SetActive(!result_.isLast);
  winRewardItems->Init(result_.rewards);
  winRewardItems->SetRewardActive(false);
  CanvasGroup& buttons = *winClaimRoot->Get<CanvasGroup>();
  // The buttons stay unseen until Open fades them in.
  buttons.alpha = 0;
  buttons.blocksInput = false;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(
      result_.isWin ? VibrationPresetType::Success : VibrationPresetType::Failure);
}

Task<> ZurizadaRewardUI::Open() {
  constexpr float first = 0.35f, each = 0.12f, fades = 0.2f;
  const Ref<ZurizadaRewardUI> self = this;
  co_await Seconds(first);
  // The reference is tested first, as the panel may be gone after an await and IsDying is its
  // member.
  if (self && !IsDying()) co_await winRewardItems->PlayShow(each);
  if (!self || IsDying()) co_return;
  winClaimRoot->Get<CanvasGroup>()->blocksInput = true;
  Tween::Fade(winClaimRoot.Get(), 1, fades);
  // From here on Claim works; a press during the show finds false and does nothing.
  isOpen_ = true;
}

Task<> ZurizadaRewardUI::HangUp(Task<Photos> photos) {
  constexpr std::size_t shown = 1;
  const Ref<ZurizadaRewardUI> self = this;
  const Photos taken = co_await photos;
  if (!self || IsDying() || taken.empty()) co_return;
  SceneObject& print = result_.isWin ? *winObj : *loseObj;
  print.Find("rawImage")->Get<Picture2D>()->texture = taken[shown];
  // The full size is read before the print shrinks, as it is the goal of the tween: from 60 % the
  // print springs slightly beyond it and settles, in 0.35 seconds.
  const Vector3 size = print.LocalScale();
  print.SetActive(true);
  print.SetLocalScale(size * 0.6f);
  Tween::Scale(&print, size, 0.35f).Easing(Ease::BackOut);
}

// The rewards fly to their counters first.
Task<> ZurizadaRewardUI::Claim(bool goesOn) {
  // Lets one call through, so a second press can't claim again.
  if (!std::exchange(isOpen_, false)) co_return;
  const Ref<ZurizadaRewardUI> self = this;
  winClaimRoot->SetActive(false);
  co_await MultiplyRewardPop::Show(
      result_.rewards, {.GetSourcePositionFunc = MultiplyRewardPop::FromCells(winRewardItems->Owner())});
  if (!self) co_return;
  // Answered before closing, since OnDestroyed answers false. If the panel has gone during the
  // popup, that has happened already.
  end_.Succeed(goesOn);
  if (!IsDying()) ClosePanel();
}
