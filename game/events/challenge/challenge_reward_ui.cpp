/*
 * Presents the result of a battle and reports whether she plays on. Show hands the rewards to the
 * panel, starts Open and waits on end_; the buttons, the back key and a skipped wait lead to
 * Claim, which lets the rewards fly and then answers. isOpen_ is the gate between them: Open sets
 * it once everything is shown, and the first Claim clears it.
 */
#include "game/events/challenge/challenge_reward_ui.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/scene/rect_transform.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/challenge/challenge_manager.h"
#include "game/events/challenge/challenge_standing_view.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(ChallengeRewardUI)

Task<bool> ChallengeRewardUI::Show(RewardList rewards, bool isWin) {
  const Ref<ChallengeRewardUI> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<ChallengeRewardUI>("ui/ChallengeRewardUI");
  // Without a panel its OnDestroyed can't turn the automatic counters back on, so it is done here,
  // and she goes home.
  if (!panel) {
    CurrencyMenuTool::SetAutoChange(true);
    co_return false;
  }
  panel->rewards_ = std::move(rewards);
  panel->Open(isWin).Forget();
  const bool goesOn = co_await panel->end_.Task();
  co_return goesOn;
}

static ChallengeMission* Day() { return GameEntry::GetModule<ChallengeManager>().Current(); }

void ChallengeRewardUI::OnCreated() {
  popupResult = "collect";
  // The mission may be gone while the view still asks, so an empty wait is the fallback.
  wait->GetWait = [] { return Day() ? Day()->Wait() : SkippableWait(); };
  wait->EndWait = [](WaitSkip skip) {
    if (Day()) Day()->EndWait(skip, "Challenge_ResultPopup");
  };
  wait->onSkipped.Add(this, [this](WaitSkip) {
    popupResult = "Speedup";
    Claim(true).Forget();
  });
  // Once isChosen is set another way of going on is under way, and this press must not add a
  // second answer.
  winClaimBtn->onClick.Add(this, [this] {
    if (!wait->isChosen) Claim(false).Forget();
  });
  btnStart->onClick.Add(this, [this] {
    popupResult = "Start";
    Claim(true).Forget();
  });
}

void ChallengeRewardUI::OnDestroyed() {
  CurrencyMenuTool::SetAutoChange(true);
  // Without this, Show would wait for ever if the panel vanished unanswered.
  end_.Succeed(false);  // unless she has answered
  UIPanel::OnDestroyed();
}

bool ChallengeRewardUI::OnBackButtonPress() {
  if (!wait->isChosen) Claim(false).Forget();
  // The key counts as handled even while the panel is still opening, when Claim does nothing.
  return true;
}

Task<> ChallengeRewardUI::Open(bool isWin) {
  constexpr float first = 0.35f, each = 0.12f, fades = 0.2f;
  const Ref<ChallengeRewardUI> self = this;
  winTitle->SetText(GameMultilingualModule::GetLocalizationText(isWin ? "txt_Challenge_UI_Reward_Win"
                                                                      : "txt_Challenge_UI_Reward_Lose"));
  standing->Show();
  constexpr float closer = 62;  // to the title, when there is nothing between them
  if (!standing->Owner()->IsActive()) winRewardItems->Owner()->Rect()->anchoredPosition.y += closer;
  celebrationParticles->SetActive(isWin);
  kiss->SetActive(isWin);
  winRewardItems->Init(rewards_);
  winRewardItems->SetRewardActive(false);
  // Invisible buttons must not be pressed, so the group takes no input until the rewards have
  // appeared; setting blocksInput again is what lets it.
  CanvasGroup& buttons = *winClaimRoot->Get<CanvasGroup>();
  buttons.alpha = 0;
  buttons.blocksInput = false;
  co_await Seconds(first);
  if (self && !IsDying()) co_await winRewardItems->PlayShow(each);
  if (!self || IsDying()) co_return;
  buttons.blocksInput = true;
  Tween::Fade(winClaimRoot.Get(), 1, fades);
  isOpen_ = true;
}

Task<> ChallengeRewardUI::PlayRewardDouble() {
  constexpr float readSeconds = 2;
  // Marks the choice as made in the same step as testing it, so a second call returns at once. Too
  // early a call leaves the mark untouched.
  if (!isOpen_ || std::exchange(wait->isChosen, true)) co_return;
  const Ref<ChallengeRewardUI> self = this;
  winClaimRoot->SetActive(false);
  winRewardItems->PlayRvEffect();
  co_await Seconds(readSeconds);
  if (self && !IsDying()) Claim(false).Forget();
}

// The rewards fly to their counters first.
Task<> ChallengeRewardUI::Claim(bool goesOn) {
  // Clears the gate before the first wait, so two quick presses pay out one time.
  if (!std::exchange(isOpen_, false)) co_return;
  const Ref<ChallengeRewardUI> self = this;
  winClaimRoot->SetActive(false);
  co_await MultiplyRewardPop::Show(
      rewards_, {.GetSourcePositionFunc = MultiplyRewardPop::FromCells(winRewardItems->Owner())});
  // If the panel is gone, OnDestroyed has already answered for it.
  if (!self) co_return;
  // The answer comes before closing, since OnDestroyed would otherwise settle it as false.
  end_.Succeed(goesOn);
  if (!IsDying()) ClosePanel();
}
