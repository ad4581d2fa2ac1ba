// RewardPresentationPopup: presents what she has just got, one piece to wear large or several things in rows, until she
// collects them.
//
//   const Ref<RewardPresentationPopup> popup = co_await RewardPresentationPopup::OpenAsync(rewards);
//   if (popup && co_await popup->WaitForCollectAsync()) co_await popup->PlayMultiRewardAsync(calendar);
//
// The rewards are hers before it opens.
#pragma once
#include "engine/base/task.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class GameMissionRewardLayout;
class GameSingleClothRewardItemView;
class QzButton;
class Text;

class RewardPresentationPopup : public UIPanel {
 public:
  Ref<Text> title, subTitle, rewardTitle, severalTitle;
  Ref<GameSingleClothRewardItemView> singleClothView;
  Ref<GameMissionRewardLayout> multiRewardView;
  std::vector<Ref<SceneObject>> onePiece, severalThings;  // what shows for which
  Ref<QzButton> collectButton;
  Ref<SceneObject> mainLayer, bgMask;

  static Task<Ref<RewardPresentationPopup>> OpenAsync(RewardList rewards);  // none without rewards
  Task<bool> WaitForCollectAsync();                            // false: it was closed from outside
  Task<> PlayMultiRewardAsync(Ref<SceneObject> to = nullptr);  // they fly there, or home; then it closes
  virtual void SetRewards(RewardList rewards);
  COMPONENT(UIPanel, title, subTitle, rewardTitle, severalTitle, singleClothView, multiRewardView, onePiece,
            severalThings, collectButton, mainLayer, bgMask)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;
  bool OnBackButtonPress() override;
  bool IsPiece() const { return isPiece_; }  // and not several things, or one that can't be worn
  virtual SceneObject* SourceOf(const GameReward& reward);  // it leaves from here

 private:
  Task<> Appear();
  void BecomeReady();
  void Collect();

  RewardList rewards_;
  TaskSource<bool> collected_;
  bool isPiece_ = false, isReady_ = false;
};
