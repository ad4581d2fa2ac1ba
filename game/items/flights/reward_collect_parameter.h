// How rewards leave for where they belong.
#pragma once
#include <functional>

#include "engine/base/math.h"
#include "engine/ui/image.h"
#include "game/items/rewards/game_reward.h"

class SceneObject;

struct RewardCollectParameter {
  // Where a reward is shown already: it leaves from there. Without this the popup shows all in the middle first.
  std::function<SceneObject*(const GameReward&)> GetSourcePositionFunc;
  bool hidesSource = true;           // it fades as its reward leaves
  Ref<SceneObject> manualTransform;  // things to wear fly there instead of to the menu
  std::function<void()> onFirstMoveStartAction, onFinalMoveStartAction;
  bool freesCounters = true;  // at the end; off: more of the same grant follows
};

struct ParticleImageParameter {
  Ref<GameReward> reward;
  Vector3 pos;                            // in the world
  std::function<void()> onMoveEndAction;  // always comes, also when there is nothing to show
};
