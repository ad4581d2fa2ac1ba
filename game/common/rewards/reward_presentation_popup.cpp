/*
 * Shows a list of rewards in one of two layouts and lets callers await the moment they are
 * collected. SetRewards chooses the layout, fills it and starts Appear, which leads to BecomeReady
 * after a pause; a tap can get there sooner. The button or the back key then completes collected_,
 * which WaitForCollectAsync awaits. PlayMultiRewardAsync comes last: it sends the rewards flying
 * from where SourceOf finds them, fades the panel and closes it.
 */
#include "game/common/rewards/reward_presentation_popup.h"

#include "engine/base/task_wait.h"
#include "engine/base/type_info.h"
#include "engine/input/input.h"
#include "engine/motion/tween.h"
#include "engine/scene/scene_object.h"
#include "engine/ui/text.h"
#include "game/common/rewards/game_single_cloth_reward_item_view.h"
#include "game/core/start/game_entry.h"
#include "game/core/tables/multilingual_module.h"
#include "game/items/catalogue/prop_item_config.h"
#include "game/items/rewards/game_mission_reward_layout.h"
#include "game/items/rewards/game_reward_item_view.h"
#include "game/items/rewards/multiply_reward_pop.h"
#include "game/ui/panels/ui_manager.h"
#include "game/ui/widgets/qz_button.h"

REGISTER_TYPE(RewardPresentationPopup)

Task<Ref<RewardPresentationPopup>> RewardPresentationPopup::OpenAsync(RewardList rewards) {
  if (rewards.empty()) co_return nullptr;
  const auto popup = co_await GameEntry::GetModule<UIManager>().OpenUI<RewardPresentationPopup>(
      "ui/RewardPresentationPopup");
  if (popup) popup->SetRewards(std::move(rewards));
  co_return popup;
}

void RewardPresentationPopup::OnCreated() {
  // Hidden until BecomeReady, so that nothing can be collected while the rewards are still coming
  // up.
  collectButton->Owner()->SetActive(false);
  collectButton->onClick.Add<&RewardPresentationPopup::Collect>(this);
}

void RewardPresentationPopup::OnDestroyed() {
  // Whoever awaits WaitForCollectAsync would otherwise wait for ever when the panel is closed from
  // outside.
  collected_.Succeed(false);  // unless she has collected
  UIPanel::OnDestroyed();
}

void RewardPresentationPopup::SetRewards(RewardList rewards) {
  rewards_ = std::move(rewards);
  const bool isOne = rewards_.size() == 1;
  // SetReward both fills the view and tells whether the reward fits it. It is asked for a single
  // reward only, so two pieces to wear go into the rows like other things.
  isPiece_ = isOne && singleClothView->SetReward(*rewards_.front());
  const auto say = [](const Ref<Text>& text, std::string_view key) {
    if (text) text->SetText(GameMultilingualModule::GetLocalizationText(key));
  };
  say(title, isPiece_ ? "txt_Reward_Title_012" : "txt_Reward_Title_014");
  say(subTitle, isPiece_ ? "txt_Reward_Title_013" : "txt_Reward_AllYours");
  say(rewardTitle, "txt_Score_GeneralContent_010");
  say(severalTitle, "txt_Score_GeneralContent_006");
  for (const Ref<SceneObject>& part : onePiece) part->SetActive(isPiece_);
  for (const Ref<SceneObject>& part : severalThings) part->SetActive(!isPiece_);
  // This has to follow the two loops, which might switch the heading on again if it is among
  // severalThings.
  if (isOne && !isPiece_) {  // one large thing needs no heading, only its name
    if (severalTitle) severalTitle->Owner()->SetActive(false);
    if (const IPropItemConfig* thing = rewards_.front()->propConfig(); thing && subTitle)
      subTitle->SetText(thing->GetName());
  }
  if (!isPiece_) multiRewardView->Init(rewards_);
  Appear().Forget();
}

Task<> RewardPresentationPopup::Appear() {
  if (!isPiece_) {
    multiRewardView->SetRewardActive(false);
    co_await multiRewardView->PlayShow(0.3f);
  }
  // The second counts from the end of PlayShow for things in rows, but from SetRewards for a
  // piece.
  co_await Seconds(1);
  if (!IsDying()) BecomeReady();
}

// A tap while they still come up.
void RewardPresentationPopup::OnUpdate() {
  if (!isReady_ && isShowEnd() && Input::PointerWentDown()) BecomeReady();
}

void RewardPresentationPopup::BecomeReady() {
  // Both the timer in Appear and a tap lead here; the second to come changes nothing.
  if (std::exchange(isReady_, true)) return;
  multiRewardView->ShowAll();
  collectButton->Owner()->SetActive(true);
  collectButton->Owner()->SetLocalScale({0.8f, 0.8f, 1});
  Tween::Scale(collectButton->Owner(), 1, 0.2f).Easing(Ease::BackOut);
}

bool RewardPresentationPopup::OnBackButtonPress() {
  if (isReady_) Collect();
  // The key is used up even before the rewards are ready, when it does nothing.
  return true;
}

void RewardPresentationPopup::Collect() { collected_.Succeed(true); }

Task<bool> RewardPresentationPopup::WaitForCollectAsync() {
  const bool isCollected = co_await collected_.Task();
  co_return isCollected;
}

SceneObject* RewardPresentationPopup::SourceOf(const GameReward& reward) {
  return isPiece_ ? singleClothView->TakeRewardGameObject()
                  : GameRewardItemView::CellOf(multiRewardView->Owner(), reward);
}

Task<> RewardPresentationPopup::PlayMultiRewardAsync(Ref<SceneObject> to) {
  collectButton->Owner()->SetActive(false);
  // The flight may ask for a source after the panel is gone; the Ref then gives null instead of a
  // dangling this.
  const auto from = [self = Ref<RewardPresentationPopup>(this)](const GameReward& reward) {
    return self ? self->SourceOf(reward) : nullptr;
  };
  const auto fade = [self = Ref<RewardPresentationPopup>(this)] {
    if (!self) return;
    Tween::Fade(self->mainLayer.Get(), 0, 0.3f);
    Tween::Fade(self->bgMask.Get(), 0, 0.5f);
  };
  co_await MultiplyRewardPop::Show(
      rewards_, {.GetSourcePositionFunc = from, .manualTransform = to, .onFinalMoveStartAction = fade});
  if (!IsDying()) ClosePanel();
}
