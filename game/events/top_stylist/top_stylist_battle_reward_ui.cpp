/*
 * Shows the result of a battle and holds the caller until its presents are collected. Show opens
 * the panel, fills it, starts the entrance and waits for end_. Claim is the one way to collect,
 * reached by the button, the back key or the end of a video, and it lets the caller go on once the
 * presents have been shown. Should the panel be destroyed sooner, OnDestroyed does so instead.
 */
#include "game/events/top_stylist/top_stylist_battle_reward_ui.h"

#include <algorithm>

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/motion/tween.h"
#include "engine/ui/canvas.h"
#include "engine/ui/text.h"
#include "game/common/rewarded_video/rv_multiply_claim_button.h"
#include "game/core/basics/currency_menu_tool.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/events/top_stylist/top_stylist_analytics.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/services/vibration_module.h"
#include "game/ui/panels/normal_tips.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(TopStylistBattleRewardUI)

Task<> TopStylistBattleRewardUI::Show(Result result) {
  const Ref<TopStylistBattleRewardUI> panel =
      co_await GameEntry::GetModule<UIManager>().OpenUI<TopStylistBattleRewardUI>(
          "ui/top_stylist/TopStylistBattleRewardUI");
  if (!panel) {
    // OnDestroyed normally turns this back on; without a panel it has to happen here.
    CurrencyMenuTool::SetAutoChange(true);
    co_return;
  }
  panel->Fill(result);
  if (result.wasPaying)
    NormalTipsControl::Instance().EnqueueMessage(
        GameTipInfoData::FromTextKey("txt_TopStylist_Dressup_TimeExpired_Tip"));
  // The entrance runs by itself, so that a claim can end the wait whatever the animation is doing.
  panel->Open().Forget();
  co_await panel->end_.Task();
}

void TopStylistBattleRewardUI::OnCreated() {
  popupResult = "claim";
  claimButton->onClick.Add(this, [this] { Claim().Forget(); });
}

void TopStylistBattleRewardUI::OnDestroyed() {
  CurrencyMenuTool::SetAutoChange(true);
  // Without this, Show would wait forever for a panel that went without a claim.
  end_.Succeed();
  UIPanel::OnDestroyed();
}

bool TopStylistBattleRewardUI::OnBackButtonPress() {
  // Before the buttons are there the key does nothing, but it is still taken, so the panel can't
  // be closed past its claim.
  if (isOpen_) Claim().Forget();
  return true;
}

static const char* TitleOf(int place, bool isLast) {
  // Last is asked first: of two competitors, place 1 gets the losing title, not the good one.
  return isLast       ? "txt_TopStylist_Result_RewardTitle_Lose"
         : place == 0 ? "txt_TopStylist_Result_RewardTitle_Win"
         : place == 1 ? "txt_TopStylist_Result_RewardTitle_Good"
                      : "txt_TopStylist_Result_RewardTitle_NotBad";
}

void TopStylistBattleRewardUI::Fill(const Result& result) {
  const bool isLast = result.place >= result.competitors - 1;
  rewards_ = result.rewards;
  popupName = TopStylistAnalytics::PopupOf(result.place, result.competitors);
  popupLocation = TopStylistAnalytics::scoring;
  titleText->SetText(GameMultilingualModule::GetLocalizationText(TitleOf(result.place, isLast)));
  ranking->SetActive(!isLast);
  flowers->SetActive(isLast);
  particleEffectGo->SetActive(result.place == 0);
  rankingText->SetText(std::to_string(result.place + 1));
  // Places beyond the last star sprite share it.
  rankingStar->sprite =
      rankingStarSprites[std::min<std::size_t>(std::size_t(result.place), rankingStarSprites.size() - 1)];
  rewardContent->Init(rewards_);
  // The rewards stay hidden until Open plays them in one after the other.
  rewardContent->SetRewardActive(false);
  // The last place gets no offer and a factor of 1; all others may double theirs.
  rvClaimBtn->Init({.config = {.offer = !isLast, .coefficient = isLast ? 1.0f : 2.0f},
                    .rewards = rewards_,
                    .origin = "top_stylist_reward",
                    .type = "rv_top_stylist_reward_collect",
                    .missionType = "top_stylist_mission",
                    .reason = "top_stylist_rewards_double",
                    .location = popupLocation},
                   [self = Ref<TopStylistBattleRewardUI>(this)] {
                     if (self) self->ShowDoubled().Forget();
                   });
  // The buttons are neither seen nor pressed until the entrance has shown everything.
  buttons->Get<CanvasGroup>()->alpha = 0;
  buttons->Get<CanvasGroup>()->blocksInput = false;
}

// The medal lands on the edge of the sheet, and its light swells once.
Task<> TopStylistBattleRewardUI::Open() {
  constexpr float first = 0.3f, lands = 0.3f, swells = 0.5f, each = 0.12f;
  // The panel may go during any wait below, so self is asked after each before a member is
  // touched.
  const Ref<TopStylistBattleRewardUI> self = this;
  // Fill has switched on just one of the two, so it must have run before this.
  SceneObject* const crest = ranking->IsActiveSelf() ? ranking.Get() : flowers.Get();
  crest->SetLocalScale({0, 0, 1});
  co_await Seconds(first);
  if (!self || IsDying()) co_return;
  crest->SetLocalScale({1.8f, 1.8f, 1});
  Tween::Scale(crest, 1, lands).Easing(Ease::CubicIn);
  co_await Seconds(lands);
  if (!self || IsDying()) co_return;
  GameEntry::GetModule<VibrationModule>().GetVibrationService().PlayPreset(VibrationPresetType::MediumImpact);
  Tween::Scale(lightEffectGo.Get(), 1.5f, swells).Easing(Ease::SineOut).BackAndForth(1);
  co_await rewardContent->PlayShow(each);
  // If all has been claimed meanwhile, the buttons must not come back.
  if (!self || isClaimed_) co_return;
  buttons->Get<CanvasGroup>()->blocksInput = true;
  Tween::Fade(buttons.Get(), 1, 0.2f);
  // Only from here on does the back key claim.
  isOpen_ = true;
}

// After the video: the numbers grow, and all is collected by itself.
Task<> TopStylistBattleRewardUI::ShowDoubled() {
  constexpr float toRead = 2;
  if (isClaimed_) co_return;
  const Ref<TopStylistBattleRewardUI> self = this;
  // The back key must not cut short the two seconds in which the grown numbers are read.
  isOpen_ = false;
  buttons->SetActive(false);
  for (GameRewardItemView* cell : rewardContent->Owner()->GetAllInChildren<GameRewardItemView>())
    cell->PlayRvEffect();
  co_await Seconds(toRead);
  if (self && !IsDying()) Claim().Forget();
}

Task<> TopStylistBattleRewardUI::Claim() {
  // The first claim wins; a second press, or the end of a video after it, pays and shows nothing
  // more.
  if (std::exchange(isClaimed_, true)) co_return;
  const Ref<TopStylistBattleRewardUI> self = this;
  buttons->SetActive(false);
  co_await MultiplyRewardPop::Show(
      rewards_, {.GetSourcePositionFunc = MultiplyRewardPop::FromCells(rewardContent->Owner())});
  // If the panel has gone during the show, OnDestroyed has already released the caller.
  if (!self) co_return;
  // The caller goes on from here and need not wait for the panel to close.
  end_.Succeed();
  if (!IsDying()) ClosePanel();
}
