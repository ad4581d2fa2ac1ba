// How a reward flies from where it was shown to where it belongs.
#pragma once
#include <functional>

#include "engine/base/math.h"
#include "engine/ui/image.h"
#include "game/items/rewards/game_reward.h"

class SceneObject;

struct RewardCollectMoveInfo {
  Ref<GameReward> reward;
  float time = 0;  // seconds
};

struct RewardCollectParameter {
  Ref<SceneObject> manualTransform;  // items fly there instead of to the menu
  bool useManualPosition() const { return static_cast<bool>(manualTransform); }
  std::function<void(const RewardCollectMoveInfo&)> onMoveStartAction;
  std::function<void()> onFinalMoveStartAction;  // as the flight of the next one starts
  Ref<GameReward> lastRewardData;
  bool IsParticleImageSpeedUp = false;
};

struct ParticleImageParameter {
  Ref<GameReward> reward;
  Vector3 pos;                            // in the world
  SpriteName sprite;                      // of an item; none: that of its kind
  std::function<void()> onMoveEndAction;  // always comes, also when there is nothing to show
  RewardCollectParameter collectParameter;
};
