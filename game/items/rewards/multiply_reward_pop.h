// MultiplyRewardPop: brings what she has just got to where it belongs: money to its counter, a dress to the wardrobe.
//
//   co_await MultiplyRewardPop::Show(item->FinalRewards());
//   co_await MultiplyRewardPop::Show(rewards, {.GetSourcePositionFunc = MultiplyRewardPop::FromCells(list->Owner())});
//
// It only shows. The rewards are hers before, and whatever happens to the show, it ends, and the counters tell the truth
// again. A second show waits for the first. A tap lets all that still waits leave at once.
#pragma once
#include "engine/base/task.h"
#include "game/items/flights/fly_targets.h"
#include "game/items/flights/reward_collect_parameter.h"
#include "game/items/rewards/reward_module.h"
#include "game/ui/panels/ui_panel.h"

class GameMissionRewardLayout;

class MultiplyRewardPop : public UIPanel {
 public:
  Ref<SceneObject> _bg;
  Ref<GameMissionRewardLayout> layoutParent;

  static Task<> Show(RewardList rewards, RewardCollectParameter parameter = {});
  // Where they leave from: all from one place, or each from its own cell below this.
  static std::function<SceneObject*(const GameReward&)> From(Ref<SceneObject> place);
  static std::function<SceneObject*(const GameReward&)> FromCells(Ref<SceneObject> cells);
  static bool IsPlaying();
  // What is shown of them, in this order: gift packs as what is in them, and only what can fly.
  static RewardList GetRewards(const RewardList& rewards, bool isSorted);
  COMPONENT(UIPanel, _bg, layoutParent)

 protected:
  void OnCreated() override;
  void OnUpdate() override;
  void OnDestroyed() override;

 private:
  Task<> Play(RewardList rewards, RewardCollectParameter parameter);
  Task<> ShowCells(RewardList batch);
  Task<> LetFly(RewardList rewards, RewardCollectParameter parameter, float interval);
  Task<> Fly(Ref<GameReward> reward, Ref<SceneObject> from, RewardCollectParameter parameter);
  Task<> Pause(float seconds);  // shorter if she is in a hurry

  TaskSource<> end_;
  int inAir_ = 0;
  bool isHurried_ = false;
};
